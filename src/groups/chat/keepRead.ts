import { createDuty } from '@/core/life/tries';
import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { chatOf } from '../state/chat/chatSlice';
import { setActiveGroup } from '../state/groupEvents';
import { membershipOf } from '../state/matchGroupMembers';
import { setUserRead } from './chatActions';

/** The pause between two reports to the service, however fast the messages come. */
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
  /** The newest message that the viewer has seen, once they have left. */
  let lastSeen: string | undefined;
  /** The newest message of which the service knows that it was read. */
  let reported = unread() ? null : newest();

  /** Before the first page there is nothing to read. */
  const isBehind = () => newest() !== undefined && reported !== newest();
  /**
   * Once the viewer has left, a report may go out only if nothing new has come: the service would
   * count that as read too.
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
