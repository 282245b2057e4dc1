/*
 * Draws the white, rounded card around a post's content, with the row of reactions last unless
 * `noLikes` is set. Content that reaches the edges is clipped to the rounded corners.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { FeedPost } from '../../state/posts';
import { LikesBlock } from '../likes/LikesBlock';
import { looks } from '../looks';

export interface PostProps {
  post: FeedPost;
}

interface Props extends PostProps {
  noLikes?: boolean;
  children: ReactNode;
}

export const FeedCard = ({ post, noLikes, children }: Props) => (
  <View style={[looks.edge, styles.card]}>
    {children}
    {!noLikes && <LikesBlock post={post} />}
  </View>
);

const styles = StyleSheet.create({ card: { borderRadius: 17, overflow: 'hidden' } });
