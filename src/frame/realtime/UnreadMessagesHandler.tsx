import { useEffect, useState } from 'react';

import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GET_UNREAD_MESSAGES, ON_UNREAD_MESSAGE } from '@/groups/state/groupDocuments';
import type { UnreadCount } from '@/groups/state/membership';
import { setUnreadMessages } from '@/groups/state/slice';
import { useLiveData, type LiveSource } from './useLiveData';

/** Remembers the counts, since they may arrive before the groups that they belong to. */
function followUnread() {
  const counts = new Map<string, number>();
  const take = (items: UnreadCount[]) => {
    items.forEach(({ groupId, count }) => counts.set(groupId, count));
    globalStore.dispatch(setUnreadMessages(items));
  };
  const source: LiveSource<
    { CHATgetUserUnreadMessages?: { items?: UnreadCount[] | null } | null },
    { onUserUnreadMessages?: UnreadCount | null }
  > = {
    query: GET_UNREAD_MESSAGES,
    subscription: ON_UNREAD_MESSAGE,
    onAnswer: ({ CHATgetUserUnreadMessages: unread }) => {
      if (!unread?.items?.length) return false;
      take(unread.items);
      return true;
    },
    onEvent: ({ onUserUnreadMessages: change }) => {
      if (change) take([change]);
    },
  };
  const handOver = () => take([...counts].map(([groupId, count]) => ({ groupId, count })));
  return { source, handOver };
}

/** Keeps count of the messages that the user hasn't read. */
export function UnreadMessagesHandler() {
  const hasGroups = useAppSelector(({ group }) => !!group.groups);
  const [{ source, handOver }] = useState(followUnread);
  useLiveData(source);
  useEffect(() => {
    if (hasGroups) handOver();
  }, [hasGroups, handOver]);
  return null;
}
