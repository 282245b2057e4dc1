interface Sent {
  memberId: string;
  messageType?: string;
}

export function kindOf({ memberId, messageType = '' }: Sent) {
  if (messageType.includes('ANNOUNCEMENT_')) return 'announcement';
  if (memberId === 'BRAKKO') return 'event';
  return messageType.includes('SHARE') ? 'share' : 'text';
}

/**
 * The events of the programme are among the messages of a chat, but don't show. There may be dozens
 * in a row.
 */
export const isVisible = (message: Sent): boolean => kindOf(message) !== 'event';
