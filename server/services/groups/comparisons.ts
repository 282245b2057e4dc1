import { Router } from 'express';
import { MOST_HEARTS } from '../../../src/core/contest/rules';
import { songIdsOf } from '../../contest/seasonSongs';
import type { Viewer } from '../../contest/viewers';
import { showsVotes, votesOf } from '../../contest/votes';
import { viewerCall } from '../../wire/calls';
import type { JsonRecord } from '../../wire/json';
import type { World } from '../../world';
import { showsPredictions } from '../prediction/records';
import { rankingsOf } from '../prediction/standings';
import { isMember } from './records';
import { joinedGroup } from './rights';
import { earlierHearts } from './seed';

/** More than any season has. Without a limit, a call with a huge number would stop the backend. */
const MOST_COMPETITIONS = 50;

/**
 * Finds the members whom the call names, in the order of the group. Anybody but the caller must
 * share their votes or predictions (`shares`), or they are left out.
 */
function sharing(world: World, caller: Viewer, body: JsonRecord, shares: (one: Viewer) => boolean) {
  const asked = Array.isArray(body.userIds) ? body.userIds : [];
  return joinedGroup(world, caller, body.groupId)
    .members.filter((row) => isMember(row) && asked.includes(row.userId))
    .flatMap(({ userId }) => world.viewers.find(userId) ?? [])
    .filter((one) => one === caller || shares(one));
}

/** Hearts by song and round. */
function heartsOf(viewer: Viewer, songs: unknown[]) {
  const seeded = Object.entries(earlierHearts[viewer.userId] ?? {}).flatMap(([song, all]) => [
    { e: Number(song), v: Math.min(all, MOST_HEARTS), r: 1 },
    ...(all > MOST_HEARTS ? [{ e: Number(song), v: all - MOST_HEARTS, r: 2 }] : []),
  ]);
  const hearts: Record<string, Record<string, number>> = {};
  for (const { e, v, r } of [...seeded, ...votesOf(viewer)]) {
    if (songs.includes(e)) hearts[e] = { ...hearts[e], [r ?? 1]: v };
  }
  return hearts;
}

/** What the members of a group may see of each other, friends or not. */
export function comparisons(world: World): Router {
  return Router()
    .post(
      '/predtable',
      viewerCall(world, (viewer, { body }) =>
        rankingsOf(world, sharing(world, viewer, body, showsPredictions)),
      ),
    )
    .post(
      '/groupvotes',
      viewerCall(world, (viewer, { body }) => {
        const members = sharing(world, viewer, body, showsVotes);
        const length = Math.min(Number(body.cid) || 0, MOST_COMPETITIONS);
        const songs = Array.from({ length }, (_, index) => songIdsOf(world, index + 1)).flat();
        return Object.fromEntries(members.map((one) => [one.userId, heartsOf(one, songs)]));
      }),
    );
}
