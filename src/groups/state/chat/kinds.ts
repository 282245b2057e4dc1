interface Sent {
  memberId: string;
  messageType?: string;
}

export function kindOf({ memberId, messageType = '' }: Sent) {
  if (messageType.includes('ANNOUNCEMENT_')) return 'announcement';
  if (memberId === 'BRAKKO') return 'event';
  return messageType.includes('SHARE') ? 'share' : 'text';
}

/** The programme's events take their place in a chat, but can't be seen. There may be dozens. */
export const isVisible = (message: Sent): boolean => kindOf(message) !== 'event';
