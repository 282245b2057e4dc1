import { useEffect, useState } from 'react';

import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GET_UNREAD_MESSAGES, ON_UNREAD_MESSAGE } from '@/groups/state/groupDocuments';
import { isJoined, type UnreadCount } from '@/groups/state/membership';
import { setUnreadMessages } from '@/groups/state/groupEvents';
import { useLiveData, type LiveSource } from './useLiveData';

const unreadCount = v.object({ groupId: v.text, count: v.numeric });
const answer = v.object({
  CHATgetUserUnreadMessages: v.nullish(v.object({ items: v.nullish(v.listOf(unreadCount)) })),
});
const event = v.object({ onUserUnreadMessages: v.nullish(unreadCount) });

/** Remembers the numbers, because they may arrive before their groups. */
function followUnread() {
  const counts = new Map<string, number>();
  const take = (items: UnreadCount[]) => {
    items.forEach(({ groupId, count }) => counts.set(groupId, count));
    globalStore.dispatch(setUnreadMessages(items));
  };
  const source: LiveSource<v.Infer<typeof answer>, v.Infer<typeof event>> = {
    query: GET_UNREAD_MESSAGES,
    answer,
    subscription: ON_UNREAD_MESSAGE,
    event,
    onAnswer: ({ CHATgetUserUnreadMessages: unread }) => {
      if (!unread?.items?.length) return false;
      take(unread.items);
      return true;
    },
    onEvent: ({ onUserUnreadMessages: change }) => {
      if (change) take([change]);
    },
    onReturn: ({ CHATgetUserUnreadMessages: unread }) => take(unread?.items ?? []),
  };
  const handOver = () => take([...counts].map(([groupId, count]) => ({ groupId, count })));
  return { source, handOver };
}

function UnreadCounts() {
  const hasGroups = useAppSelector(({ group }) => !!group.groups);
  const [{ source, handOver }] = useState(followUnread);
  useLiveData(source);
  useEffect(() => {
    if (hasGroups) handOver();
  }, [hasGroups, handOver]);
  return null;
}

/** Counts the messages that the user hasn't read. */
export function UnreadMessagesHandler() {
  // Without a group there is nothing to listen to, so start again with the first one.
  const isInNone = useAppSelector(({ group }) => group.groups?.some(isJoined) === false);
  return <UnreadCounts key={String(isInNone)} />;
}
