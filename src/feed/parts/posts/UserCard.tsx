/*
 * Gives posts about people their common frame. The sender is looked up by the post's user id, and
 * the same lookup tells whether it is the viewer, which decides the side, the header and the "du"
 * underneath. Callers supply the middle of the card, and may replace its top.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { dateTimeFromTimestamp } from '@/core/dates';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import type { FeedPost } from '../../state/posts';
import { friendsMap } from '../../state/selectors';
import { INSET, looks } from '../looks';
import { FeedCard, type PostProps } from './FeedCard';
import { FriendHeader } from './PostHeader';

/**
 * `sender` is undefined when `friendsMap` has no such user, so callers must do without a name or
 * picture. `self` is worked out separately and doesn't depend on that lookup.
 */
export function useSender({ userId }: FeedPost) {
  const sender = useAppSelector((state) => friendsMap(state).get(userId));
  const self = useAppSelector(({ user }) => user.currentUserId === userId);
  return { sender, self };
}

export function You() {
  const t = useTexts('startpage.feed_content');
  return <B style={[looks.quiet, styles.you]}>{t('you', 'du')}</B>;
}

interface Props extends PostProps {
  /** Shown at the top, in place of the friend's picture and name. */
  top?: ReactNode;
  hasTime?: boolean;
  /** Leaves out "du" under the viewer's own card. */
  isUnsigned?: boolean;
  children: ReactNode;
}

/** A post about what somebody has done. The viewer's own are on the right. */
export function UserCard({ post, top, hasTime, isUnsigned, children }: Props) {
  // If `top` is null or undefined, a friend's post gets the friend's header. The viewer's own post
  // gets none, nor does one whose sender wasn't found.
  const { sender, self } = useSender(post);
  return (
    <View style={[styles.place, self && styles.own]}>
      <FeedCard post={post}>
        {top ?? (!self && sender && <FriendHeader friend={sender} />)}
        <View style={styles.body}>
          {children}
          {hasTime && <Text style={looks.quiet}>{dateTimeFromTimestamp(post.createdAt)}</Text>}
        </View>
      </FeedCard>
      {self && !isUnsigned && <You />}
    </View>
  );
}

/**
 * At 95% width a card leaves a 5% gap on one side, and `own` moves that gap to the left.
 */
const styles = StyleSheet.create({
  place: { width: '95%' },
  own: { alignSelf: 'flex-end' },
  body: { alignItems: 'center', gap: rel(10), paddingHorizontal: INSET, paddingVertical: 20 },
  you: { alignSelf: 'flex-end', marginTop: 6, marginRight: 10 },
});
