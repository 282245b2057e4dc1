import * as v from '@/core/shapes';
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

/** A message that the viewer has tried to send. The service may not have got it. */
export interface OwnMessage {
  id: string;
  groupId: string;
  /** For a message that can't be sent because the viewer is no longer in the group. */
  groupName?: string;
  /** As it was typed. */
  text: string;
  /** The device's time in milliseconds. */
  sentAt: number;
}

/**
 * Messages that couldn't be sent. Each is back in the text field of its chat, also after a restart,
 * until the viewer sends a message there or empties the field. They stay on the device after a
 * sign-out.
 */
interface ReturnedState {
  /** By viewer, then by group. */
  messages: Record<string, Record<string, OwnMessage> | undefined>;
}

export const messageReturned = action<{ userId: string; message: OwnMessage }>(
  'chatMessageReturned',
);
export const returnedForgotten = action<{ userId: string; groupId: string }>(
  'chatReturnedForgotten',
);

const stored = v.object({
  messages: v.tableOf(v.tableOf(v.object({ id: v.string(), text: v.string() }))),
});

export const returnedMessagesReducer = reducerOf<ReturnedState>(
  { messages: {} },
  stored,
  (state) => state,
)
  .on(messageReturned, ({ messages }, { userId, message }) => ({
    messages: { ...messages, [userId]: { ...messages[userId], [message.groupId]: message } },
  }))
  .on(returnedForgotten, (state, { userId, groupId }) => {
    const { [groupId]: forgotten, ...others } = state.messages[userId] ?? {};
    return forgotten ? { messages: { ...state.messages, [userId]: others } } : state;
  });

declare module '@/core/store/RootState' {
  interface RootState {
    returnedMessages: ReturnedState;
  }
}
