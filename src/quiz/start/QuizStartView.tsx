/*
 * Puts the quiz's start page together. While it is mounted, `useFreshGames` reads the games and
 * categories into the store, and `useLookups` gets the list of opponents that are still unknown.
 * What shows below the logo depends on `seenQuizIntro` and on `isPicking`, which lives only here,
 * so a new mount begins without the choice of a friend.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { setSeenQuizIntro } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { headRoom, isPhone, rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { foreground } from '@/device/system/foreground';
import { useLookups } from '@/friends/parts/useLookups';
import { KeptScrollView } from '@/ui/pages/KeptScrollView';
import { Confetti } from '@/ui/particles/Confetti';
import { Image } from '@/ui/pictures/Image';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { Theme } from '@/ui/theme/Theme';
import { narrowing } from '../kit/measures';
import { popIn } from '../kit/motions';
import { SelectQuizView } from '../overview/SelectQuizView';
import { getCategories, getGames } from '../state/quizActions';
import { unknownOpponents } from '../state/selectors';
import { FindFriends } from './FindFriends';
import { IntroSlider } from './IntroSlider';

const logoIn = popIn(500, [0.47, 1.89, 0.42, 1], isPhone ? narrowing : 1);

/**
 * When the app comes back, this page reads the games at once. If `reconnections` rises within this
 * time, it doesn't read them again.
 */
const JUST_READ = 5000;

/**
 * Two things make this read the games: the effect, on mount and when `reconnections` changes, and
 * the app's return to the foreground. A return may bring both, so the effect looks at `readAt`
 * first.
 */
function useFreshGames() {
  const dispatch = useDispatch();
  const reconnections = useReconnections('quiz');
  // Minus infinity makes the first difference infinite, so the first effect asks in any case.
  const readAt = useRef(-Infinity);
  const ask = useEffectEvent(async () => {
    // Only a stored list counts. After a failed or outdated read the time stays as it was, so that
    // read doesn't hold back the next one.
    if (await dispatch(getGames())) readAt.current = Date.now();
  });
  useEffect(() => {
    // A rise 3 s after a read asks for no games, one 6 s after it reads them again. Without
    // `Math.abs`, a clock set back by an hour would stop these reads for about that hour.
    if (Math.abs(Date.now() - readAt.current) > JUST_READ) void ask();
    void dispatch(getCategories());
  }, [dispatch, reconnections]);
  // This listener asks without looking at JUST_READ, and does nothing for states other than
  // 'active'.
  useEffect(() => foreground.subscribe((state) => void (state === 'active' && ask())), []);
}

/** The quiz's start page: its logo above the intro, the overview or the choice of a friend. */
export function QuizStartView({ user }: { user: UserRecord }) {
  const dispatch = useDispatch();
  const [isPicking, setPicking] = useState(false);
  useFreshGames();
  useLookups(useAppSelector(unknownOpponents));
  const shown = user.seenQuizIntro ? 'games' : 'intro';

  // All that shows here has the same path, so each needs its own `of` to be said.
  return (
    <FirstHeading of={isPicking ? 'friends' : shown} style={styles.page}>
      <Confetti pieces={20} />
      <View style={isPicking && styles.abovePicker}>
        <Animated.View style={[styles.logo, logoIn]}>
          <Image
            source={require('@/assets/img/quiz/logo_big.png')}
            accessible
            alt="Quiz"
            contentFit="contain"
            style={styles.picture}
          />
        </Animated.View>
      </View>
      {isPicking ? (
        <FindFriends user={user} />
      ) : (
        <KeptScrollView contentContainerStyle={styles.growing}>
          {user.seenQuizIntro ? (
            <SelectQuizView user={user} onFindFriend={() => setPicking(true)} />
          ) : (
            <IntroSlider onDone={() => dispatch(setSeenQuizIntro())} />
          )}
        </KeptScrollView>
      )}
      {isPicking && <Theme.CloseButton ringColor="white" onClickClose={() => setPicking(false)} />}
    </FirstHeading>
  );
}

/**
 * `growing` lets short content fill the height of the scroll view.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  abovePicker: { height: rel(268) },
  picture: { flex: 1 },
  growing: { flexGrow: 1 },
  logo: {
    width: rel(266),
    height: rel(188),
    marginTop: rel(isPhone ? 20 : 40) + headRoom,
    alignSelf: 'center',
    pointerEvents: 'none',
  },
});
