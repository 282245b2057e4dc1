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
  expect(state.groups?.map(({ unreadMessages }) => unreadMessages)).toEqual([150, 0, undefined]);
  expect(joinedGroups(unchecked({ group: state })).map(({ groupId }) => groupId)).toEqual([
    'c',
    'a',
  ]);
});

test('settings of the service replace all of those before', () => {
  const { settings } = after(groups([], '{"maxGroups":"12","icons":"[1,2]","x":"abc"}'));
  expect(settings).toEqual({ maxGroups: 12, icons: [1, 2], x: NaN });
});
