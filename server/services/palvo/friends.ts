import { Router } from 'express';
import { ids, wrongCall } from '../../control/readOrder';
import type { ViewerField } from '../../service';
import { profileOf } from './profile';
import type { Viewer } from '../../contest/viewers';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { agreedCall } from '../tavo/agreedCall';

/** Whoever is a friend, or may become one. */
export const friendsOf = (world: World, viewer: Viewer, origin: string) =>
  [...viewer.friends].flatMap(([userId, state]) => {
    const friend = world.viewers.find(userId);
    return friend ? [{ ...profileOf(friend, origin), state }] : [];
  });

/** Friends, requests between them, and the search for more. */
export function palvoFriends(world: World): Router {
  const other = (viewer: Viewer, userId: unknown) => {
    const found = world.viewers.find(String(userId));
    if (!found || found === viewer) throw new Refusal(400, 'USER_NOT_FOUND');
    return found.userId;
  };

  return Router()
    .get(
      '/users/me/friends',
      agreedCall(world, (viewer, { origin }) => ({ friends: friendsOf(world, viewer, origin) })),
    )
    .get(
      '/users/:userId/friends',
      agreedCall(world, (_, { params, origin }) => {
        const viewer = world.viewers.find(String(params.userId));
        const friends = viewer ? friendsOf(world, viewer, origin) : [];
        return { friends: friends.filter((friend) => friend.state === 'FRIENDS') };
      }),
    )
    .post(
      '/users/me/friends/:userId/request',
      agreedCall(world, (viewer, { params }) => {
        const userId = other(viewer, params.userId);
        const known = viewer.friends.get(userId);
        if (!known) world.viewers.relate(viewer.userId, userId, 'REQUEST_SENT');
        // Two people who ask each other are friends.
        if (known === 'REQUEST_RECEIVED') world.viewers.relate(viewer.userId, userId, 'FRIENDS');
      }),
    )
    .post(
      '/users/me/friends/:userId/accept',
      agreedCall(world, (viewer, { params }) => {
        const userId = other(viewer, params.userId);
        if (viewer.friends.get(userId) !== 'REQUEST_RECEIVED') {
          throw new Refusal(400, 'INVALID_REQUEST');
        }
        world.viewers.relate(viewer.userId, userId, 'FRIENDS');
      }),
    )
    .delete(
      '/users/me/friends/:userId',
      agreedCall(world, (viewer, { params }) => {
        world.viewers.relate(viewer.userId, other(viewer, params.userId));
      }),
    )
    .get(
      '/users/search',
      agreedCall(world, (_, { query, origin }) => {
        const wanted = (query.q ?? '').trim().toLowerCase();
        const matches = ({ username, firstName, lastName }: Viewer) =>
          username !== null &&
          `${username}\n${firstName} ${lastName}`.toLowerCase().includes(wanted);
        const found = wanted ? world.viewers.all().filter(matches) : [];
        return { results: found.map((viewer) => profileOf(viewer, origin)) };
      }),
    )
    .get(
      '/users/profile/search',
      agreedCall(world, (_, { query, origin }) => {
        const asked = (query.tavoUserIds ?? '').split(',');
        const found = asked.flatMap((id) => world.viewers.find(id) ?? []);
        return { users: found.map((viewer) => profileOf(viewer, origin)) };
      }),
    );
}

/** A director names all friends of a viewer. */
export const friendsField: ViewerField = {
  rule: ids,
  check(world, friends: string[]) {
    const strangers = friends.filter((id) => !world.viewers.find(id));
    if (strangers.length) throw wrongCall(`"friends" names nobody: ${strangers.join(', ')}.`);
  },
  set(world, viewer, friends: string[]) {
    for (const id of [...viewer.friends.keys()]) world.viewers.relate(viewer.userId, id);
    for (const id of friends) world.viewers.relate(viewer.userId, id, 'FRIENDS');
  },
};
