import { createContext } from 'react';

/**
 * The message that the viewer has pressed and held, and where its bubble is in the app's window.
 */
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
