/*
 * Serves the HTTP calls for groups: creating, changing and deleting them, planning watch parties,
 * and writing announcements or shared content in the chat. `routes` turns each handler in `orders`
 * into a POST path and adds three GET paths. A handler checks the caller and the body before it
 * changes a stored group, so a refused call leaves nothing half done. Chat messages follow the
 * change that they tell about.
 */
import { randomUUID } from 'node:crypto';
import { Router } from 'express';
import { clockOf, dayOf } from '../../contest/time';
import { lacksApproval, type Viewer } from '../../contest/viewers';
import { ids } from '../../control/readOrder';
import { openCall, viewerCall } from '../../wire/calls';
import { isRecord, type JsonRecord } from '../../wire/json';
import { invalidRequest, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { announceMove, invite } from './membership';
import { announce, writeMessage } from './messages';
import {
  findGroup,
  groupsIn,
  groupsJoinedBy,
  hasRoomForGroup,
  isMember,
  limitsIn,
  memberRecord,
  newMembership,
  type Group,
  type Membership,
} from './records';
import { joinedGroup, ownedGroup } from './rights';
import { listedMembers, toldMember, toldSettings } from './told';

type Order = (world: World, viewer: Viewer, body: JsonRecord) => unknown;
type Looks = Pick<Group, 'name' | 'mission' | 'icon' | 'color' | 'open'>;

/**
 * The most characters that the service takes. The app's field for the name holds only 24. The one
 * for the mission has no limit, but nobody writes so much.
 */
const LONGEST = { name: 50, mission: 10_000 };
const BLANK: Looks = { name: '', mission: '', icon: null, color: 0, open: true };

/**
 * Takes a number or its text, from 0 to 999999: 14 and '14' both give 14, while -1, 1.5 and null
 * are refused.
 */
function wholeNumber(given: unknown): number {
  if (!/^\d{1,6}$/.test(String(given))) throw invalidRequest();
  return Number(given);
}

/**
 * Reads a group's name, icon and so on from the body of a call. What the body leaves out stays as
 * it was.
 */
function looksIn(body: JsonRecord, before: Looks): Looks {
  // `??` treats null like a field that was left out. So a call can't clear an icon that is set:
  // with 14 stored, `icon: null` keeps 14. A colour of 0 or `open: false` does count as given.
  const given = (name: keyof Looks) => body[name] ?? before[name];
  const [name, mission, icon, open] = [
    given('name'),
    given('mission'),
    given('icon'),
    given('open'),
  ];
  if (typeof name !== 'string' || typeof mission !== 'string' || typeof open !== 'boolean') {
    throw invalidRequest();
  }
  if (name.length > LONGEST.name || mission.length > LONGEST.mission) throw invalidRequest();
  const color = wholeNumber(given('color'));
  return { name, mission, open, color, icon: icon === null ? null : wholeNumber(icon) };
}

const creategroup: Order = (world, viewer, body) => {
  if (lacksApproval(viewer)) throw new Refusal(403, 'GUARDIAN_NEEDED');
  if (!hasRoomForGroup(world, viewer)) throw new Refusal(400, 'TOO_MANY_GROUPS');
  if (!ids.is(body.members ?? [])) throw invalidRequest();
  // A friend named twice would otherwise get two rows in the group, and `rowOf` finds only the
  // first.
  const invited = [...new Set((body.members ?? []) as string[])];
  if (invited.length > limitsIn(world).maxMembers) throw new Refusal(400, 'TOO_MANY_MEMBERS');
  if (!invited.every((id) => world.viewers.areFriends(viewer, id))) {
    throw new Refusal(403, 'NOT_A_FRIEND');
  }
  // `looksIn` may still throw here. The group is stored only after that, so a bad name or colour
  // leaves no group behind.
  const group: Group = {
    ...looksIn(body, BLANK),
    id: randomUUID(),
    createdAt: new Date().toISOString(),
    members: [newMembership(viewer.userId, 'OWNER')],
    parties: [],
    unannounced: new Map(),
  };
  groupsIn(world).push(group);
  for (const userId of invited) invite(world, group, userId);
  memberRecord(viewer).isKnown = true;
  return toldMember(world, viewer);
};

const updategroup: Order = (world, viewer, body) => {
  const group = ownedGroup(world, viewer, body.id);
  // `Object.assign` changes the stored group itself, so the old name and icon must be read first.
  // Otherwise both comparisons below would find no change.
  const { name, icon } = group;
  Object.assign(group, looksIn(body, group));
  if (group.name !== name) announce(world, group, viewer.userId, 'NAME_CHANGE', group.name);
  if (group.icon !== icon) announce(world, group, viewer.userId, 'ICON_CHANGE', `${group.icon}`);
};

/**
 * Deletes a group. Its owner must know who would lose the chat. So the call must name everybody in
 * `listedMembers`, the list that the app gets.
 */
const deletegroup: Order = (world, viewer, body) => {
  const group = ownedGroup(world, viewer, body.groupId);
  const named = Array.isArray(body.members) ? body.members.filter(isRecord) : [];
  // An owner who names a member as only invited (PENDING) doesn't know yet that this member has
  // joined.
  const isNamed = (row: Membership) =>
    named.some(
      ({ memberId, role }) => memberId === row.userId && (role !== 'PENDING' || !isMember(row)),
    );
  if (!listedMembers(world, group).every(isNamed)) throw new Refusal(409, 'MEMBERS_HAVE_CHANGED');
  const all = groupsIn(world);
  // Cuts the group out of the stored list itself. An invitation still waiting in `invite` then
  // finds the group gone and does nothing.
  all.splice(all.indexOf(group), 1);
};

const watchparty: Order = (world, viewer, body) => {
  const group = joinedGroup(world, viewer, body.groupId);
  const [start, end] = [new Date(String(body.startTime)), new Date(String(body.endTime))];
  // An unreadable date makes the comparison false, so the negated test refuses it too. With `start
  // > end` it would slip through, and `toISOString` would throw. Equal times pass.
  if (!(start <= end)) throw new Refusal(400, 'INVALID_TIME');
  const party = {
    wpId: randomUUID(),
    groupId: group.id,
    userId: viewer.userId,
    startTime: start.toISOString(),
    endTime: end.toISOString(),
  };
  group.parties.push(party);
  const when = JSON.stringify({ date: dayOf(start), time: clockOf(start), ending: clockOf(end) });
  announce(world, group, viewer.userId, 'PARTY', when);
  return party;
};

const watchparty_delete: Order = (world, viewer, body) => {
  const group = joinedGroup(world, viewer, body.groupId);
  const party = group.parties.find(({ wpId }) => wpId === body.wpId);
  // An unknown `wpId` leaves `party` undefined and gets the same refusal as somebody else's party.
  // Owning the group gives no extra right here.
  if (party?.userId !== viewer.userId) throw new Refusal(403, 'NOT_THE_CREATOR');
  group.parties = group.parties.filter((one) => one !== party);
};

const announceinchat: Order = (world, viewer, body) => {
  // `joinedGroup` won't do here, because somebody who has just left is no longer a member. The
  // note in `unannounced` gives the right instead.
  const group = lacksApproval(viewer) ? undefined : findGroup(world, body.groupId);
  // Without a note, `get` gives undefined, and so does a body without a type. `!body.type` keeps
  // the two from matching.
  if (!group || !body.type || group.unannounced.get(viewer.userId) !== body.type) {
    throw new Refusal(403, 'NOTHING_TO_ANNOUNCE');
  }
  announceMove(world, group, viewer);
};

const SHARES = new Map<unknown, string>([
  ['prediction', 'SHARE_PREDICTION'],
  ['predictionResults', 'SHARE_PREDICTION_RESULTS'],
]);

const shareinchat: Order = (world, viewer, { groupId, type, content }) => {
  const group = joinedGroup(world, viewer, groupId);
  const messageType = SHARES.get(type);
  if (!messageType || !isRecord(content)) throw invalidRequest();
  const written = { memberId: viewer.userId, messageType, content: JSON.stringify(content) };
  writeMessage(world, group, written);
};

/**
 * The keys are also the paths, so renaming one changes the URL that the app must call.
 */
const orders = {
  creategroup,
  updategroup,
  deletegroup,
  watchparty,
  watchparty_delete,
  announceinchat,
  shareinchat,
};

export function routes(world: World): Router {
  const router = Router();
  for (const [path, order] of Object.entries(orders)) {
    router.post(
      `/${path}`,
      viewerCall(world, (viewer, { body }) => order(world, viewer, body)),
    );
  }
  return router
    .get(
      '/groupsettings',
      openCall(() => toldSettings(world)),
    )
    .get(
      '/watchparty/:groupId',
      viewerCall(world, (viewer, { params }) => joinedGroup(world, viewer, params.groupId).parties),
    )
    .get(
      '/watchparty',
      viewerCall(world, (viewer) => {
        const all = groupsJoinedBy(world, viewer).flatMap((one) => one.parties);
        // `sparse` imitates a service that sends only the parties that are on now.
        const now = new Date().toISOString();
        // The start counts and the end doesn't: a party from 19:00 to 21:00 is listed at 19:00 but
        // not at 21:00.
        return world.sparse ? all.filter((one) => one.startTime <= now && now < one.endTime) : all;
      }),
    );
}
