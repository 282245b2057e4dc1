import { callJson } from '@/backend/http/http';
import { UNCACHED_JSON, type SendOptions } from '@/backend/http/send';
import type { UserRecord } from '@/backend/user/userRecord';
import * as v from '@/core/shapes';
import { Failure, failureCode, membersOf } from '@/core/values/failures';

export type Alternative = v.Infer<typeof alternative>;
const alternative = v.object({ copyvar: v.maybe(v.string()), value: v.numberOrText });

export type Question = v.Infer<typeof question>;
const question = v.object({
  id: v.numberOrText,
  type: v.maybe(v.string()),
  copyvar: v.maybe(v.string()),
  // The meaning of an alternative depends on its position. So don't use `v.listOf`, which leaves
  // out those that it can't read.
  alternatives: v.array(alternative),
});

export type Survey = v.Infer<typeof survey>;
const survey = v.object({ id: v.numberOrText, questions: v.nullish(v.array(question), []) });

/** The chosen values by question id. */
export type Answers = Record<string, Alternative['value']>;

/** The body of a successful answer may contain a failure. */
async function surveyRequest(path: string, options: SendOptions) {
  const body = await callJson('survey', path, { ...options, headers: UNCACHED_JSON });
  const { status } = membersOf(body);
  const isError = status === 'error';
  if (isError || Number(status) >= 400) {
    throw new Failure({ type: failureCode(body), status: isError ? 400 : Number(status), body });
  }
  return body;
}

/** The service may publish a survey before its questions. */
const NOT_YET = 'The survey has no questions yet.';

/**
 * "0" means that there is no survey. "." and ".." would lead to another address, because
 * `encodeURIComponent` leaves them as they are.
 */
export const isSurveyId = (id: string): boolean => !['', '0', '.', '..'].includes(id);

export async function requestSurvey(id: string): Promise<Survey> {
  if (!isSurveyId(id)) throw new Failure({ status: 404 });
  const answer = await surveyRequest(`survey/${encodeURIComponent(id)}`, { method: 'GET' });
  const found = v.read(survey, answer);
  if (!found.questions.length) throw new Failure({ message: NOT_YET, meaning: 'later' });
  return found;
}

export function submitAnswers(
  surveyId: Survey['id'],
  answers: Answers,
  user: UserRecord & { voted: boolean },
) {
  const data = JSON.stringify({
    b: user.birthDate || 0,
    g: user.gender?.[0] ?? '',
    p: user.postal_code ?? '',
    v: user.voted ? 1 : 0,
  });
  return surveyRequest('answer', {
    method: 'POST',
    body: JSON.stringify({ surveyId, answers, data }),
    isSentOnce: true,
  });
}
