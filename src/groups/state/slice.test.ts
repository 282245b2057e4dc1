/*
 * Replays short sequences of actions through the group reducer and looks at the state they leave.
 * The actions are plain objects, so each test sets the payload itself, including the `now` of the
 * party events. Most tests load memberships first, because the reducer ignores changes to groups
 * that it doesn't hold.
 */
import { unchecked } from '@/core/values/unchecked';
import { joinedGroups } from './joinedGroups';
import type { Member, Membership } from './membership';
import { groupReducer } from './slice';

const membership = (groupId: string, more: Partial<Membership> = {}): Membership => ({
  id: `${groupId}-lo`,
  groupId,
  role: 'MEMBER',
  ...more,
});
/**
 * The reducer's own initial state comes first, so each call starts afresh and nothing carries over
 * between tests.
 */
const after = (...actions: { type: string; data: unknown }[]) =>
  actions.reduce(groupReducer, groupReducer(undefined, { type: '' }));
const groups = (items: Membership[], settings?: string) => ({
  type: 'onGetGroups',
  data: { groups: { items }, settings } satisfies Member,
});
const unread = (...data: { groupId: string; count: number }[]) => ({
  type: 'onUnreadMessages',
  data,
});

test('counts belong to known groups, and a muted one stays silent', () => {
  expect(after(unread({ groupId: 'a', count: 3 })).groups).toBeNull();
  const state = after(
    groups([membership('a'), membership('b', { muted: true }), membership('c')]),
    unread({ groupId: 'b', count: 3 }, { groupId: 'c', count: 150 }),
    groups([membership('c'), membership('a'), membership('d', { role: 'PENDING' })]),
  );
  // The second list has no counts. `c` keeps its 150 because `renewed` starts from the stored
  // entry, `a` was set to 0 when the counts came, and `d` is new, so it has none yet.
  expect(state.groups?.map(({ unreadMessages }) => unreadMessages)).toEqual([150, 0, undefined]);
  const joinedWhile = (...underWay: string[]) =>
    joinedGroups(unchecked({ group: state, life: { underWay } })).map(({ groupId }) => groupId);
  expect(joinedWhile()).toEqual(['c', 'a']);
  expect(joinedWhile('leaving c')).toEqual(['a']);
});

test('settings of the service replace all of those before', () => {
  const { settings } = after(groups([], '{"maxGroups":"12","icons":"[1,2]","x":"abc"}'));
  // Each value is parsed as JSON on its own. `abc` is no JSON, so `readSetting` falls back to
  // `integer`, which gives NaN.
  expect(settings).toEqual({ maxGroups: 12, icons: [1, 2], x: NaN });
});

test.each(['null', '12', '{"maxGroups":'])(
  'settings like %s change none, and hide no group',
  (odd) => {
    const told = groups([], '{"maxGroups":"12"}');
    const state = after(told, groups([membership('a')], odd));
    expect(state).toMatchObject({ settings: { maxGroups: 12 }, groups: [{ groupId: 'a' }] });
  },
);

const rows = [
  { id: 'a-lo', memberId: 'lo', role: 'OWNER' as const },
  { id: 'a-vera', memberId: 'vera', role: 'MEMBER' as const },
];
const owned = groups([membership('a', { role: 'OWNER', muted: true, members: rows })]);

test('a reply changes the membership that it describes, and no other', () => {
  // The id is that of Vera's row, not of the viewer's membership `a-lo`, so `afterChange` returns
  // only `members`.
  const data = { id: 'a-vera', groupId: 'a', role: 'OWNER', muted: false };
  expect(after(owned, { type: 'changeGroupMember', data }).groups).toMatchObject([
    { role: 'OWNER', muted: true, members: [{ role: 'OWNER' }, { role: 'OWNER' }] },
  ]);
});

test('who is removed loses their row; who leaves loses the group', () => {
  const without = (memberId: string) =>
    after(owned, { type: 'removeMember', data: { id: `a-${memberId}`, groupId: 'a', memberId } });
  // `a-vera` matches no membership, so only her row is filtered out. `a-lo` is the id of the
  // membership itself, so the whole group goes.
  expect(without('vera').groups?.[0].members).toEqual([rows[0]]);
  expect(without('lo').groups).toEqual([]);
});

test('parties are kept in order until they end or are cancelled', () => {
  const party = (wpId: string, groupId: string, hour: number) => {
    const [start, end] = [hour, hour + 1].map((at) => new Date(at * 3_600_000).toISOString());
    return { wpId, groupId, start, end };
  };
  // Half past five, counted from the epoch: `over` ended at 2, while `running` lasts until 6.
  const now = 5.5 * 3_600_000;
  const ofGroup = (groupId: string, ...parties: object[]) => ({
    type: 'onGetWatchParties',
    data: { groupId, parties, now },
  });
  const current = (parties?: object[]) => ({
    type: 'onGetCurrentWatchParties',
    data: { parties, now },
  });
  const known = [
    party('late', 'a', 9),
    party('over', 'a', 1),
    party('running', 'a', 5),
    party('other', 'b', 7),
  ];
  const idsAfter = (last: ReturnType<typeof current> | ReturnType<typeof ofGroup>) =>
    after(groups([membership('a'), membership('b')]), current(known), last).groups?.map(
      ({ watchParties }) => watchParties?.map(({ wpId }) => wpId),
    );
  const soon = party('soon', 'a', 6);
  // Without a list, as after a failed request, only parties that have ended are dropped.
  expect(idsAfter(current())).toEqual([['running', 'late'], ['other']]);
  // A list that did arrive also removes stored parties that began over a minute ago, here
  // `running`. `late` is still to come, so it stays though the list lacks it.
  expect(idsAfter(current([soon]))).toEqual([['soon', 'late'], ['other']]);
  // The answer for one group replaces all of that group's parties, even `late`, and leaves the
  // other group alone.
  expect(idsAfter(ofGroup('a', soon))).toEqual([['soon'], ['other']]);
});

test.each(['persist/AFTER_RESTORE', 'resetAll'])('no creation is under way after %s', (type) => {
  const saving = { type: 'onSetSavingGroup', data: true };
  expect(after(saving, { type, data: undefined }).savingGroup).toBe(false);
});
