/*
 * Sends one question to the live blog for each row, with one thing wrong in all but the first, and
 * checks the status.
 */
import { testApp } from '../../testApp';

const app = testApp();

test.each([
  ['a question', 'lo', {}, 200],
  ['a blank text', 'lo', { text: ' \n' }, 400],
  ['no stream', 'lo', { streamId: '' }, 400],
  ['a child', 'milo', {}, 403],
  ['nobody', null, {}, 401],
])('%s is answered with its status', async (_, userId, change, status) => {
  // A token that belongs to nobody.
  const token = userId ? await app.tokenOf(userId) : 'dead';
  const body = { streamId: 'lr1', authorName: 'Någon', text: 'Vem vinner?', ...change };
  expect((await app.call('POST', '/liveblog/comment', { token, body })).status).toBe(status);
});
