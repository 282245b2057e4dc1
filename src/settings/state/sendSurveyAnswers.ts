import { forViewer } from '@/backend/user/forViewer';
import { meaningOf } from '@/core/values/failures';
import { userVotedThisCompetition } from '@/voting/state/selectors';
import { submitAnswers, type Answers, type Survey } from './surveyApi';

/**
 * Resolves with true when the service has accepted the answers, and also when its reply got lost:
 * nobody can find out whether it has them, and it would count them twice. Otherwise it rejects.
 */
export const sendSurveyAnswers = (surveyId: Survey['id'], answers: Answers) =>
  forViewer(async (_dispatch, getState, user) => {
    const { isConnected } = getState().life;
    const voted = userVotedThisCompetition(getState());
    await submitAnswers(surveyId, answers, { ...user, voted }).catch((failure: unknown) => {
      if (!isConnected || meaningOf(failure) !== 'noAnswer') throw failure;
    });
    return true;
  });
