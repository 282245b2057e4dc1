import { StyleSheet, View } from 'react-native';

import { headRoom, height, rel } from '@/core/deviceMetrics';
import { screenFailed } from '@/core/life/appEvents';
import { useAppSelector } from '@/core/store/useAppSelector';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { Theme } from '@/ui/theme/Theme';
import { NotLiveTop } from '../headers/NotLiveTop';
import { OnStageLive } from '../headers/OnStageLive';
import { PostList } from '../parts/PostList';
import { startPagePosts } from '../state/selectors';
import { FeedWidgets } from '../widgets/FeedWidgets';
import { FilterMenu } from './FilterMenu';
import { useLiveFeed } from './useLiveFeed';

function Top() {
  const isLive = useAppSelector(({ app }) => !!app.state.current.live);
  return (
    <View style={styles.top}>
      {!isLive && <Theme.BackgroundImage extraStyle={styles.background} />}
      <View style={isLive ? styles.picture : styles.words}>
        {isLive ? <OnStageLive /> : <NotLiveTop />}
      </View>
      <FeedWidgets isLive={isLive} />
      <FilterMenu />
    </View>
  );
}

// Always the same element, so that a new post doesn't redraw the top.
const top = <Top />;
const ROOM = { bottom: rel(100) };

function FeedView() {
  useLiveFeed();
  return <PostList posts={useAppSelector(startPagePosts)} place="start" header={top} room={ROOM} />;
}

/** The start page. It is mounted anew for another viewer. */
export function InitFeed() {
  const viewerId = useAppSelector(({ user }) => user.currentUserId);
  return viewerId ? (
    <ErrorBoundary key={viewerId} onError={screenFailed.tell}>
      <FeedView />
    </ErrorBoundary>
  ) : null;
}

const styles = StyleSheet.create({
  top: { overflow: 'hidden' },
  background: { height },
  words: { marginTop: headRoom - rel(20) },
  picture: { marginTop: Math.min(0, headRoom - rel(20)) },
});
