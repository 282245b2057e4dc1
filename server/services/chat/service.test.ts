/*
 * Tests the chat through GraphQL calls in the name of seeded users. The helpers all go through
 * `ask`, which turns a refusal into its error type, so results and refusals are compared alike.
 * Tests that change something read it back afterwards, often as another member, to see what was
 * really stored.
 */
import { testApp } from '../../testApp';

const app = testApp();
beforeEach(() => app.control('state', { c: {} }));

/** Sends a query with one field. Returns the field's value, or the type of its error. */
async function ask(userId: string, query: string, variables: object = {}) {
  const { data, errors } = await app.graphql(userId, query, variables);
  // A field that is null needs an error beside it, or reading `errors[0]` fails.
  return Object.values(data ?? {})[0] ?? errors[0].errorType;
}

const read = (userId: string, groupId = 'soffan', nextToken?: string) =>
  ask(
    userId,
    `query ($groupId: ID!, $nextToken: String) {
      CHATgetGroupMessages(groupId: $groupId, nextToken: $nextToken) {
        items { id content createdAt reactions } nextToken } }`,
    { groupId, nextToken },
  );
/**
 * The id is 'new' unless `input` replaces it. So a second call by the same user in the same group
 * repeats the first message, and another user's call collides with it.
 */
const send = (userId: string, input: object = {}) =>
  ask(
    userId,
    'mutation ($input: CHATCreateMessageInput!) { CHATcreateMessage(input: $input) { id content createdAt } }',
    { input: { id: 'new', memberId: userId, groupId: 'soffan', content: 'Hej', ...input } },
  );
const react = (userId: string, id: string, reactions: object) =>
  ask(
    userId,
    'mutation ($input: CHATUpdateMessageInput!) { CHATaddReaction(input: $input) { reactions } }',
    { input: { id, reactions: JSON.stringify(reactions) } },
  );
const markRead = (userId: string, groupId: string, whose = userId) =>
  ask(userId, `mutation { CHATsetUserRead(userId: "${whose}", groupId: "${groupId}") { count } }`);
/** The number of unread messages in the group "soffan". `undefined` if there are none. */
const unread = async (userId: string) =>
  (await ask(userId, '{ CHATgetUserUnreadMessages { items { groupId count } } }')).items.find(
    ({ groupId }: any) => groupId === 'soffan',
  )?.count;

// The seed has 60 messages for this group: 25 + 25 + 10, or 15 pages of 4. With gaps, an empty
// page precedes each of the 15.
test.each([
  [undefined, [25, 25, 10], ''],
  ['nulls', Array(15).fill(4), null],
  ['gaps', Array(15).fill([0, 4]).flat(), null],
])(
  'with %s the seed comes newest first, and a new message shifts no page',
  async (sparse, sizes, end) => {
    if (sparse) await app.control('sparse', { with: sparse });
    const pages = [await read('lo')];
    // With gaps, the first page is empty and its token names no message yet. A message sent now
    // would land on the next page and make 61.
    if (sparse !== 'gaps') await send('vera');
    while (pages.at(-1).nextToken) pages.push(await read('lo', 'soffan', pages.at(-1).nextToken));
    const all = pages.flatMap(({ items }) => items).filter(Boolean);
    expect(pages.map(({ items }) => items.filter(Boolean).length)).toEqual(sizes);
    expect(pages.at(-1).nextToken).toBe(end);
    expect(all[0].content).toBe('Vem tar med chips?');
    const times = all.map((one: any) => one.createdAt);
    // The set drops equal times, so this also fails if two messages share one.
    expect(times).toEqual([...new Set(times)].sort().reverse());
  },
);

test('a message that is sent again is kept and counted once', async () => {
  const message = await send('vera');
  expect(await send('vera', { content: 'Annat' })).toEqual(message);
  expect((await read('lo')).items.filter(({ id }: any) => id === 'new')).toHaveLength(1);
  // If the repeated message were counted too, these would be 6 and 2.
  expect([await unread('lo'), await unread('otto')]).toEqual([5, 1]);
  expect(await unread('vera')).toBeUndefined();

  expect(await markRead('lo', 'soffan')).toEqual({ count: 0 });
  await ask(
    'otto',
    'mutation { GROUPupdateGroupMember(input: {id: "soffan-otto", presence: 1}) { id } }',
  );
  expect([await unread('lo'), await unread('otto')]).toEqual([undefined, undefined]);
});

test('a member has one reaction, in the place of their first', async () => {
  await send('otto');
  await react('vera', 'new', { vera: 2 });
  await react('lo', 'new', { lo: 5 });
  // The second reaction replaces the entry at Vera's index 0. Appending it instead would put Lo
  // first.
  expect(await react('vera', 'new', { vera: 3 })).toEqual({ reactions: '[{"vera":3},{"lo":5}]' });
});

// The attempts are functions because they must run after Vera's message 'new' is stored. The novel
// has 16 × 300 = 4800 characters, above the limit of 4000.
test.each<[string, () => Promise<unknown>, string]>([
  ['in another’s name', () => send('lo', { id: 'other', memberId: 'vera' }), 'Unauthorized'],
  ['under another’s id', () => send('lo'), 'Unauthorized'],
  ['under an id of another group', () => send('vera', { groupId: 'koren' }), 'Unauthorized'],
  [
    'a novel',
    () => send('lo', { id: 'other', content: 'Det var en gång '.repeat(300) }),
    'TooLong',
  ],
  ['blanks', () => send('lo', { id: 'other', content: ' \n' }), 'EmptyMessage'],
  ['another’s reaction', () => react('lo', 'new', { vera: 1 }), 'Unauthorized'],
  ['two reactions', () => react('lo', 'new', { lo: 1, vera: 1 }), 'Unauthorized'],
  ['a ninth picture', () => react('lo', 'new', { lo: 9 }), 'UnknownReaction'],
  ['another’s read mark', () => markRead('vera', 'soffan', 'lo'), 'Unauthorized'],
])('a member is refused: %s', async (_, attempt, error) => {
  await send('vera');
  const before = await read('lo');
  expect(await attempt()).toBe(error);
  expect(await read('lo')).toEqual(before);
});

test.each(['milo', 'lo'])('%s, a stranger or only invited, may do nothing', async (userId) => {
  // The message must exist, or `react` would be refused for an unknown id before membership is
  // checked.
  await send('vera', { groupId: 'finalen' });
  const before = await read('vera', 'finalen');
  expect([
    await read(userId, 'finalen'),
    await send(userId, { id: 'other', groupId: 'finalen' }),
    await react(userId, 'new', { [userId]: 1 }),
    await markRead(userId, 'finalen'),
  ]).toEqual(Array(4).fill('Unauthorized'));
  expect(await read('vera', 'finalen')).toEqual(before);
});

test('somebody answers a viewer while the show goes on', async () => {
  await app.control('reset');
  await send('lo');
  // The answer comes on a timer, so this asks again every 250 ms and has no limit of its own.
  while ((await read('lo')).items[0].id === 'new') await new Promise((go) => setTimeout(go, 250));
  expect((await read('lo')).items[1].id).toBe('new');
});
