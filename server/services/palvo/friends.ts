import { Router } from 'express';
import { ids, wrongCall } from '../../control/readOrder';
import type { ViewerField } from '../../service';
import { profileOf } from './profile';
import { fanNumber } from '../../contest/crowd';
import { lacksApproval, mayMeet, type Viewer } from '../../contest/viewers';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { termsAcceptedCall } from '../tavo/termsAcceptedCall';

/** A viewer's friends, and those with an unanswered friend request from or to the viewer. */
const friendsOf = (world: World, viewer: Viewer, origin: string) =>
  [...viewer.friends].flatMap(([userId, state]) => {
    const friend = world.viewers.find(userId);
    return friend && mayMeet(viewer, friend) ? [{ ...profileOf(friend, origin), state }] : [];
  });

const MOST_RESULTS = 20;

/**
 * Sends a friend request. Every second one of the invented viewers ("fan1", "fan3" and so on)
 * accepts at once, and the one after them ("fan2") then asks you. So you get answers even if you
 * try the app alone.
 */
function ask(world: World, viewer: Viewer, userId: string) {
  const fan = fanNumber(userId) ?? 0;
  world.viewers.relate(viewer.userId, userId, fan % 2 ? 'FRIENDS' : 'REQUEST_SENT');
  const next = `fan${fan + 1}`;
  if (fan % 2 && next !== viewer.userId && !viewer.friends.has(next)) {
    world.viewers.relate(viewer.userId, next, 'REQUEST_RECEIVED');
  }
}

/** The calls for friends, for friend requests, and to search for other viewers. */
export function palvoFriends(world: World): Router {
  const other = (viewer: Viewer, userId: unknown) => {
    const found = world.viewers.find(String(userId));
    if (!found || found === viewer) throw new Refusal(400, 'USER_NOT_FOUND');
    return found.userId;
  };
  /**
   * Returns the id of the other user. Refuses the call if one of the two is a child without a
   * guardian's approval. The child is told that a guardian is needed, anybody else that there is no
   * such user.
   */
  const metBy = (viewer: Viewer, userId: unknown) => {
    if (lacksApproval(viewer)) throw new Refusal(403, 'GUARDIAN_NEEDED');
    const found = world.viewers.find(other(viewer, userId))!;
    if (!mayMeet(viewer, found)) throw new Refusal(400, 'USER_NOT_FOUND');
    return found.userId;
  };

  return Router()
    .get(
      '/users/me/friends',
      termsAcceptedCall(world, (viewer, { origin }) => ({
        friends: friendsOf(world, viewer, origin),
      })),
    )
    .get(
      '/users/:userId/friends',
      termsAcceptedCall(world, (asker, { params, origin }) => {
        const viewer = world.viewers.find(String(params.userId));
        const friends = viewer && mayMeet(asker, viewer) ? friendsOf(world, viewer, origin) : [];
        return { friends: friends.filter((friend) => friend.state === 'FRIENDS') };
      }),
    )
    .post(
      '/users/me/friends/:userId/request',
      termsAcceptedCall(world, (viewer, { params }) => {
        const userId = metBy(viewer, params.userId);
        const known = viewer.friends.get(userId);
        if (!known) ask(world, viewer, userId);
        // Two people who ask each other are friends.
        if (known === 'REQUEST_RECEIVED') world.viewers.relate(viewer.userId, userId, 'FRIENDS');
      }),
    )
    .post(
      '/users/me/friends/:userId/accept',
      termsAcceptedCall(world, (viewer, { params }) => {
        const userId = metBy(viewer, params.userId);
        if (viewer.friends.get(userId) !== 'REQUEST_RECEIVED') {
          throw new Refusal(400, 'INVALID_REQUEST');
        }
        world.viewers.relate(viewer.userId, userId, 'FRIENDS');
      }),
    )
    .delete(
      '/users/me/friends/:userId',
      termsAcceptedCall(world, (viewer, { params }) => {
        world.viewers.relate(viewer.userId, other(viewer, params.userId));
      }),
    )
    .get(
      '/users/search',
      termsAcceptedCall(world, (asker, { query, origin }) => {
        const wanted = (query.q ?? '').trim().toLowerCase();
        const matches = (one: Viewer) =>
          one.username !== null &&
          `${one.username}\n${one.firstName} ${one.lastName}`.toLowerCase().includes(wanted) &&
          mayMeet(asker, one);
        const found = wanted ? world.viewers.all().filter(matches).slice(0, MOST_RESULTS) : [];
        return { results: found.map((viewer) => profileOf(viewer, origin)) };
      }),
    )
    .get(
      '/users/profile/search',
      termsAcceptedCall(world, (asker, { query, origin }) => {
        const asked = (query.tavoUserIds ?? '').split(',');
        const found = asked.flatMap((id) => world.viewers.find(id) ?? []);
        const met = found.filter((one) => mayMeet(asker, one));
        return { users: met.map((viewer) => profileOf(viewer, origin)) };
      }),
    );
}

function checkKnown(world: World, field: string, userIds: string[]) {
  const strangers = userIds.filter((id) => !world.viewers.find(id));
  if (strangers.length) throw wrongCall(`"${field}" names nobody: ${strangers.join(', ')}.`);
}

/** Lets a director set all friends of a viewer. */
export const friendsField: ViewerField = {
  rule: ids,
  check: (world, friends: string[]) => checkKnown(world, 'friends', friends),
  set(world, viewer, friends: string[]) {
    for (const id of [...viewer.friends.keys()]) world.viewers.relate(viewer.userId, id);
    for (const id of friends) world.viewers.relate(viewer.userId, id, 'FRIENDS');
  },
};

/** Lets a director set who has asked to be a viewer's friend. */
export const requestsField: ViewerField = {
  rule: ids,
  check: (world, askers: string[]) => checkKnown(world, 'requests', askers),
  set(world, viewer, askers: string[]) {
    for (const [id, state] of [...viewer.friends]) {
      if (state === 'REQUEST_RECEIVED') world.viewers.relate(viewer.userId, id);
    }
    for (const id of askers) world.viewers.relate(viewer.userId, id, 'REQUEST_RECEIVED');
  },
};
