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
 * Whether the chat shows a message. It hides those that the TV programme writes into it, because
 * dozens of them may come in a row.
 */
export const isVisible = (message: Sent): boolean => kindOf(message) !== 'event';
