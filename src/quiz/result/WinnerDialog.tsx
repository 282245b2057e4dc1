/*
 * Shows who won a game, in a dialog over the result page. The stage only moves forward, from
 * waiting to open to closed, so a closed dialog stays closed for as long as the component is
 * mounted. The game decides when the wait begins, and the store decides whether a new challenge is
 * offered.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { Confetti } from '@/ui/particles/Confetti';
import { ProfileImage } from '../kit/ProfileImage';
import { QuizButton } from '../kit/QuizButton';
import { QuizDialog } from '../kit/QuizDialog';
import { Clock, Crown } from '../kit/signs';
import { Words } from '../kit/Words';
import { challengePath } from '../state/paths';
import { resultPoints } from '../state/rules';
import { gamesOf, hasOpenGame, type Player, type ShownGame } from '../state/selectors';

const SUSPENSE = 2000;

/** Opens once, when a game that has a winner hasn't changed for two seconds. */
export function WinnerDialog({ user, game }: { user: UserRecord; game: ShownGame }) {
  const t = useTexts('quiz.modal');
  const navigate = useNavigate();
  const { opponent, opponentId } = game;
  // Read from the store and not from the game at hand, because a newer game against the same
  // opponent takes the challenge button away.
  const isPlayingAgain = useAppSelector((state) => hasOpenGame(gamesOf(state), opponentId));
  const [stage, setStage] = useState<'waiting' | 'open' | 'closed'>('waiting');
  // A new game object clears the timer and starts it again. If the result changes after 1500 ms,
  // the dialog opens at 3500 ms and not at 2000. Without a winner no timer starts.
  useEffect(() => {
    if (!game.winner || stage !== 'waiting') return;
    const timer = setTimeout(() => setStage('open'), SUSPENSE);
    return () => clearTimeout(timer);
  }, [game, stage]);
  if (stage !== 'open') return null;

  // Any winner other than the viewer is taken to be the opponent, who can be undefined here.
  const [winner, loser] = game.winner === user.userId ? [user, opponent] : [opponent, user];
  // The viewer's points come first, whoever won: a game lost by 3 to 5 reads "3 - 5". Equal points
  // can't explain a winner, so the clock is added in that case.
  const [mine, theirs] = resultPoints(game, user.userId);
  // Compares objects and not ids, which works because the viewer's own record is passed in
  // unchanged.
  const picture = (player: Player | undefined, size: number) => (
    <ProfileImage
      player={player}
      size={size}
      isStranger={player !== user && !user.friends?.[opponentId ?? '']}
    />
  );
  const below = (
    <>
      {opponentId && !isPlayingAgain && (
        <QuizButton
          label={t('challenge_again', 'Utmana igen')}
          onPress={() => navigate(challengePath(opponentId))}
        />
      )}
      <Confetti pieces={50} endless />
    </>
  );
  const title = t('winner', 'Vinnare');
  return (
    <QuizDialog name={title} onCross={() => setStage('closed')} below={below}>
      <View style={styles.pictures}>
        <View style={styles.loser}>{picture(loser, 100)}</View>
        {picture(winner, 161)}
        <Crown size={78} style={styles.crown} />
      </View>
      <View style={styles.words}>
        <Words role="heading" size={24} dark>
          {title}
        </Words>
        <Words size={32} face="Black" dark numberOfLines={1}>
          {winner?.username}
        </Words>
        <View style={styles.score}>
          {mine === theirs && <Clock dark size={22} style={styles.clock} />}
          <Words size={24} face="Bold" dark>{`${mine} - ${theirs}`}</Words>
        </View>
      </View>
    </QuizDialog>
  );
}

/**
 * The loser's picture is taken out of the layout, so the winner's picture alone sets the size of
 * the group.
 */
const styles = StyleSheet.create({
  pictures: { marginTop: rel(36), marginBottom: rel(10) },
  loser: { position: 'absolute', right: -rel(70), bottom: -rel(6) },
  crown: { top: -rel(35), right: -rel(10), transform: [{ rotate: '15deg' }] },
  words: { alignSelf: 'stretch' },
  score: { alignSelf: 'center', justifyContent: 'center' },
  clock: { left: -rel(30) },
});
