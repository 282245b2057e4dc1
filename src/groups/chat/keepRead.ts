import { createDuty } from '@/core/life/tries';
import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { chatOf } from '../state/chat/chatSlice';
import { setActiveGroup } from '../state/groupEvents';
import { membershipOf } from '../state/matchGroupMembers';
import { setUserRead } from './chatActions';

/** While the chat is open, the pause between two reports to the service. */
const REST = 2000;

/**
 * While the viewer looks at a chat, everything in it counts as read. The device knows that at once,
 * and the service is told now and then. Returns a function to call when the viewer leaves the chat.
 */
export function keepRead(groupId: string): () => void {
  const { dispatch, getState, subscribe } = globalStore;
  const viewer = getState().user.currentUserId;
  const newest = () => chatOf(getState(), groupId).messages.at(-1)?.id;
  const unread = () => membershipOf(getState(), groupId)?.unreadMessages;
  let isOpen = true;
  let close = () => {};
  const closed = new Promise<void>((resolve) => (close = resolve));
  /** The newest message that the viewer has seen. It is set when they leave the chat. */
  let lastSeen: string | undefined;
  /** The newest message that the service counts as read, or null if the app doesn't know which. */
  let reported = unread() ? null : newest();

  /** Whether the service doesn't know yet that the newest message was read. */
  const isBehind = () => newest() !== undefined && reported !== newest();
  /**
   * A report marks all messages as read. So once the viewer has left, it may go out only if no new
   * message has come.
   */
  const isAllSeen = () =>
    isOpen || (getState().user.currentUserId === viewer && unread() === 0 && newest() === lastSeen);

  async function report() {
    const before = reported;
    reported = newest();
    const isHeard = await dispatch(setUserRead(groupId));
    if (!isHeard) reported = before;
    return isHeard;
  }
  const duty = createDuty(async () => {
    while (isBehind() && isAllSeen()) {
      if (!(await report())) return false;
      await Promise.race([wait(REST), closed]);
    }
    return true;
  });
  const look = () => void (isBehind() && duty.run());
  const unsubscribe = subscribe(look);
  dispatch(setActiveGroup(groupId));
  look();

  return () => {
    lastSeen = newest();
    isOpen = false;
    unsubscribe();
    close();
    look();
    dispatch(setActiveGroup());
  };
}
