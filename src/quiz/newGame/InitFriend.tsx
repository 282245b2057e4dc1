/*
 * Takes the friend's id from the path, asks for a game, and shows one of three views. While there
 * is no outcome it is busy, a string is the reason why no game came about, and an object is the
 * game, whose id goes to the opening animation.
 */
import { useParams } from 'react-router';

import type { UserRecord } from '@/backend/user/userRecord';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { Busy } from '@/ui/status/Busy';
import { shared } from '../kit/measures';
import { initQuizWithFriend } from '../state/quizActions';
import { profileOf } from '../state/selectors';
import { Refusal } from './Refusal';
import { useNewGame } from './useNewGame';
import { VSAnim } from './VSAnim';

/** Starts a game against a friend or an earlier opponent. */
export function InitFriend({ user }: { user: UserRecord }) {
  const t = useTexts('quiz.modal');
  const { friendId = '' } = useParams();
  const friend = useAppSelector((state) => profileOf(state, friendId));
  const { outcome } = useNewGame(user.userId, initQuizWithFriend(friendId), friendId);
  if (!outcome) return <Busy style={shared.centred} />;
  if (typeof outcome === 'string') {
    // Shows only if the reason is `refused`, since the other reasons have texts of their own.
    const refused = t('to_many_games', 'Din vän har för många pågående spel igång.');
    return <Refusal reason={outcome} refused={refused} />;
  }
  return <VSAnim user={user} opponent={friend} gameId={outcome.id} />;
}
