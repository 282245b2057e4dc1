/*
 * Brings people into groups: an invitation adds a pending row, accepting it makes a membership,
 * and the chat hears about it afterwards. `accept` only leaves a note in `unannounced`, which
 * `announceMove` reads and removes, so they must run in that order.
 */
import { fanNumber } from '../../contest/crowd';
import { keepsStill } from '../../contest/keepsStill';
import type { Viewer } from '../../contest/viewers';
import type { World } from '../../world';
import { announce } from './messages';
import {
  groupsIn,
  hasRoomForGroup,
  newMembership,
  ownRow,
  type Group,
  type Membership,
} from './records';

const QUICK_TO_ACCEPT = ['vera', 'otto', 'signe'];
const THINKING = 3000;

export function accept(group: Group, row: Membership) {
  row.role = 'MEMBER';
  group.unannounced.set(row.userId, 'join');
}

/** The name is read from the viewer's account, because the name that an app sends may be false. */
export function announceMove(world: World, group: Group, { userId, username }: Viewer) {
  const name = `[b]${username ?? ''}[/b]`;
  // Anything but 'join' counts as leaving, even a missing note, so callers must make sure that
  // there is one.
  if (group.unannounced.get(userId) === 'join') {
    announce(world, group, userId, 'JOINED_GROUP', `${name} gick med i gruppen.`);
  } else announce(world, group, userId, 'LEFT_GROUP', `${name} lämnade gruppen.`);
  group.unannounced.delete(userId);
}

/** Some made-up viewers accept the invitation after a moment, unless `keepsStill` is true. */
export function invite(world: World, group: Group, userId: string): Membership {
  const row = newMembership(userId, 'PENDING');
  group.members.push(row);
  if (!QUICK_TO_ACCEPT.includes(userId) && !fanNumber(userId)) return row;
  world.later(THINKING, () => {
    const viewer = world.viewers.find(userId);
    if (!viewer) return;
    // During the wait the group may be deleted, or the invitation withdrawn and sent again. A new
    // invitation is another object, so `=== row` keeps an old timer from accepting it too early.
    const isWaiting =
      groupsIn(world).includes(group) && ownRow(group, viewer) === row && row.role === 'PENDING';
    if (!isWaiting || keepsStill(world, userId) || !hasRoomForGroup(world, viewer)) return;
    accept(group, row);
    announceMove(world, group, viewer);
  });
  return row;
}
