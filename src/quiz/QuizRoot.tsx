/*
 * Chooses the quiz screen that belongs to the current path and draws it over a black backdrop with
 * rising dots. The root holds what outlasts a single screen, namely the game updates and the
 * backdrop, while the inner component swaps screens as the path changes. Most screens receive the
 * user record as a prop, so the real routes exist only while there is a user.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { Navigate, useLocation, useRoutes } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { belowPage } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { baseColors } from '@/ui/colorStyles';
import { RisingDots } from '@/ui/particles/RisingDots';
import { fadeIn } from './kit/motions';
import { InitFriend } from './newGame/InitFriend';
import { InitRandom } from './newGame/InitRandom';
import { RoundResult } from './result/RoundResult';
import { GameRound } from './round/GameRound';
import { QuizStartView } from './start/QuizStartView';
import { useGameUpdates } from './useGameUpdates';

function Screen() {
  const user = useAppSelector(currentUser);
  // The key stays the same when a link opens the round that is being played, so the round goes on.
  const { pathname } = useLocation();
  // A new key makes React throw the old screen away with its state. Going from /game/1 to /game/2
  // matches the same route, so without the key the second round would inherit the state of the
  // first.
  const key = `${user?.userId} ${pathname}`;
  // Without a user, the catch-all route draws nothing instead of redirecting. The path is kept, so
  // its screen opens as soon as a user is there.
  return useRoutes(
    user
      ? [
          { path: '/', element: <QuizStartView key={key} user={user} /> },
          { path: '/initrandom', element: <InitRandom key={key} user={user} /> },
          { path: '/initfriend/:friendId', element: <InitFriend key={key} user={user} /> },
          { path: '/game/:gameId', element: <GameRound key={key} /> },
          { path: '/result/:gameId/:fromStats?', element: <RoundResult key={key} user={user} /> },
          { path: '*', element: <Navigate to="/quiz" replace /> },
        ]
      : [{ path: '*', element: null }],
  );
}

/** Every screen of the quiz, on the same background. */
export function QuizRoot() {
  // Called here and not in a screen, so that a change of route doesn't unmount it.
  useGameUpdates();
  return (
    <View style={styles.screen}>
      <View style={styles.backdrop}>
        <Animated.View style={[StyleSheet.absoluteFill, fadeIn(2000)]}>
          <RisingDots seconds={10} />
        </Animated.View>
      </View>
      <Screen />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  // Reaches behind the bar, whose upper edge is curved.
  backdrop: {
    ...StyleSheet.absoluteFill,
    bottom: -belowPage,
    backgroundColor: baseColors.black,
  },
});
