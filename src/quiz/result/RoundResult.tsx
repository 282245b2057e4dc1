import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useParams } from 'react-router';

import type { UserRecord } from '@/backend/user/userRecord';
import { QUESTIONS_A_ROUND } from '@/core/contest/rules';
import { headRoom, rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { leadUp } from '@/core/navigation/leadUp';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { meaningOf } from '@/core/values/failures';
import { whileWanted } from '@/core/values/lateAnswers';
import { baseColors } from '@/ui/colorStyles';
import { Confetti } from '@/ui/particles/Confetti';
import { Busy } from '@/ui/status/Busy';
import { FirstHeading, Title } from '@/ui/text/FirstHeading';
import { Theme } from '@/ui/theme/Theme';
import { useTimeout } from '@/ui/useTimeout';
import { FaceOff } from '../kit/FaceOff';
import { narrowing, shared } from '../kit/measures';
import { sendWaitingAnswers } from '../state/answerQueue';
import { getGame, getResult } from '../state/quizActions';
import { gameOf, type ShownGame } from '../state/selectors';
import { updateNewResults } from '../state/slice';
import { InfoBox } from './InfoBox';
import { Rounds } from './Rounds';
import { WinnerDialog } from './WinnerDialog';

/** After this time a busy sign shows, because an empty screen would look frozen. */
const LONGEST_EMPTY = 1000;

/** Keeps the result of a game up to date. */
function useResult(userId: string, gameId: string, game?: ShownGame) {
  const dispatch = useDispatch();
  const reconnections = useReconnections('quiz');
  const [failure, setFailure] = useState<unknown>();
  const [isLoaded, setLoaded] = useState(false);
  const isHeld = !!game;
  const { nextPlayer, round, finished } = game ?? {};

  useEffect(() => {
    const asked = isHeld
      ? dispatch(getResult(gameId)).then(() => setLoaded(true))
      : dispatch(getGame(gameId));
    asked.catch(setFailure);
  }, [dispatch, gameId, isHeld, nextPlayer, round, finished, reconnections]);

  // The result lacks answers that are still being sent. So load it again when they have arrived.
  useEffect(() => {
    const sent = dispatch(sendWaitingAnswers());
    if (sent) return whileWanted(sent, () => void dispatch(getResult(gameId)).catch(setFailure));
  }, [dispatch, gameId]);

  const markAsSeen = useEffectEvent(() => game && dispatch(updateNewResults([game], userId)));
  useEffect(() => {
    if (finished) markAsSeen();
  }, [finished]);

  return { failure, isLoaded };
}

/** The page of a quiz game: its score, its rounds, and whose turn it is. */
export function RoundResult({ user }: { user: UserRecord }) {
  const t = useTexts('quiz.game');
  const { gameId = '', fromStats } = useParams();
  const { userId } = user;
  const game = useAppSelector((state) => gameOf(state, gameId));
  const { failure, isLoaded } = useResult(userId, gameId, game);
  const [isLate, setLate] = useState(false);
  useTimeout(() => setLate(true), LONGEST_EMPTY);

  const isGone = game ? game.state === -1 : !!failure && meaningOf(failure) === 'no';
  // A layout effect runs before the next press. A later effect could lead the viewer away from the
  // page that this press has opened.
  useLayoutEffect(() => {
    if (isGone) leadUp('/quiz');
  }, [isGone]);

  if (isGone) return null;
  const back = <Theme.CloseButton ringColor="white" onClickClose={() => leadUp('/quiz')} />;
  if (!game?.result)
    return (
      (!!failure || isLate) && (
        <>
          <Busy style={shared.centred} />
          {back}
        </>
      )
    );

  const answered = game.result.rounds[game.round]?.answers[userId]?.length ?? 0;
  const hasScore = game.round !== 1 || answered >= QUESTIONS_A_ROUND;
  // Right after a round, the page still shows the game as it was before. So the screen reader waits
  // for the new result.
  const isTrue = isLoaded || isLate;
  return (
    <FirstHeading of={isTrue && `${game.round} ${game.nextPlayer}`} style={styles.page}>
      <Confetti pieces={20} />
      <View style={styles.head}>
        <FaceOff user={user} opponent={game.opponent} game={game} />
      </View>
      <ScrollView tabIndex={0} contentContainerStyle={[shared.column, styles.growing]}>
        {!game.finished && (
          <InfoBox game={game} isMyTurn={game.nextPlayer === userId} answered={answered} />
        )}
        {hasScore && <Rounds game={game} user={user} />}
        {hasScore && <View style={styles.filler} />}
      </ScrollView>
      {/* Comes last, because the heading of the viewer's next round tells more. */}
      <Title>{[user.username, t('vs', 'vs'), game.opponent?.username].join(' ')}</Title>
      {back}
      {!fromStats && <WinnerDialog user={user} game={game} />}
    </FirstHeading>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  head: {
    height: 268 * narrowing,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: headRoom,
  },
  growing: { flexGrow: 1 },
  filler: { flexGrow: 1, minHeight: rel(150), backgroundColor: baseColors.black },
});
