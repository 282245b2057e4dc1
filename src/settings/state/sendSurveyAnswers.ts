import { submitAnswers, type Answers, type Survey } from '@/backend/http/surveyApi';
import { forViewer } from '@/backend/user/forViewer';
import { userVotedThisCompetition } from '@/voting/state/selectors';

/** Resolves with true when the service has accepted the answers. Otherwise it rejects. */
export const sendSurveyAnswers = (surveyId: Survey['id'], answers: Answers) =>
  forViewer(async (_dispatch, getState, user) => {
    await submitAnswers(surveyId, answers, {
      ...user,
      voted: userVotedThisCompetition(getState()),
    });
    return true;
  });
