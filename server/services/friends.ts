/*
 * Answers calls about other viewers: short details for a list of ids, statistics for a single one,
 * and a fixed reply to a notification. Viewers without `contest` are left out of the list and
 * refused as a profile. The remaining POST routes throw `notBuilt`.
 */
import { Router } from 'express';
import type { Viewer } from '../contest/viewers';
import { viewerCall } from '../wire/calls';
import { isRecord } from '../wire/json';
import { notBuilt, Refusal } from '../wire/refusal';
import type { World } from '../world';

/** What the contest tells viewers about one another. */
export function friendsService(world: World): Router {
  return Router()
    .post(
      '/get',
      viewerCall(world, (_, { body }) => {
        // A missing or malformed list counts as empty, so the reply is an empty list and not an
        // error.
        const ids = Array.isArray(body.ids) ? body.ids : [];
        const known = ids.map((id) => world.viewers.find(String(id)));
        return known.filter((one) => one?.contest).map((one) => details(one!));
      }),
    )
    .get(
      '/profile/:userId',
      viewerCall(world, (_, { params }) => {
        const viewer = world.viewers.find(String(params.userId));
        if (!viewer?.contest) throw new Refusal(400, 'USER_NOT_FOUND');
        return statistics(viewer);
      }),
    )
    .post(
      '/notify',
      viewerCall(world, () => ({ status: 'success' })),
    )
    .post(['/votes', '/groupvotes', '/predictions', '/predtable'], (request) => {
      // The path starts with a slash, so `/votes` is reported as `friends/votes`.
      throw notBuilt(`friends${request.path}`);
    });
}

/**
 * Only these three values mean off. A flag that was never set is undefined and so gives 1.
 */
const isOn = (flag: unknown) => (['0', 0, false].includes(flag as string) ? 0 : 1);

function details({ userId, contest }: Viewer) {
  const { profileStyle, favoriteSong, jury, collecting, rank } = contest ?? {};
  return {
    userId,
    profileStyle,
    favoriteSong,
    jury,
    collecting,
    rank,
    voteVisible: isOn(contest?.voteVisible),
    predictionVisible: isOn(contest?.predictionVisible),
  };
}

/** The service gives records as JSON text here, and everything else as it is. */
function statistics(viewer: Viewer) {
  const { contest, userId } = viewer;
  // `data` and its `votes` may be missing or of another shape; then the sum below is 0. Votes with
  // a `v` of 5 and 2 give 7.
  const data = isRecord(contest?.data) ? contest.data : {};
  const votes = Array.isArray(data.votes) ? data.votes : [];
  return {
    userId,
    predictions: JSON.stringify({ score: { total: 0, badge: 13, position: 0 } }),
    predictionVisible: isOn(contest?.predictionVisible),
    favoriteThisYear: contest?.favoriteThisYear,
    favoriteSong: contest?.favoriteSong,
    cards: 0,
    voteClicks: votes.reduce((sum, vote) => sum + vote.v, 0),
    trophies: 0,
    groups: 0,
    quiz: JSON.stringify({ played: 0, won: 0 }),
  };
}
