import { submitAnswers, type Answers, type Survey } from '@/backend/http/surveyApi';
import { forViewer } from '@/backend/user/forViewer';
import { userVotedThisCompetition } from '@/voting/state/selectors';

/** Gives true once the service has taken the answers, and rejects when it hasn't. */
export const sendSurveyAnswers = (surveyId: Survey['id'], answers: Answers) =>
  forViewer(async (_dispatch, getState, user) => {
    await submitAnswers(surveyId, answers, {
      ...user,
      voted: userVotedThisCompetition(getState()),
    });
    return true;
  });
