/*
 * Takes viewers' picks for open competitions and shows them, with their points, to the viewer, to
 * friends and in public lists. The picks live in the record that `picksOf` returns for a viewer,
 * and the handlers here change it in place. Nothing computed is stored: each answer goes through
 * `predictionRecord` or `scoreboard`, so new results count without any update. Both ways to store
 * picks, the app's call and a director's field, rely on `fills` to keep incomplete or repeated
 * picks out.
 */
import { Router } from 'express';
import { fanNumber } from '../../contest/crowd';
import { homeOf, places } from '../../contest/homes';
import { checkDevice } from '../../contest/ownDevice';
import { type Viewer } from '../../contest/viewers';
import { wrongCall } from '../../control/readOrder';
import type { Service, ViewerField } from '../../service';
import { openCall, viewerCall } from '../../wire/calls';
import { isRecord, type JsonRecord } from '../../wire/json';
import { notFound, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { competitionsOf, fills } from './competitions';
import { picksOf, showsPredictions } from './records';
import { predictionRecord, scoreboard } from './standings';
import { calls } from './contract';

type Directed = Record<string, unknown[] | null>;

const directedPicks: ViewerField = {
  rule: {
    is: (value) =>
      isRecord(value) && Object.values(value).every((one) => one === null || Array.isArray(one)),
    words: 'a record of lists of entry ids by competition, null to remove one',
  },
  // Null passes even for an unknown competition, as there is nothing to store. An empty list isn't
  // null and must fill the slots like any other.
  check(world, given: Directed) {
    for (const [cid, picks] of Object.entries(given)) {
      const competition = competitionsOf(world).find(({ id }) => id === Number(cid));
      if (picks && !(competition && fills(competition, picks))) {
        throw wrongCall(`Every slot of competition ${cid} must hold another of its songs.`);
      }
    }
  },
  // Stores the lists without checking them again, so they must have passed `check`. Competitions
  // that aren't named keep their picks.
  set(_, viewer, given: Record<string, number[] | null>) {
    for (const [cid, picks] of Object.entries(given)) {
      if (picks) picksOf(viewer)[Number(cid)] = picks;
      else delete picksOf(viewer)[Number(cid)];
    }
  },
};

/** Stores the viewers' predictions. Points and places are computed whenever somebody asks. */
export const prediction: Service = {
  calls,
  routes: { prediction: ownRoutes, friends: friendsRoutes, static: listRoutes },
  seed(world) {
    for (const { userId, contest } of world.viewers.all()) {
      // Hides `fan10`, `fan20` and so on. For other viewers the number is NaN, which never equals
      // 0.
      if (contest && Number(fanNumber(userId)) % 10 === 0) contest.predictionVisible = '0';
    }
  },
  login: (world, viewer) => ({
    ...homeOf(viewer),
    data: { predictions: predictionRecord(world, viewer) },
  }),
  // Viewers always see their own predictions, even if they hide them from others.
  statistics: (world, viewer, asker) => ({
    predictions:
      viewer === asker || showsPredictions(viewer)
        ? JSON.stringify(predictionRecord(world, viewer))
        : undefined,
  }),
  viewerFields: { predictions: directedPicks },
};

/** Refuses the call unless the competition that it names takes predictions now. */
function openCompetition(world: World, viewer: Viewer, body: JsonRecord) {
  // The device comes first, so a call from a wrong one learns nothing about the competition.
  checkDevice(viewer, body);
  const open = world.show.state().c?.p;
  const competition = competitionsOf(world).find(({ id }) => id === body.cid);
  // The comparison is strict: a `cid` of "3" doesn't match 3, and is refused just like a closed or
  // unknown competition.
  if (!competition || !Array.isArray(open) || !open.includes(body.cid)) {
    throw new Refusal(400, 'VOTING_CLOSED');
  }
  return competition;
}

function ownRoutes(world: World): Router {
  return Router()
    .post(
      '/set',
      viewerCall(world, (viewer, { body }) => {
        const competition = openCompetition(world, viewer, body);
        const given = isRecord(body.prediction) ? body.prediction : {};
        // Reads slots 1 to n for n keys, whatever their order. With the keys 1 and 3, slot 2 gives
        // undefined, which `fills` refuses because it is no song.
        const picks = Object.keys(given).map((_, slot) => given[slot + 1]);
        if (!fills(competition, picks)) throw new Refusal(400, 'INVALID_INPUT');
        picksOf(viewer)[competition.id] = picks;
      }),
    )
    .post(
      '/delete',
      viewerCall(world, (viewer, { body }) => {
        // `openCompetition` throws before anything is deleted, so picks can't be withdrawn after
        // closing. Deleting picks that don't exist succeeds quietly.
        delete picksOf(viewer)[openCompetition(world, viewer, body).id];
      }),
    )
    .get(
      '/get',
      viewerCall(world, (viewer) => predictionRecord(world, viewer)),
    )
    .get(
      '/history',
      viewerCall(world, () => ({})),
    );
}

function friendsRoutes(world: World): Router {
  return Router().post(
    '/predictions',
    viewerCall(world, (viewer, { body }) => {
      // Anything but a list asks for nobody. Going through the viewers instead of the ids drops
      // unknown and repeated ids.
      const asked = Array.isArray(body.userIds) ? body.userIds : [];
      const told = world.viewers
        .all()
        .filter(({ userId }) => asked.includes(userId) && world.viewers.areFriends(viewer, userId))
        .filter(showsPredictions)
        .map((friend) => [friend.userId, predictionRecord(world, friend)] as const)
        // Leaves out friends who have neither predictions nor points. Some have only points.
        .filter(([, record]) => Object.values(record).some(Boolean));
      return Object.fromEntries(told);
    }),
  );
}

function listRoutes(world: World): Router {
  const router = Router().get(
    '/predictionscoreboard',
    openCall(() => scoreboard(world)),
  );
  // Each kind has one place with a list. Any other id is refused rather than answered with an
  // empty list.
  for (const kind of ['county', 'city'] as const) {
    const { id, name } = places[kind];
    router.get(
      `/scoreboard/${kind}/:id`,
      openCall(({ params }) => {
        if (params.id !== id) throw notFound();
        return { location: name, data: scoreboard(world, (one) => homeOf(one)[kind] === id) };
      }),
    );
  }
  return router;
}
