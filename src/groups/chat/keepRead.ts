import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { chatOf } from '../state/chat/chatSlice';
import { setActiveGroup } from '../state/groupEvents';
import { membershipOf } from '../state/matchGroupMembers';
import { setUserRead } from './chatActions';

/** Between two reports to the service, however fast the messages come. */
const REST = 2000;

/**
 * While the viewer looks at a chat, everything in it counts as read. The device knows that at once;
 * the service is told once in a while. Returns a function that ends it.
 */
export function keepRead(groupId: string): () => void {
  const { dispatch, getState, subscribe } = globalStore;
  const newest = () => chatOf(getState(), groupId).messages.at(-1)?.id;
  const hasUnread = !!membershipOf(getState(), groupId)?.unreadMessages;
  let reported = hasUnread ? null : newest();
  let isResting = false;

  function report() {
    if (isResting || reported === newest()) return;
    reported = newest();
    isResting = true;
    void Promise.all([dispatch(setUserRead(groupId)), wait(REST)]).then(() => {
      isResting = false;
      if (isOpen) report();
    });
  }
  let isOpen = true;
  const unsubscribe = subscribe(report);
  dispatch(setActiveGroup(groupId));
  report();

  return () => {
    isOpen = false;
    isResting = false;
    unsubscribe();
    report();
    dispatch(setActiveGroup());
  };
}
