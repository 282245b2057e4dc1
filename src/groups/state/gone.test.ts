/*
 * Checks that the viewer's groups, members and parties on the device follow the service after it
 * has refused a change or sent a list with an unreadable row. `behind` fills the one global store
 * and sets up the fake answers, so it has to run before the change is dispatched. `shown` then
 * boils the store down to a line of text per group, and the function that `behind` returns gives
 * the chat announcements sent so far.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { read } from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { getMember, joinGroup, removeInvitation, removeMember } from './groupActions';
import { onGetGroup, onGetGroups, onGetWatchParties } from './groupEvents';
import { groupDetails, type Membership } from './membership';
import { removeWatchParty } from './parties/partyActions';

const { dispatch, getState } = globalStore;

/**
 * For group "a" the id is "a-lo", the same as that of `row('lo')`. By this match `removeMember`
 * knows that the viewer's own row is meant.
 */
const own = (groupId: string, role: Membership['role']): Membership => ({
  id: `${groupId}-lo`,
  groupId,
  memberId: 'lo',
  role,
  group: { id: groupId, name: groupId },
});
const row = (memberId: string) => ({ id: `a-${memberId}`, memberId, role: 'MEMBER' as const });
const party = { wpId: 'p', groupId: 'a', userId: 'lo', date: '', time: '', ending: '' };
const [start, end] = [1, 2].map((hours) => new Date(Date.now() + hours * 3_600_000).toISOString());

/**
 * Gives, for example, "a MEMBER lo vera p": group, role, members, then parties.
 */
const shown = () =>
  getState().group.groups?.map(({ groupId, role, members = [], watchParties = [] }) =>
    [groupId, role, ...members.map((one) => one.memberId), ...watchParties.map((one) => one.wpId)]
      .join(' ')
      .trim(),
  );

/**
 * The device shows two groups, "a" and "b". The service has only `groups`, with the members `rows`
 * in "a", and refuses every change.
 */
function behind(groups: Membership[], rows = ['lo', 'vera']) {
  const sent = startFakeServices(({ method, url, body }) => {
    const { query = '' } = (body ?? {}) as { query?: string };
    if (query.includes('GetMember'))
      return { body: { data: { GROUPgetMember: { groups: { items: groups } } } } };
    if (query.includes('GetGroup'))
      return { body: { data: { GROUPgetGroup: { id: 'a', members: { items: rows.map(row) } } } } };
    // Whatever isn't one of the two reads above is refused, so the change gets no reply and has to
    // read the groups again.
    if (query) return { body: { errors: [{ errorType: 'ConditionalCheckFailedException' }] } };
    if (url.includes('announceinchat')) return { body: {} };
    return method === 'GET' ? { body: [] } : { status: 404, body: { type: 'NOT_FOUND' } };
  });
  signIn('lo', { friends: { vera: { userId: 'vera' } } });
  dispatch(onGetGroups({ groups: { items: [own('a', 'MEMBER'), own('b', 'PENDING')] } }));
  const members = { items: ['lo', 'vera'].map(row) };
  // The list of groups must be in the store before this, because members are kept only for groups
  // in that list.
  dispatch(onGetGroup(read(groupDetails, { id: 'a', members })));
  dispatch(onGetWatchParties([{ ...party, start, end }], party.groupId));
  // Filters when called, so it also finds what was sent after `behind` returned.
  return () => sent.filter(({ url }) => url.includes('announce')).map(({ body }) => body);
}

const [mine, invited] = [own('a', 'MEMBER'), own('b', 'PENDING')];

// Each row holds the service's groups, its members of "a", the change, what is shown afterwards
// and the announcements expected. In the "leave" case the service no longer lists "a", so
// `removeMember` counts the refused call as done and still tells the chat.
test.each<[string, Membership[], string[], () => Thunk<Promise<unknown>>, string[], string[]]>([
  [
    'an invitation that was withdrawn',
    [mine],
    ['lo', 'vera'],
    () => joinGroup(invited),
    ['a MEMBER lo vera p'],
    [],
  ],
  [
    'one that was declined elsewhere',
    [mine],
    ['lo', 'vera'],
    () => removeInvitation(invited),
    ['a MEMBER lo vera p'],
    [],
  ],
  [
    'a member who has left',
    [mine, invited],
    ['lo'],
    () => removeMember(row('vera')),
    ['a MEMBER lo p', 'b PENDING'],
    [],
  ],
  [
    'a party that is over',
    [mine, invited],
    ['lo', 'vera'],
    () => removeWatchParty('p', 'a'),
    ['a MEMBER lo vera', 'b PENDING'],
    [],
  ],
  [
    'the viewer, whose first call was heard',
    [invited],
    [],
    () => removeMember(mine),
    ['b PENDING'],
    ['leave'],
  ],
  [
    'nobody, if the member is still there',
    [mine, invited],
    ['lo', 'vera'],
    () => removeMember(row('vera')),
    ['a MEMBER lo vera p', 'b PENDING'],
    [],
  ],
])('after a refusal goes %s', async (_, groups, rows, change, left, told) => {
  const announced = behind(groups, rows);
  expect(shown()).toEqual(['a MEMBER lo vera p', 'b PENDING']);
  await dispatch(change());
  expect(shown()).toEqual(left);
  // An empty `told` demands that nothing was announced.
  expect(announced()).toEqual(told.map((type) => expect.objectContaining({ type, groupId: 'a' })));
});

test.each([
  ['stays if it answers itself', { data: { GROUPgetGroup: { id: 'a', members: { items: [] } } } }],
  ['is gone if it refuses the viewer', { errors: [{ errorType: 'Unauthorized' }] }],
])('a group whose row in the list can’t be read %s', async (outcome, group) => {
  behind([mine, invited]);
  // The `null` stands where "a" would be, so `withUnreadable` asks for that group by itself.
  const list = { data: { GROUPgetMember: { groups: { items: [null, invited] } } }, errors: [{}] };
  const answer = ({ body }: { body?: unknown }) =>
    JSON.stringify(JSON.stringify(body).includes('GetMember') ? list : group);
  global.fetch = jest.fn(async (_, options) => new Response(answer({ body: options?.body })));
  await dispatch(getMember());
  // A group that is kept comes after the readable rows, hence "b" first. Its members stay,
  // although the answer for "a" lists none.
  expect(shown()).toEqual([
    'b PENDING',
    ...(outcome.includes('stays') ? ['a MEMBER lo vera p'] : []),
  ]);
});
