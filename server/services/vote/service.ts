import { Router } from 'express';
import { MOST_HEARTS } from '../../../src/core/contest/rules';
import { checkDevice } from '../../contest/ownDevice';
import { songIdsOf } from '../../contest/seasonSongs';
import type { Viewer } from '../../contest/viewers';
import { keepVote, votesOf } from '../../contest/votes';
import type { Service } from '../../service';
import { openCall, viewerCall } from '../../wire/calls';
import { isRecord, type JsonRecord } from '../../wire/json';
import { invalidRequest, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { calls } from './contract';

interface Vote {
  entry: number;
  vote: number;
  round: number;
}

/**
 * The only type of vote that this service takes. `keepVote` limits each type by itself, so with a
 * second type, a viewer could give a song more than `MOST_HEARTS` in a round.
 */
const HEART = 'v';

const VERIFYING = ['phone', 'google', 'apple'];

/**
 * Takes the viewers' hearts. A vote is the total for a song in a round, not one more heart. If one
 * vote of a call is wrong, the service refuses the call, and none of its votes counts. The real
 * service may still count the others. So does this one while `world.sparse` is "nulls", so that
 * tests can try it.
 */
export const vote: Service = {
  calls,
  routes: { vote: routes },
  login: (world, viewer) => ({ data: { votes: currentVotes(world, viewer) } }),
  statistics: (_, viewer) => ({ voteClicks: votesOf(viewer).reduce((sum, { v }) => sum + v, 0) }),
};

function routes(world: World): Router {
  return Router()
    .get(
      '/ping',
      openCall(() => ({ status: 'ok' })),
    )
    .post(
      '/set',
      viewerCall(world, (viewer, { body }) => {
        checkSender(viewer, body);
        if (!Array.isArray(body.votes)) throw invalidRequest();
        const votes = body.votes.flatMap((one) => readVote(one) ?? []);
        const open = votes.filter((vote) => couldVote(world, vote));
        const takesParts = world.sparse === 'nulls';
        const isClosed = takesParts ? !open.length : open.length < votes.length;
        const refused =
          (votes.length < body.votes.length && invalidRequest()) ||
          (votes.length > 0 && isClosed && refusal('VOTING_CLOSED')) ||
          (open.some(({ vote }) => vote > MOST_HEARTS) && refusal('INSUFFICIENT_POT'));
        if (!refused || takesParts) {
          for (const { entry, vote, round } of open) {
            keepVote(viewer, { e: entry, v: vote, type: HEART, r: round });
          }
        }
        if (refused) throw refused;
      }),
    )
    .post(
      '/hero',
      viewerCall(world, (viewer, { body }) => {
        checkSender(viewer, body);
        if (!Array.isArray(body.vote)) throw invalidRequest();
        return { status: 'success', hero: { available: 0, bought: 0 } };
      }),
    );
}

/** The votes for songs of the current competition. */
function currentVotes(world: World, viewer: Viewer) {
  const songs = songIdsOf(world, world.show.state().c?.c);
  return votesOf(viewer).filter((vote) => songs.includes(vote.e));
}

const refusal = (type: string) => new Refusal(400, type);

/** Votes must name a verified phone number, Google account or Apple account of the viewer. */
function checkSender(viewer: Viewer, body: JsonRecord) {
  checkDevice(viewer, body);
  const isNamed = viewer.accounts.some(
    ({ type, value, verified }) => VERIFYING.includes(type) && verified && value === body.verified,
  );
  if (!isNamed) throw refusal('NOT_VERIFIED');
}

function readVote(given: unknown): Vote | undefined {
  if (!isRecord(given)) return undefined;
  const { entry, vote, type = HEART, round = 1 } = given;
  const isReadable = [entry, vote, round].every(Number.isInteger) && Number(vote) > 0;
  return isReadable && type === HEART ? ({ entry, vote, round } as Vote) : undefined;
}

/** A vote also counts if the song took votes a moment ago, because a vote needs time to arrive. */
function couldVote(world: World, { entry, round }: Vote): boolean {
  return world.show.recent().some((state) => {
    const entries = world.files.rows(`${state.s}/lineup`, 'entries');
    return (
      state.v === 1 &&
      parseInt(String(state.r), 10) === round &&
      !closedSongs(state.vc).includes(entry) &&
      !(round > 1 && isThrough(world, state.s, entry)) &&
      entries.some((one) => one.id === entry && one.cid === Number(state.c))
    );
  });
}

/** Whether the song won the first round, and so takes no votes in the second. */
function isThrough(world: World, season: unknown, entry: number): boolean {
  const rows = world.files.rows(`${season}/results`, 'results');
  return rows.some(({ eid, fp }) => eid === entry && Number(fp) === 1);
}

/**
 * The songs for which nobody can vote. In the state file they are a list, or a list as JSON text.
 */
function closedSongs(given: unknown): unknown[] {
  try {
    const list = typeof given === 'string' ? JSON.parse(given) : given;
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}
