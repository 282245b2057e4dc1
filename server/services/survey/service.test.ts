/*
 * Checks the survey calls through a test app, with survey 12 of the seed: who may read it, and
 * which answers are accepted.
 */
import { testApp } from '../../testApp';

const app = testApp();

test('a survey is given by its id, to somebody who is signed in', async () => {
  const token = await app.tokenOf('lo');
  expect((await app.call('GET', '/survey/survey/12', { token })).body.questions).toHaveLength(3);
  expect((await app.call('GET', '/survey/survey/99', { token })).status).toBe(404);
  expect((await app.call('GET', '/survey/survey/12')).status).toBe(401);
});

// Each row replaces whole fields of a valid body. The text `'6'` is refused because q1 offers the
// number 6.
test.each([
  [{}, 200],
  [{ surveyId: '99' }, 400],
  [{ answers: { q9: 1 } }, 400],
  [{ answers: { q1: '6' } }, 400],
  [{ data: {} }, 400],
])('answers with %j get %i', async (change, status) => {
  const body = { surveyId: '12', answers: { q1: 6, q2: 0, q3: 'd' }, data: '{}', ...change };
  const token = await app.tokenOf('lo');
  expect((await app.call('POST', '/survey/answer', { token, body })).status).toBe(status);
});
