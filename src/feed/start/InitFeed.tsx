/*
 * Puts the start page together: a top that depends on whether the show is live, the list of posts,
 * and a rounded white end. The view starts the live updates, then reads the posts from the store,
 * so new ones arrive through the selector and not through props. A local flag, set after a while,
 * tells the selector to stop waiting for the slower feed. The whole view is tied to the signed-in
 * user.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { headRoom, height, rel } from '@/core/deviceMetrics';
import { screenFailed } from '@/core/life/appEvents';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { Theme } from '@/ui/theme/Theme';
import { useBetweenTouches } from '@/ui/useBetweenTouches';
import { useTimeoutBetweenTouches } from '@/ui/useTimeoutBetweenTouches';
import { NotLiveTop } from '../headers/NotLiveTop';
import { OnStageLive } from '../headers/OnStageLive';
import { PostList } from '../parts/PostList';
import type { FeedPost } from '../state/posts';
import { startPagePosts } from '../state/selectors';
import { oldestLetGo } from '../state/slice';
import { FeedWidgets } from '../widgets/FeedWidgets';
import { FilterMenu } from './FilterMenu';
import { useLiveFeed } from './useLiveFeed';

const isLiveNow = ({ app }: RootState) => !!app.state.current.live;

function Top() {
  // One value decides the picture, its margin and the widgets, so that they change in the same
  // render.
  const isLive = useBetweenTouches(useAppSelector(isLiveNow));
  return (
    <View style={styles.top}>
      <View style={isLive ? styles.picture : styles.words}>
        {isLive ? <OnStageLive /> : <NotLiveTop />}
      </View>
      <FeedWidgets isLive={isLive} />
      <FilterMenu />
    </View>
  );
}

/**
 * Used for the height and the corners, and taken off in `ROOM`, so that the end and the room below
 * it add up to `rel(100)`.
 */
const END = 20;
/** The rounded lower end of the white area behind the posts. */
const End = () => <View style={styles.end} />;

// Always the same element, so that a new post doesn't redraw the top.
const top = <Top />;
const end = <End />;
const ROOM = { bottom: rel(100) - END };

/** How long the page waits to show both feeds together, the contest's and the friends'. */
const PATIENCE = 3000;

function FeedView() {
  useLiveFeed();
  const dispatch = useDispatch();
  const isLive = useAppSelector(isLiveNow);
  // Goes from false to true once and stays there until the view is mounted anew.
  const [isLate, setLate] = useState(false);
  useTimeoutBetweenTouches(() => setLate(true), PATIENCE);
  const posts = useAppSelector((state) => startPagePosts(state, isLate));
  // Acts when the first visible post is also the first in the list, which means that the viewer is
  // at the top. Keys are compared because the objects may differ for the same post. With no posts,
  // both keys are undefined and the test holds too.
  const onVisiblePosts = ([first]: FeedPost[]) => {
    if (first?.key === posts[0]?.key) dispatch(oldestLetGo());
  };
  return (
    <View style={styles.page}>
      {!isLive && <Theme.BackgroundImage extraStyle={styles.background} />}
      <PostList
        {...{ posts, onVisiblePosts }}
        place="start"
        header={top}
        footer={end}
        room={ROOM}
      />
    </View>
  );
}

/** The start page. */
export function InitFeed() {
  // As the `key`, the id makes React build a new view when another user signs in. The wait, the
  // subscriptions and a caught error then start afresh. Without a user, nothing is mounted and
  // nothing is asked for.
  const viewerId = useAppSelector(({ user }) => user.currentUserId);
  return viewerId ? (
    <ErrorBoundary key={viewerId} onError={screenFailed.tell}>
      <FeedView />
    </ErrorBoundary>
  ) : null;
}

/**
 * If `headRoom` is 59 and `rel(20)` is 20, the words start 39 down, while the picture stays at 0
 * and fills the space behind the status bar. With no head room, both move up by 20.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  top: { overflow: 'hidden' },
  end: {
    height: END,
    borderBottomLeftRadius: END,
    borderBottomRightRadius: END,
    backgroundColor: 'white',
  },
  background: { height },
  words: { marginTop: headRoom - rel(20) },
  picture: { marginTop: Math.min(0, headRoom - rel(20)) },
});
