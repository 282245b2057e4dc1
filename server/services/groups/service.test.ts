/*
 * Plays viewers against one test app, by REST, by GraphQL and by the sealed friends calls, and
 * checks what each of them may do with a group. The tests of refusals take a picture of the groups
 * with `everything` before and after the call, so a call that is refused but still changes
 * something fails too. The later tests follow one course of events each, and there the order of
 * the calls matters. Limits, guardians and shared scores are set by control orders, not by the
 * calls under test.
 */
import { testApp } from '../../testApp';

const app = testApp();
beforeEach(() => app.control('state', { c: {} }));

/**
 * The body picks the method: without one the call is a GET. A POST that needs no fields must still
 * pass an empty object.
 */
const rest = async (who: string, path: string, body?: object) =>
  app.call(body ? 'POST' : 'GET', `/groups/${path}`, { token: await app.tokenOf(who), body });
const sealed = async (who: string, path: string, body: object) =>
  app.sealed(`/friends/${path}`, await app.tokenOf(who), body);

/**
 * The role goes into the query without quotes, because it is an enum value in GraphQL. The default
 * makes an invitation, which the invited viewer accepts with `update`.
 */
const invite = (group: string, who: string, role = 'PENDING') =>
  `mutation { GROUPcreateGroupMember(input: {groupId: "${group}", memberId: "${who}", role: ${role}}) { id } }`;
/**
 * `change` is pasted in as GraphQL input fields, so one call can ask for several changes, as in
 * `role: OWNER, presence: 5`.
 */
const update = (id: string, change: string) =>
  `mutation { GROUPupdateGroupMember(input: {id: "${id}", ${change}}) { role } }`;
const remove = (id: string) => `mutation { GROUPdeleteGroupMember(input: {id: "${id}"}) { id } }`;

/**
 * Reads the groups as Lo. Reads the watch parties as Vera, because Lo is only invited to "finalen",
 * and so doesn't get its parties.
 */
async function everything() {
  const groups = ['soffan', 'koren', 'gatan', 'finalen'].map(
    (id) =>
      `${id}: GROUPgetGroup(id: "${id}") { name open members { items { id role muted presence } } }`,
  );
  const own = 'GROUPgetMember { groups { items { id } } }';
  const { data } = await app.graphql('lo', `{ ${groups.join(' ')} ${own} }`);
  // Proves that the query was answered. Two failed readings would equal each other, and the tests
  // that compare them would pass without having looked at any group.
  expect(data.soffan.name).toBe('Soffgruppen');
  return [data, (await rest('vera', 'watchparty/')).body];
}

/**
 * Gives everyone the role MEMBER. A list with another role needs its own row, as in the test of
 * deleting.
 */
const rows = (...memberIds: string[]) =>
  memberIds.map((memberId) => ({ memberId, role: 'MEMBER' }));
/**
 * A valid span, from 19:00 to 21:30. The row for INVALID_TIME replaces only the end, with 18:00,
 * an hour before the start.
 */
const times = { startTime: '2030-02-06T19:00:00.000Z', endTime: '2030-02-06T21:30:00.000Z' };

// Each row has the caller, the path, the body and the type of the refusal; `undefined` as the body
// makes a GET. When Vera sends Lo's `userId` along, she is still refused as NOT_AN_OWNER, so the
// token decides who is calling, not the body. A `deletegroup` without a member list is refused in
// the same way as one with a wrong list.
test.each<[string, string, object | undefined, string]>([
  ['milo', 'creategroup', { name: 'Klassen' }, 'GUARDIAN_NEEDED'],
  ['lo', 'creategroup', { name: 'Ny', members: ['tuva'] }, 'NOT_A_FRIEND'],
  ['lo', 'creategroup', { name: 'Å'.repeat(51) }, 'INVALID_REQUEST'],
  ['lo', 'updategroup', { id: 'soffan', mission: 'Å'.repeat(10_001) }, 'INVALID_REQUEST'],
  ['vera', 'updategroup', { id: 'soffan', name: 'Min', userId: 'lo' }, 'NOT_AN_OWNER'],
  ['lo', 'updategroup', { id: 'soffan', name: 'Ny', icon: 'katt' }, 'INVALID_REQUEST'],
  ['vera', 'deletegroup', { groupId: 'soffan', id: 'koren' }, 'NOT_AN_OWNER'],
  ['lo', 'deletegroup', { groupId: 'soffan' }, 'MEMBERS_HAVE_CHANGED'],
  ['lo', 'deletegroup', { groupId: 'soffan', members: rows('lo', 'vera') }, 'MEMBERS_HAVE_CHANGED'],
  ['lo', 'watchparty', { groupId: 'finalen', ...times }, 'NOT_A_MEMBER'],
  [
    'lo',
    'watchparty',
    { groupId: 'soffan', ...times, endTime: '2030-02-06T18:00Z' },
    'INVALID_TIME',
  ],
  ['signe', 'watchparty/soffan', undefined, 'NOT_A_MEMBER'],
  ['lo', 'watchparty_delete', { groupId: 'soffan', wpId: 'soffan-party' }, 'NOT_THE_CREATOR'],
  ['lo', 'announceinchat', { groupId: 'finalen', type: 'join' }, 'NOTHING_TO_ANNOUNCE'],
  ['vera', 'announceinchat', { groupId: 'soffan', type: 'leave' }, 'NOTHING_TO_ANNOUNCE'],
  ['lo', 'shareinchat', { groupId: 'finalen', type: 'prediction', content: {} }, 'NOT_A_MEMBER'],
])('%s is refused %s %j', async (who, path, body, type) => {
  const before = await everything();
  // `toEqual` on the whole body: a refusal tells its type and nothing more about the group.
  expect((await rest(who, path, body)).body).toEqual({ type });
  expect(await everything()).toEqual(before);
});

// The GraphQL side of the same rule. Lo is refused even on the row `soffan-lo`, both for a lower
// role and for a removal. The row with `role: OWNER, presence: 5` is refused as a whole, so the
// presence doesn't slip through beside the role.
test.each([
  ['signe', '{ GROUPgetGroup(id: "soffan") { name } }'],
  ['lo', invite('koren', 'otto')],
  ['lo', invite('finalen', 'signe')],
  ['lo', invite('soffan', 'tuva')],
  ['lo', invite('soffan', 'signe', 'MEMBER')],
  ['lo', update('soffan-vera', 'muted: true')],
  ['lo', update('soffan-vera', 'role: OWNER, presence: 5')],
  ['otto', update('finalen-lo', 'role: MEMBER')],
  ['otto', update('finalen-lo', 'role: OWNER')],
  ['vera', update('soffan-vera', 'role: OWNER')],
  ['lo', update('soffan-lo', 'role: MEMBER')],
  ['vera', remove('soffan-otto')],
  ['lo', remove('soffan-lo')],
])('%s has no right to %s', async (who, query) => {
  const before = await everything();
  // An array in `toMatchObject` must have the same length, so this also demands that there is
  // exactly one error.
  expect((await app.graphql(who, query)).errors).toMatchObject([{ errorType: 'Unauthorized' }]);
  expect(await everything()).toEqual(before);
});

// Whoever deletes a group sends the members they believe it has, roles included. Lo has just gone
// from PENDING to MEMBER, so the list with the old role deletes nothing and the one with the new
// role does.
test('a group is deleted by a list that is as new as the group', async () => {
  const remaining = async (lo: string) => {
    const members = [...rows('otto', 'vera'), { memberId: 'lo', role: lo }];
    // The answer isn't checked here. Vera's next call shows the outcome: 200 while the group
    // exists, 403 once it is gone.
    await rest('otto', 'deletegroup', { groupId: 'finalen', members });
    return (await rest('vera', 'watchparty/finalen')).status;
  };
  await app.graphql('lo', update('finalen-lo', 'role: MEMBER'));
  expect(await remaining('PENDING')).toBe(200);
  expect(await remaining('MEMBER')).toBe(403);
});

test('the limits hold for making, inviting and accepting', async () => {
  const before = await everything();
  // Vera already has the row `soffan-vera`, so this fails before any limit is lowered.
  expect((await app.graphql('lo', invite('soffan', 'vera'))).errors).toHaveLength(1);
  // Lowering the limits is quicker than filling groups. Lo and three friends would be four in a
  // group for two.
  await app.control('groups', { maxMembers: 2 });
  expect((await rest('lo', 'creategroup', { members: ['vera', 'otto', 'signe'] })).status).toBe(
    400,
  );
  // At three, all three ways in are shut: making another group, inviting one more to "soffan", and
  // accepting the invitation to "finalen".
  await app.control('groups', { maxGroups: 3, maxMembers: 3 });
  expect((await rest('lo', 'creategroup', { name: 'Ny' })).status).toBe(400);
  expect((await app.graphql('lo', invite('soffan', 'signe'))).errors).toHaveLength(1);
  expect((await app.graphql('lo', update('finalen-lo', 'role: MEMBER'))).errors).toHaveLength(1);
  // A lowered limit throws nobody out: the groups that exist stay as they were.
  expect(await everything()).toEqual(before);
});

// Milo's guardian goes from approved to pending, to approved and back to pending. The first
// pending time meets an invitation and the second a full membership, and `isOutside` demands the
// same of both.
test('a child is in a group only while a guardian approves', async () => {
  const guardian = (state: string) => app.control('user', { userId: 'milo', guardian: state });
  // Gives undefined if the call had no errors, so `toBeUndefined` below means that it went
  // through.
  const refusalOf = async (who: string, query: string) =>
    (await app.graphql(who, query)).errors?.[0].errorType;
  const listed = async () =>
    (await app.graphql('milo', '{ m: GROUPgetMember { groups { items { id } } } }')).data.m.groups
      .items;
  const accepting = update('soffan-milo', 'role: MEMBER');
  const asMember = [
    '{ GROUPgetGroup(id: "soffan") { name } }',
    '{ CHATgetGroupMessages(groupId: "soffan") { nextToken } }',
    'mutation { CHATcreateMessage(input: {id: "a", memberId: "milo", groupId: "soffan", content: "Hej"}) { id } }',
  ];
  async function isOutside() {
    // `accepting` comes first here and below. When Milo is approved, the other three succeed only
    // because he has just become a member.
    for (const query of [accepting, ...asMember]) {
      expect(await refusalOf('milo', query)).toBe('Unauthorized');
    }
    expect((await rest('milo', 'watchparty', { groupId: 'soffan', ...times })).status).toBe(403);
    expect((await rest('milo', 'watchparty/')).body).toEqual([]);
    expect(await listed()).toEqual([]);
    // Others can't change his row either while the approval is lacking.
    expect(await refusalOf('lo', update('soffan-milo', 'role: OWNER'))).toBe('Unauthorized');
  }

  // Friendship has to come before the invitation, because Lo can't invite somebody who isn't a
  // friend.
  await app.control('user', { userId: 'milo', friends: ['lo'] });
  await app.graphql('milo', 'mutation { GROUPcreateMember(input: {id: "milo"}) { id } }');
  await guardian('approved');
  expect(await refusalOf('lo', invite('soffan', 'milo'))).toBeUndefined();
  await guardian('pending');
  await isOutside();

  await guardian('approved');
  // The invitation outlived the pending time: it is listed again without a new one.
  expect(await listed()).toEqual([{ id: 'soffan-milo' }]);
  for (const query of [accepting, ...asMember]) {
    expect(await refusalOf('milo', query)).toBeUndefined();
  }

  await guardian('pending');
  await isOutside();
});

test('a joining and a leaving are announced once each', async () => {
  const says = async (type: string) =>
    (await rest('lo', 'announceinchat', { groupId: 'finalen', type })).status;
  await app.graphql('lo', update('finalen-lo', 'role: MEMBER'));
  // The calls in the array are awaited from left to right. The first uses up the joining, so the
  // second has nothing left to announce.
  expect([await says('join'), await says('join')]).toEqual([200, 403]);
  await app.graphql('lo', remove('finalen-lo'));
  // Lo is no longer a member here, yet may still announce the leaving, once.
  expect([await says('leave'), await says('leave')]).toEqual([200, 403]);
});

test('the seed’s friends accept by themselves while the show runs', async () => {
  await app.control('reset');
  const made = await rest('lo', 'creategroup', { name: 'Ny', color: '3', members: ['vera'] });
  // Relies on the new group being the last in the answer's list.
  const { groupId } = made.body.groups.items.at(-1);
  // `numMembers` leaves out those who are only invited, so it is 1 until Vera accepts and 2 after
  // that.
  const count = async () =>
    (await app.graphql('lo', `{ g: GROUPgetGroup(id: "${groupId}") { numMembers } }`)).data.g
      .numMembers;
  // Has no end of its own. If Vera never accepts, the time limit of the test runner fails the
  // test.
  while ((await count()) < 2) await new Promise((resolve) => setTimeout(resolve, 300));
  expect(await count()).toBe(2);
});

test('only members compare, and only with members who share', async () => {
  // Asks for more than it may get: null is nobody, and Signe isn't in the group. Both are left out
  // of the answers without making the call fail.
  const asked = { groupId: 'soffan', userIds: ['lo', null, 'vera', 'otto', 'signe'] };
  const ofHeat = { ...asked, cid: 2 };
  // Both comparisons refuse an outsider (Signe in "soffan") and somebody who is only invited (Lo
  // in "finalen").
  for (const [path, body] of Object.entries({ predtable: asked, groupvotes: ofHeat })) {
    expect((await sealed('signe', path, body)).status).toBe(403);
    expect((await sealed('lo', path, { ...body, groupId: 'finalen' })).status).toBe(403);
  }
  // Lo and Otto both hide their scores and votes. Otto disappears from the answers, but Lo stays,
  // because viewers still see their own.
  const hidden = { voteVisible: '0', predictionVisible: '0' };
  for (const userId of ['lo', 'otto']) await app.control('user', { userId, contest: hidden });
  expect((await sealed('lo', 'predtable', asked)).body.leaderboard).toMatchObject([
    { userId: 'vera', score: 140 },
    { userId: 'lo', score: 103 },
  ]);
  const votes = (await sealed('lo', 'groupvotes', ofHeat)).body;
  expect(Object.keys(votes)).toEqual(['lo', 'vera']);
  // Adds up the numbers that Vera's votes hold for one song: 4 for song 103 and 7 for song 204.
  const total = (song: number) =>
    Object.values<number>(votes.vera[song]).reduce((sum, given) => sum + given);
  expect([103, 204].map(total)).toEqual([4, 7]);
});
