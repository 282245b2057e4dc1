import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { UserRecord } from '@/backend/user/userRecord';
import { build } from '@/core/settings/build';
import { useTexts } from '@/core/texts/texts';
import { preloadPicture } from '@/device/screen/preloadPicture';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { initQuizWithRandom } from '../state/quizActions';
import { Refusal } from './Refusal';
import { Search, type SearchStage } from './Search';
import { useNewGame } from './useNewGame';
import { VSAnim } from './VSAnim';

/** When each stage of the search begins, in milliseconds after the service's answer. */
const TIMETABLE = [
  [3000, 'spinning'],
  [4500, 'found'],
  [5000, 'leaving'],
  [6500, 'over'],
] as const;

/** Starts a game against a stranger, and shows a search for one. */
export function InitRandom({ user }: { user: UserRecord }) {
  const t = useTexts('quiz.stranger');
  const { outcome, isReturning } = useNewGame(user.userId, initQuizWithRandom());
  const [stage, setStage] = useState<SearchStage | 'over'>(isReturning ? 'over' : 'flipping');
  const game = typeof outcome === 'string' ? undefined : outcome;
  const picture =
    game?.opponent && `${build.avatarHost}/avatars/${encodeURIComponent(game.opponent)}.png`;

  useEffect(() => preloadPicture(picture), [picture]);
  useEffect(() => {
    if (!game || isReturning) return;
    const timers = TIMETABLE.map(([time, next]) => setTimeout(() => setStage(next), time));
    return () => timers.forEach(clearTimeout);
  }, [game, isReturning]);

  if (typeof outcome === 'string') {
    const refused = t('failed', 'Vi hittade ingen motståndare. Försök igen om en stund.');
    return <Refusal reason={outcome === 'later' ? 'refused' : outcome} refused={refused} />;
  }
  if (stage !== 'over') return <Search stage={stage} picture={picture} />;
  if (!game) return null;
  // The search has the same path, so without this the new heading would not be said.
  return (
    <FirstHeading of="found" style={styles.page}>
      <VSAnim user={user} opponent={{ profileImage: picture }} gameId={game.id} />
    </FirstHeading>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
