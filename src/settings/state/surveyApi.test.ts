/*
 * Runs the survey requests against a mocked `callJson`, so that the path and body they build can
 * be read from its recorded calls. `answers` sets the reply and forgets earlier calls.
 */
import { callJson } from '@/backend/http/http';
import { unchecked } from '@/core/values/unchecked';
import { requestSurvey, submitAnswers } from './surveyApi';

jest.mock('@/backend/http/http', () => ({ callJson: jest.fn() }));

const call = jest.mocked(callJson);
const answers = (body: unknown) => call.mockReset().mockResolvedValue(body);

test('an id from a link stays one part of the path', async () => {
  answers({ id: 1, questions: [{ id: 2, alternatives: [] }] });
  // These ids are refused before `callJson` is reached, so the list below holds only the next
  // request.
  for (const id of ['.', '..', '0']) await expect(requestSurvey(id)).rejects.toThrow();
  await requestSurvey('../a?b');
  expect(call.mock.calls.map(([service, path]) => [service, path])).toEqual([
    ['survey', 'survey/..%2Fa%3Fb'],
  ]);
});

test('a reply without questions is a failure', async () => {
  // The missing list is read as an empty one, and the check of its length then throws.
  answers({ id: '12' });
  await expect(requestSurvey('12')).rejects.toThrow();
});

// `b` comes from `birthDate` alone, so a viewer with only `birthYear` gives 0.
test.each([
  [{ voted: false, birthYear: 1990 }, '{"b":0,"g":"","p":"","v":0}'],
  [
    { voted: true, birthDate: 1990, gender: 'annat', postal_code: '41122' },
    '{"b":1990,"g":"a","p":"41122","v":1}',
  ],
])('of the viewer %j the service learns %s', async (user, data) => {
  answers({});
  await submitAnswers(12, { q: '' }, unchecked(user));
  expect(call.mock.calls[0][2].body).toBe(
    JSON.stringify({ surveyId: 12, answers: { q: '' }, data }),
  );
});
