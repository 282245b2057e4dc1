import { useEffect, type Ref } from 'react';

import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { PostList } from '@/feed/parts/PostList';
import { getSenderPosts } from '@/feed/state/feedActions';
import { senderPosts } from '@/feed/state/selectors';
import type { ListHandle } from '@/ui/list/List';
import { NoActivity } from './NoActivity';

interface Props {
  /** A contestant's id, or a host's. */
  senderId: number;
  place: 'artist' | 'host';
  limit?: number;
  ref?: Ref<ListHandle>;
}

const ROOM = { top: rel(14), bottom: 80 };

/**
 * The posts of one artist or host. The stored ones show at once, and each visit fetches them again,
 * at most `limit` of them.
 */
export function PrivateMessagelist({ senderId, place, limit, ref }: Props) {
  const dispatch = useDispatch();
  const reconnections = useReconnections('graphql');
  const userId = String(senderId);
  const posts = useAppSelector((state) =>
    senderPosts(state, userId, place === 'host' ? 'PROFILE' : 'ARTIST'),
  );
  useEffect(
    () => void dispatch(getSenderPosts(userId, limit)),
    [dispatch, userId, limit, reconnections],
  );

  if (!posts) return null;
  return posts.length ? (
    <PostList ref={ref} posts={posts} place={place} room={ROOM} />
  ) : (
    <NoActivity />
  );
}
