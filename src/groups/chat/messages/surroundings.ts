import { createContext } from 'react';

/** A bubble under a long press, and its position in the window. */
export interface PressedBubble {
  messageId: string;
  top: number;
  height: number;
  hasReactions: boolean;
}

/** What every row of a chat gets from its list. */
export interface ChatSurroundings {
  groupId: string;
  longPress?: (bubble: PressedBubble) => void;
  showReactions?: (messageId: string) => void;
}

export const ChatContext = createContext<ChatSurroundings>({ groupId: '' });
