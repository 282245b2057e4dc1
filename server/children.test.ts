/*
 * Checks in both directions that two viewers reach each other only while the guardian of `milo`
 * has approved. Each entry of `ways` may connect the viewers in `before`, and its `meets` then
 * tries one route from the first viewer to the second. The test at the end runs `before` under
 * approval, then the same `meets` twice: pending, where the result must be falsy, and approved,
 * where it must be truthy. `side` gives each viewer calls that turn a refusal into null, while
 * `app.control` puts data in place directly.
 */
import { testApp } from './testApp';

const app = testApp();

interface Side {
  userId: string;
  get: (path: string) => Promise<any>;
  post: (path: string, body?: unknown) => Promise<any>;
  /** A call whose body and answer are encrypted. Without a body it is a GET. */
  sealed: (path: string, body?: object) => Promise<any>;
  /** Sends a query or a mutation. Returns its `data`, or null if it was refused. */
  asks: (query: string) => Promise<any>;
}

/**
 * The token is fetched once and kept for all later calls of this side, so a change of the
 * guardian's answer takes effect without a new login. GraphQL calls pass the user id instead.
 */
async function side(userId: string): Promise<Side> {
  const token = await app.tokenOf(userId);
  // A refused call becomes null, which counts as falsy. A check that reads a member of the answer
  // without `?.` therefore needs a call that succeeds even while approval is pending; otherwise it
  // throws and the test fails.
  const ok = ({ status, body }: { status: number; body: any }) => (status < 400 ? body : null);
  return {
    userId,
    get: async (path) => ok(await app.call('GET', path, { token })),
    post: async (path, body = {}) => ok(await app.call('POST', path, { token, body })),
    sealed: async (path, body) => ok(await app.sealed(path, token, body)),
    asks: async (query) => {
      const { data, errors } = await app.graphql(userId, query);
      return errors ? null : data;
    },
  };
}

/**
 * Entry ids are 100 times the competition plus the place in the start order, as in `entryRows`:
 * 101 to 107 belong to competition 1, and the vote for 301 to competition 3.
 */
const PICKS = { 1: [101, 102, 103, 104, 105, 106, 107] };
const VOTES = [{ e: 301, v: 5, type: 'v', r: 1 }];

/**
 * Rows name their viewer in `userId` or in `memberId`, depending on the call. A missing list gives
 * false.
 */
const holds = (list: any[] | undefined, { userId }: Side) =>
  !!list?.some((row) => [row.userId, row.memberId].includes(userId));
const befriends = ({ userId }: Side, ...others: string[]) =>
  app.control('user', { userId, friends: others });

/** The first viewer makes a group, and the other one joins it. Returns the group's id. */
async function shareGroup(one: Side, other: Side): Promise<string> {
  await befriends(one, other.userId);
  const { groups } = await one.post('/groups/creategroup', {
    name: 'Vi två',
    members: [other.userId],
  });
  // Relies on the new group being the last one in the answer.
  const { groupId } = groups.items.at(-1);
  // A membership's id joins both ids with a hyphen: group `g1` and viewer `vera` give `g1-vera`.
  const row = `${groupId}-${other.userId}`;
  await other.asks(
    `mutation { GROUPupdateGroupMember(input: { id: "${row}", role: MEMBER }) { id } }`,
  );
  return groupId;
}

/**
 * Only builds the text of the mutation. It must be sent with `asks` of the same viewer who is
 * named as the member.
 */
const write = (groupId: string, { userId }: Side, id: string) =>
  `mutation { CHATcreateMessage(input: { id: "${id}", groupId: "${groupId}", memberId: "${userId}", content: "Hej" }) { id } }`;

/**
 * What `before` returns, such as a group's id or a trade, reaches `meets` as `from`. Without
 * `before` it is undefined.
 */
interface Way {
  /**
   * Connects the two viewers, for example as friends, before the child's guardian withdraws the
   * approval.
   */
  before?: (one: Side, other: Side) => Promise<any>;
  /** Whether the first viewer can do something with the other one, or see them. */
  meets: (one: Side, other: Side, from: any) => Promise<unknown>;
}

const ways: Record<string, Way> = {
  'asking for a friendship': {
    meets: (one, other) => one.post(`/palvo/users/me/friends/${other.userId}/request`),
  },
  'saying yes to a friendship': {
    before: (one, other) => app.control('user', { userId: one.userId, requests: [other.userId] }),
    // The explicit null keeps `post` from filling in its default body `{}`, which replaces only
    // undefined.
    meets: (one, other) => one.post(`/palvo/users/me/friends/${other.userId}/accept`, null),
  },
  'the list of friends': {
    before: (one, other) => befriends(one, other.userId),
    meets: async (one, other) => holds((await one.get('/palvo/users/me/friends')).friends, other),
  },
  "a friend's friends": {
    // The friendship is set for the other viewer but looked up in the list of `lo`, so it has to
    // show on both sides.
    before: (_, other) => befriends(other, 'lo'),
    meets: async (one, other) => holds((await one.get('/palvo/users/lo/friends')).friends, other),
  },
  'the friends of somebody': {
    before: (_, other) => befriends(other, 'lo'),
    // The number itself is the result: 0 is falsy, and 1, for `lo`, is truthy.
    meets: async (one, other) =>
      (await one.get(`/palvo/users/${other.userId}/friends`)).friends.length,
  },
  'a search by name': {
    meets: async (one, other) =>
      holds((await one.get(`/palvo/users/search/?q=${other.userId}`)).results, other),
  },
  'a look-up by id': {
    meets: async (one, other) =>
      holds(
        (await one.get(`/palvo/users/profile/search?tavoUserIds=${other.userId}`)).users,
        other,
      ),
  },
  'the details of somebody': {
    meets: async (one, other) =>
      holds(await one.sealed('/friends/get', { ids: [other.userId] }), other),
  },
  "somebody's profile": { meets: (one, other) => one.sealed(`/friends/profile/${other.userId}`) },
  "somebody's trophies": {
    meets: (one, other) => one.get(`/palvo/users/${other.userId}/achievements/kvintora`),
  },
  "friends' votes": {
    before: (one, other) => befriends(one, other.userId),
    // The answer is keyed by user id, so a viewer who is left out gives undefined.
    meets: async (one, { userId }) =>
      (await one.sealed('/friends/votes', { entry: 301, userIds: [userId] }))[userId],
  },
  "friends' predictions": {
    before: (one, other) => befriends(one, other.userId),
    meets: async (one, { userId }) =>
      (await one.sealed('/friends/predictions', { userIds: [userId] }))[userId],
  },
  'giving a card': {
    before: (one, other) => befriends(one, other.userId),
    meets: (one, { userId: recipient }) =>
      one.post('/cards/send', { card: '701', sn: null, amount: 1, recipient }),
  },
  'a card that waits': {
    before: (one, other) =>
      app.control('trade', { from: other.userId, to: one.userId, card: '701' }),
    meets: async (one) => (await one.get('/cards/checktrade')).data.length,
  },
  'taking a card': {
    before: (one, other) =>
      app.control('trade', { from: other.userId, to: one.userId, card: '701' }),
    // Both runs use the same trade, so the try without approval must leave it waiting.
    meets: async (one, _, { id }) =>
      (await one.post('/cards/accepttrade', [{ tradeId: id }])).data.length,
  },
  'making a group with somebody': {
    before: (one, other) => befriends(one, other.userId),
    meets: (one, other) => one.post('/groups/creategroup', { name: 'Ny', members: [other.userId] }),
  },
  'an invitation to a group': {
    // The group starts without the other viewer, so that the invitation in `meets` is what brings
    // them in.
    before: async (one, other) => {
      const { groups } = await one.post('/groups/creategroup', { name: 'Min' });
      await befriends(one, other.userId);
      return groups.items.at(-1).groupId;
    },
    meets: (one, other, groupId) =>
      one.asks(
        `mutation { GROUPcreateGroupMember(input: { groupId: "${groupId}", memberId: "${other.userId}", role: PENDING }) { id } }`,
      ),
  },
  'the members of a group': {
    before: shareGroup,
    meets: async (one, other, groupId) => {
      const query = `{ group: GROUPgetGroup(id: "${groupId}") { numMembers members { items { memberId } } } }`;
      const data = await one.asks(query);
      // A refused query ends in undefined. Otherwise the count and the list must both include the
      // other viewer.
      return data?.group.numMembers === 2 && holds(data.group.members.items, other);
    },
  },
  "a group's table": {
    before: shareGroup,
    meets: async (one, other, groupId) => {
      const asked = { groupId, userIds: [one.userId, other.userId] };
      return holds((await one.sealed('/friends/predtable', asked))?.leaderboard, other);
    },
  },
  "a group's hearts": {
    before: shareGroup,
    meets: async (one, { userId }, groupId) =>
      (await one.sealed('/friends/groupvotes', { groupId, cid: 3, userIds: [userId] }))?.[userId],
  },
  'a message that somebody writes': {
    before: shareGroup,
    meets: async (one, other, groupId) => {
      // This runs twice in a test, so the time in the id keeps the second message apart from the
      // first.
      await other.asks(write(groupId, other, `m${Date.now()}`));
      const query = `{ all: CHATgetGroupMessages(groupId: "${groupId}") { items { memberId content } } }`;
      const items: any[] = (await one.asks(query))?.all.items ?? [];
      return holds(
        items.filter(({ content }) => content === 'Hej'),
        other,
      );
    },
  },
  'a message from before': {
    // The message is written under approval and `meets` only reads, so an old message must
    // disappear while approval is pending and come back afterwards.
    before: async (one, other) => {
      const groupId = await shareGroup(one, other);
      await other.asks(write(groupId, other, 'before'));
      return groupId;
    },
    meets: async (one, other, groupId) => {
      const query = `{ all: CHATgetGroupMessages(groupId: "${groupId}") { items { memberId } } }`;
      return holds((await one.asks(query))?.all.items, other);
    },
  },
  'a game with a friend': {
    before: (one, other) => befriends(one, other.userId),
    meets: (one, other) => one.sealed(`/quiz/initfriend/${other.userId}`),
  },
  'a game that has begun': {
    before: (one, other) => {
      const [p1, p2] = [other.userId, one.userId];
      return app.control('quiz', { games: [{ id: 'g', p1, p2, marks: { [p1]: '111' } }] });
    },
    // An empty list gives 0 and ends the check there. With approval the game must be listed and
    // also open by its id.
    meets: async (one) =>
      (await one.sealed('/quiz/games')).length && (await one.sealed('/quiz/games/g')),
  },
  'what friends have done': {
    before: async (one, other) => {
      await befriends(one, other.userId);
      await one.asks('mutation { FEEDcreateUserFeed { id } }');
      await other.asks(
        `mutation { FEEDcreateUserPost(input: { userId: "${other.userId}", type: "VOTE", content: "301" }) { id } }`,
      );
    },
    meets: async (one, other) => {
      const query = '{ feed: FEEDgetUserFeed { posts { items { userPost { userId } } } } }';
      const { feed } = await one.asks(query);
      // Each item wraps its post in `userPost`, while `holds` looks for `userId` directly on a
      // row.
      return holds(
        feed.posts.items.map(({ userPost }: any) => userPost),
        other,
      );
    },
  },
};

/**
 * `milo` is the one whose guardian decides, so the child is once the one who acts and once the one
 * who is reached.
 */
const pairs = [
  ['milo', 'vera'],
  ['vera', 'milo'],
];

describe.each(Object.entries(ways))('%s', (_, { before, meets }) => {
  test.each(pairs)('%s reaches %s only with a guardian’s yes', async (oneId, otherId) => {
    await app.control('state', { c: { pr: 2 } });
    const guardian = (state: string) => app.control('user', { userId: 'milo', guardian: state });
    const shows = { predictions: PICKS, contest: { data: { votes: VOTES } } };
    // Both viewers get the same predictions and votes, so the checks have something to find in
    // either direction.
    for (const userId of [oneId, otherId]) await app.control('user', { userId, ...shows });
    await app.control('cards', { userId: oneId, rows: [{ i: '701', u: 3 }] });

    await guardian('approved');
    const [one, other] = [await side(oneId), await side(otherId)];
    const from = await before?.(one, other);
    await guardian('pending');
    // The refused try comes first, because a successful one may use up what `before` prepared,
    // such as a friend request or a trade.
    expect(await meets(one, other, from)).toBeFalsy();
    await guardian('approved');
    // The same call with the same arguments must now succeed, which shows that the missing
    // approval, and not a broken setup, stopped it before.
    expect(await meets(one, other, from)).toBeTruthy();
  });
});
