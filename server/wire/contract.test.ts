/*
 * Checks over real HTTP how the backend holds calls and answers to the contracts of its services.
 * Most tests make a call and then read the newest log entry, whose `breach` tells what was wrong
 * with it. They share one running app, so the log has to be read right after the call that it is
 * about.
 */
import { readFileSync } from 'node:fs';
import { services } from '../services';
import { testApp } from '../testApp';

const app = testApp();

/**
 * Returns the raw status and text, because some answers here are no JSON. Without a `body`,
 * `JSON.stringify` gives undefined and nothing is sent, which the GET rows need: `fetch` rejects a
 * GET that has a body.
 */
const call = async (method: string, path: string, headers = {}, body?: unknown) => {
  const token = await app.tokenOf('lo');
  const response = await fetch(app.address() + path, {
    method,
    headers: { Authorization: `Bearer ${token}`, ...headers },
    body: JSON.stringify(body),
  });
  return { status: response.status, text: await response.text() };
};
/**
 * `sn` counts as present although it is null, because `faultsIn` only asks whether the name is
 * there.
 */
const gift = { userId: 'lo', card: '701', sn: null, recipient: 'signe', amount: 1 };

// An unknown path or method finds no rule and gives 404; an unknown name within a known call gives
// 400. The query isn't part of the path that is looked up, so "?since=1" still finds its rule.
// Node writes header names in lower case, hence "x-key".
test.each([
  ['a path', 'GET', '/cards/made/k1', {}, undefined, 404, 'No service has the call GET'],
  ['a method', 'PUT', '/cards/send', {}, gift, 404, 'No service has the call PUT /cards/send.'],
  ['a header', 'POST', '/cards/send', { 'X-Key': '1' }, gift, 400, 'may not have "x-key".'],
  ['a query', 'GET', '/cards/checktrade?since=1', {}, undefined, 400, 'may not have "since".'],
  ['a member', 'POST', '/cards/send', {}, { ...gift, key: 1 }, 400, 'may not have "key".'],
  ['one in a list', 'POST', '/cards/denytrade', {}, [{ id: 1 }], 400, 'may not have "id".'],
])(
  '%s that nobody has agreed on is refused',
  async (_, method, path, headers, body, status, why) => {
    const answer = await call(method, path, headers, body);
    expect(answer.status).toBe(status);
    expect(JSON.parse(answer.text).message).toContain(why);
    expect((await app.log()).at(-1).breach).toContain(why);
  },
);

test.each([
  ['{ RANKgetRank(userId: "lo") { points } }', {}, 'Cannot query field "points"'],
  [
    'mutation Like($input: FEEDCreateUserUnfollowInput!) { FEEDcreateUserUnfollow(input: $input) { ids } }',
    { input: { ids: 1, key: 1 } },
    'Field "key" is not defined',
  ],
])('the schema is the contract of %s', async (query, variables, why) => {
  await app.graphql('lo', query, variables);
  expect((await app.log()).at(-1).breach).toContain(why);
});

test('what is missing is noted, and the service decides', async () => {
  const { userId: _, ...rest } = gift;
  expect((await call('POST', '/cards/send', {}, rest)).status).toBe(200);
  // The exact match also proves that this is the only fault, since further sentences would be
  // joined to it.
  expect((await app.log()).at(-1).breach).toBe('POST /cards/send lacks "userId".');
});

// `missing` is what becomes of a member that may be absent; `unread` is the body of a call whose
// contract names no answer.
test.each([
  ['gaps', undefined, ''],
  ['nulls', null, 'OK'],
])('with %s the services do no more than they must', async (how, missing, unread) => {
  await app.control('sparse', { with: how });
  const { body } = await app.call('GET', '/tavo/users/me', { token: await app.tokenOf('lo') });
  expect([body.userId, body.email]).toEqual(['lo', missing]);
  expect((await call('POST', '/cards/denytrade', {}, [])).text).toBe(unread);
  const query = '{ FEEDlistGlobalPosts { items { type likes { userId } } } }';
  const { items } = (await app.graphql('lo', query)).data.FEEDlistGlobalPosts;
  // GraphQL has no gaps for a field that was asked for: a missing value arrives as null, so both
  // rows expect the same.
  expect(items[0]).toEqual({ type: expect.any(String), likes: null });
});

test('whoever runs the real services can read which headers a browser asks for', () => {
  const agreed = services.flatMap(({ calls = {} }) => Object.values(calls));
  // An empty list of headers splits into one empty text, which the filter drops.
  const headers = agreed.flatMap((call) => call.headers.split(', ')).filter(Boolean);
  const guide = readFileSync('docs/servers.md', 'utf8');
  // The backticks keep a short name such as "cache" from being found inside an ordinary word.
  expect(headers.filter((name) => !guide.includes(`\`${name}\``))).toEqual([]);
});
