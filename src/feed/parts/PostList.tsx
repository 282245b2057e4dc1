import type { ReactElement, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { List, type ListHandle } from '@/ui/list/List';
import { useBetweenTouches } from '@/ui/useBetweenTouches';
import type { FeedPost } from '../state/posts';
import type { PostPlace } from '../state/responses';
import { PostPlaceContext } from './postPlace';
import { FeedItem } from './posts/FeedItem';

interface Props {
  posts: FeedPost[];
  place: PostPlace;
  header?: ReactElement;
  footer?: ReactElement;
  room: { top?: number; bottom: number };
  onVisiblePosts?: (seen: FeedPost[]) => void;
  ref?: Ref<ListHandle>;
}

const keyOf = ({ key }: FeedPost) => key;
const kindOf = ({ type }: FeedPost) => type;

const draw = (post: FeedPost) => (
  <View role="article" testID={`post-${post.id}`} style={styles.row}>
    <FeedItem post={post} />
  </View>
);

/** Posts one below the other, on the start page and on the pages of artists and hosts. */
export const PostList = ({ posts, place, header, footer, room, onVisiblePosts, ref }: Props) => (
  <PostPlaceContext value={place}>
    <List
      ref={ref}
      name="posts"
      rows={useBetweenTouches(posts)}
      bounces={place !== 'start'}
      keyOf={keyOf}
      kindOf={kindOf}
      draw={draw}
      usualHeight={250}
      header={header}
      footer={footer}
      padding={room}
      onVisibleRows={onVisiblePosts}
    />
  </PostPlaceContext>
);

const styles = StyleSheet.create({
  // A row may cut off what is outside of it, so the post's shadow needs space inside.
  row: { paddingHorizontal: rel(20), paddingTop: 6, paddingBottom: 14, backgroundColor: 'white' },
});
