import { forViewer } from '@/backend/user/forViewer';
import { meaningOf } from '@/core/values/failures';
import { userVotedThisCompetition } from '@/voting/state/selectors';
import { submitAnswers, type Answers, type Survey } from './surveyApi';

/**
 * Resolves with true when the service has accepted the answers. Also does so if the phone was
 * online, but no reply came: the service may have the answers, and would count them twice if they
 * were sent again. Rejects after any other failure.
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
