/*
 * Tests the feed from outside, with GraphQL calls made as named viewers. `as` gives a viewer
 * helpers that list posts, find one, or tell whether a mutation was accepted, while `control`
 * brings about events and states on the server. Many expected values are seeded numbers plus what
 * the test has just done, so changing a seeded post can break a test here.
 */
import { testApp } from '../../testApp';

const { call, control, graphql } = testApp();

async function as(userId: string) {
  const ask = (query: string) => graphql(userId, query);
  // `field` is pasted into the query, so it may carry arguments. The alias `list` keeps the key of
  // the reply the same for any field.
  const posts = async (field = 'FEEDlistGlobalPosts'): Promise<any[]> => {
    const fields =
      'id userId program numLikes likes { reactions } poll { results userAnswer { answer } }';
    return (await ask(`{ list: ${field} { items { ${fields} } } }`)).data.list.items;
  };
  return {
    posts,
    // Asks for the global list anew on each call, so it shows the effect of earlier mutations. A
    // hidden post gives undefined.
    post: async (id: string) => (await posts()).find((one) => one.id === id),
    // False for any error, whatever its reason.
    may: async (field: string, input: string) =>
      !(await ask(`mutation { ${field}(input: { ${input} }) { userId } }`)).errors,
  };
}

test('the list holds the asked programmes and the news, without those who were unfollowed', async () => {
  const lo = await as('lo');
  const programs = (await lo.posts('FEEDlistGlobalPosts(programs: "[\\"ef\\"]")')).map(
    (one) => one.program,
  );
  expect(new Set(programs)).toEqual(new Set(['ef', 'news']));
  // This post shares the sender id 31 with Liv's, but its type can't be unfollowed. So it must
  // stay when hers go.
  await control('event', {
    field: 'onCreateGlobalPost',
    payload: { id: 'editor', userId: '31', type: 'BRAKKO_NEWS', program: 'kv', content: 'Hej' },
  });
  await lo.may('FEEDcreateUserUnfollow', 'ids: 31');
  expect(await lo.post('liv')).toBeUndefined();
  expect(await lo.post('editor')).toBeDefined();
  // Asking for the artist directly still works after the unfollow.
  expect(await lo.posts('FEEDlistAllArtistPosts(userId: "31", limit: 1)')).toMatchObject([
    { id: 'liv' },
  ]);
});

test('a broken item leaves the others, and has its error beside them', async () => {
  await control('sparse', { with: 'gaps' });
  const { data, errors } = await graphql('lo', '{ list: FEEDlistGlobalPosts { items { id } } }');
  expect(data.list.items.at(-1)).toBeNull();
  expect(data.list.items).toHaveLength(21);
  expect(errors).toMatchObject([{ path: ['list', 'items', 20] }]);
});

test('a viewer’s first reaction stays, is counted for all and named to friends only', async () => {
  const [lo, tuva] = [await as('lo'), await as('tuva')];
  const like = (code: number, userId = 'lo') =>
    lo.may(
      'FEEDcreateGlobalPostLike',
      `globalPostLikePostId: "liv", reaction: ${code}, userId: "${userId}"`,
    );
  // The 9 is out of range, and the second call names another viewer than its caller. The 5 counts;
  // the 6 is accepted but changes nothing.
  expect([await like(9), await like(2, 'tuva'), await like(5), await like(6)]).toEqual([
    false,
    false,
    true,
    true,
  ]);
  // The seeded 41 and one new reaction make 42, and the 5 has not become a 6.
  expect(await lo.post('liv')).toMatchObject({
    numLikes: 42,
    likes: { reactions: '[{"vera":1},{"otto":3},{"lo":5}]' },
  });
  // Tuva is no friend of those who reacted, so she gets the count without names.
  expect(await tuva.post('liv')).toMatchObject({ numLikes: 42, likes: null });

  const ottos = (userId: string) => `userPostLikePostId: "vote", reaction: 1, userId: "${userId}"`;
  expect(await tuva.may('FEEDcreateUserPostLike', ottos('tuva'))).toBe(false);
  expect(await lo.may('FEEDcreateUserPostLike', ottos('lo'))).toBe(true);
});

test('a viewer tells only of themselves, and only what viewers tell', async () => {
  const vera = await as('vera');
  const may = (type: string, userId = 'vera') =>
    vera.may('FEEDcreateUserPost', `userId: "${userId}", type: "${type}", content: "301", comp: 3`);
  for (const type of ['VOTE', 'TROPHY', 'CHECKIN']) expect(await may(type)).toBe(true);
  // `REACTION_CLAP` is a seeded type that viewers can't create, and `vote` shows that case
  // matters.
  for (const type of ['BRAKKO_NEWS', 'CHAT', 'ARTIST', 'PROFILE', 'REACTION_CLAP', 'vote'])
    expect(await may(type)).toBe(false);
  expect(await may('VOTE', 'otto')).toBe(false);
});

test('a poll takes one known answer of each viewer while it is open', async () => {
  const lo = await as('lo');
  const answer = (pollId: string, number: number) =>
    lo.may('FEEDcreatePollAnswer', `pollId: "${pollId}", answer: ${number}, userId: "lo"`);
  // The calls run in this order: a closed poll, an unknown answer, a valid one, and a second one.
  // The refused 4 must not use up the viewer's answer.
  expect([
    await answer('snacks', 1),
    await answer('dance', 4),
    await answer('dance', 2),
    await answer('dance', 1),
  ]).toEqual([false, false, true, false]);
  // Ballad, number 2, goes from 7 to 8.
  expect((await lo.post('dance')).poll).toEqual({
    results: '{"1":12,"2":8,"3":4}',
    userAnswer: { answer: 2 },
  });
});

test('the show’s second song is presented, and a held show presents nothing', async () => {
  const lo = await as('lo');
  const later = async (seconds: number) => {
    // `Date.now()` on the right reads the already shifted clock, so the steps add up: 1, 41 and
    // then 81 seconds after the start.
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + seconds * 1000);
    await call('GET', '/static/state');
    return (await lo.posts())[0];
  };
  try {
    expect(await later(1)).toMatchObject({ id: 'welcome' });
    expect(await later(40)).toMatchObject({ id: 'song302', userId: '900' });
    await control('state', { c: {} });
    expect(await later(40)).toMatchObject({ id: 'song302' });
  } finally {
    // In `finally`, so that a failed expectation doesn't leave the clock frozen.
    jest.restoreAllMocks();
  }
});
