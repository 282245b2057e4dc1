import { memo, useCallback, useEffect, useRef } from 'react';
import type { View } from 'react-native';

import { useSubscription } from '@/backend/graphql/useSubscription';
import { useReconnections } from '@/core/life/reconnections';
import { useDispatch } from '@/core/store/useDispatch';
import { useGroupRefreshInChat } from '../parts/useGroupRefresh';
import { messageHeard, type ChatMessage } from '../state/chat/chatSlice';
import { updateGroupMember } from '../state/groupActions';
import { readFirstPage } from './chatActions';
import { keepRead } from './keepRead';
import { messageEvent, ON_CREATE_MESSAGE } from '../state/chat/chatMessageDocuments';
import { MessageList } from './list/MessageList';
import { useSpokenMessages } from './useSpokenMessages';

/** How long the first page of messages waits for the subscription to begin. */
const PATIENCE = 1500;

/**
 * Subscribes to new messages before it reads the earlier ones, so that it misses none in between.
 * If reading fails, it tries again when the service may work again, or when a new message comes.
 */
function useLiveMessages(groupId: string, hear: (message: ChatMessage) => void) {
  const dispatch = useDispatch();
  const reconnections = useReconnections('graphql');
  const waiting = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasFailed = useRef(false);
  const read = useCallback(async () => {
    clearTimeout(waiting.current);
    hasFailed.current = false;
    if (!(await dispatch(readFirstPage(groupId)))) hasFailed.current = true;
  }, [dispatch, groupId]);
  useEffect(() => {
    waiting.current = setTimeout(read, PATIENCE);
    return () => clearTimeout(waiting.current);
  }, [read]);
  useEffect(() => {
    if (hasFailed.current) void read();
  }, [read, reconnections]);
  useSubscription(
    ON_CREATE_MESSAGE,
    { groupId },
    {
      hasGap: true,
      next({ onCreateMessage: message }) {
        dispatch(messageHeard({ groupId, message }));
        hear(message);
        // The messages just before this one may still be missing.
        if (hasFailed.current) void read();
      },
      back: () => void read(),
    },
    messageEvent,
  );
}

interface Props {
  groupId: string;
  membershipId: string;
}

/** A group's messages. They are kept up to date while the viewer looks at them. */
export const ChatWindowView = memo(function ChatWindowView(props: Props) {
  const { groupId, membershipId } = props;
  const dispatch = useDispatch();
  const list = useRef<View>(null);
  useLiveMessages(groupId, useSpokenMessages(groupId, list));
  useGroupRefreshInChat(groupId);
  useEffect(() => keepRead(groupId), [groupId]);
  useEffect(() => {
    void dispatch(updateGroupMember(membershipId, { presence: Date.now() }));
  }, [dispatch, membershipId]);
  return <MessageList groupId={groupId} ref={list} />;
});
