/*
 * Answers what one viewer may learn about others, with each route judging by who asks. Details and
 * profiles need a viewer with `contest` whom the asker may meet, while votes need a friend who
 * shows them. A profile is merged from this service's statistics and those of the others, which is
 * why `routes` takes the list of services.
 */
import { Router } from 'express';
import { checkDevice } from '../../contest/ownDevice';
import { isOn, mayMeet, type Viewer } from '../../contest/viewers';
import { showsVotes, votesOf } from '../../contest/votes';
import type { Service } from '../../service';
import { viewerCall } from '../../wire/calls';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { calls } from './contract';

/** What viewers may see of one another, such as votes, ranks and favourite songs. */
export const friends: Service = { calls, routes: { friends: routes } };

function routes(world: World, services: Service[]): Router {
  return Router()
    .post(
      '/get',
      viewerCall(world, (asker, { body }) => {
        checkDevice(asker, body);
        const ids = Array.isArray(body.ids) ? body.ids : [];
        // An unknown id becomes an empty list, which `flatMap` drops, so it leaves no gap in the
        // reply.
        const known = ids.flatMap((id) => world.viewers.find(String(id)) ?? []);
        return known.filter((one) => one.contest && mayMeet(asker, one)).map(details);
      }),
    )
    .get(
      '/profile/:userId',
      viewerCall(world, (asker, { params }) => {
        const viewer = world.viewers.find(String(params.userId));
        // An unknown viewer and one the asker may not meet get the same refusal, so the reply
        // doesn't tell which it was.
        if (!viewer?.contest || !mayMeet(asker, viewer)) throw new Refusal(400, 'USER_NOT_FOUND');
        const shares = services.map((service) => service.statistics?.(world, viewer, asker));
        // Shares are merged in the order of `services`, and a later one wins over an equal key. A
        // service without `statistics` gives undefined, which `Object.assign` skips.
        return Object.assign(statistics(viewer), ...shares);
      }),
    )
    .post(
      '/notify',
      viewerCall(world, () => undefined),
    )
    .post(
      '/votes',
      viewerCall(world, (viewer, { body }) => {
        // If a new song has just begun, this gives it the hearts of the made-up viewers.
        world.show.state();
        const ids = Array.isArray(body.userIds) ? body.userIds : [];
        const votes = ids
          .flatMap((id) => world.viewers.find(id) ?? [])
          .filter((one) => world.viewers.areFriends(viewer, one.userId) && showsVotes(one))
          .map((one) => [one.userId, votesOf(one).filter((vote) => vote.e === body.entry)]);
        // The reply maps user ids to lists of votes. Friends without a vote for the asked entry
        // are left out instead of getting an empty list.
        return Object.fromEntries(votes.filter(([, list]) => list!.length));
      }),
    );
}

function details({ userId, contest }: Viewer) {
  const { profileStyle, favoriteSong, jury, collecting, rank } = contest ?? {};
  return {
    userId,
    profileStyle,
    favoriteSong,
    jury,
    collecting,
    rank,
    voteVisible: Number(isOn(contest?.voteVisible)),
    predictionVisible: Number(isOn(contest?.predictionVisible)),
  };
}

/**
 * The viewer's statistics, as far as this service knows them. Other services add theirs, such as
 * the number of cards.
 */
function statistics({ contest, userId }: Viewer) {
  return {
    userId,
    predictionVisible: Number(isOn(contest?.predictionVisible)),
    favoriteThisYear: contest?.favoriteThisYear,
    favoriteSong: contest?.favoriteSong,
  };
}
