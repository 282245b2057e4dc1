import { useCallback, useEffect } from 'react';

import { useSubscription } from '@/backend/graphql/useSubscription';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { messageEvent, ON_CREATE_MESSAGE } from '../state/chat/chatMessageDocuments';
import { isNews, latestNews } from '../state/chat/news';
import { getGroup } from '../state/groupActions';
import { isJoined, type Membership } from '../state/membership';

function useRead(groupId: string) {
  const dispatch = useDispatch();
  return useCallback(() => void dispatch(getGroup(groupId)).catch(() => {}), [dispatch, groupId]);
}

/**
 * Reads the group's members when the page opens, and again at each message that tells of a change.
 * For pages on which the chat doesn't show.
 */
export function useGroupRefresh({ groupId, role }: Membership): void {
  const dispatch = useDispatch();
  const read = useRead(groupId);
  const reconnections = useReconnections('graphql');
  useEffect(read, [read, reconnections]);
  useSubscription(
    ON_CREATE_MESSAGE,
    isJoined({ role }) ? { groupId } : null,
    {
      // Somebody may join between the first answer and the beginning of the subscription, so read
      // the members again when it has begun.
      hasGap: true,
      back: read,
      next: ({ onCreateMessage: message }) =>
        dispatch((_, getState) => isNews(getState(), groupId, message) && read()),
    },
    messageEvent,
  );
}

/**
 * For the page with the chat: reads the members again when a message there tells of a change that
 * the device may not know.
 */
export function useGroupRefreshInChat(groupId: string): void {
  const read = useRead(groupId);
  const news = useAppSelector((state) => latestNews(state, groupId));
  const reconnections = useReconnections('graphql');
  useEffect(() => {
    if (news) read();
  }, [read, news, reconnections]);
}
