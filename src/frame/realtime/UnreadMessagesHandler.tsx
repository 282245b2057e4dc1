/*
 * Keeps the number of unread messages of each group in the store. Counts and groups arrive in
 * either order, so the counts are held outside the store and handed over both when an answer comes
 * and when the groups are first there. Single events go to the store directly and also update the
 * held counts.
 */
import { useEffect, useState } from 'react';

import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GET_UNREAD_MESSAGES, ON_UNREAD_MESSAGE } from '@/groups/state/groupDocuments';
import { setUnreadMessages } from '@/groups/state/groupEvents';
import { useLiveData, type LiveSource } from './useLiveData';

const unreadCount = v.object({ groupId: v.text, count: v.numeric });
const answer = v.object({
  CHATgetUserUnreadMessages: v.nullish(v.object({ items: v.nullish(v.listOf(unreadCount)) })),
});
const event = v.object({ onUserUnreadMessages: v.nullish(unreadCount) });

/**
 * Remembers how many unread messages each group has, because that may be known before the list of
 * groups is loaded.
 */
function followUnread() {
  // Undefined until the first answer. An empty map would mean that no group has unread messages,
  // and `handOver` would then set them all to 0 too early.
  let counts: Map<string, number> | undefined;
  const { dispatch, getState } = globalStore;
  /**
   * Passes the counts to the store. The service names only groups with unread messages, so all
   * others have none.
   */
  const handOver = () => {
    const known = counts;
    if (!known) return;
    const groups = getState().group.groups ?? [];
    dispatch(
      setUnreadMessages(groups.map(({ groupId }) => ({ groupId, count: known.get(groupId) ?? 0 }))),
    );
  };
  const source: LiveSource<v.Infer<typeof answer>, v.Infer<typeof event>> = {
    query: GET_UNREAD_MESSAGES,
    answer,
    subscription: ON_UNREAD_MESSAGE,
    event,
    onAnswer: ({ CHATgetUserUnreadMessages: unread }) => {
      counts = new Map(unread?.items?.map(({ groupId, count }) => [groupId, count]));
      handOver();
    },
    onEvent: ({ onUserUnreadMessages: change }) => {
      if (!change) return undefined;
      // Before the first answer there is no map to update, but the store still gets the change.
      // The return value is `undefined`, since one group's count isn't a whole answer.
      counts?.set(change.groupId, change.count);
      dispatch(setUnreadMessages([change]));
      return undefined;
    },
  };
  return { source, handOver };
}

export function UnreadMessagesHandler() {
  const hasGroups = useAppSelector(({ group }) => !!group.groups);
  // The initializer runs once per mount, so `source` stays the same object. A new one at each
  // render would make `useLiveData` subscribe anew each time.
  const [{ source, handOver }] = useState(followUnread);
  useLiveData(source);
  useEffect(() => {
    // If the answer came before the groups, its handover had no groups to fill, so it is repeated
    // here.
    if (hasGroups) handOver();
  }, [hasGroups, handOver]);
  return null;
}
