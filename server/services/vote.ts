import { Router } from 'express';
import type { Viewer } from '../contest/viewers';
import { openCall, viewerCall } from '../wire/calls';
import { isRecord, type JsonRecord } from '../wire/json';
import { invalidRequest, Refusal } from '../wire/refusal';
import type { World } from '../world';

interface Vote {
  entry: number;
  vote: number;
  type: string;
  round: number;
}

const MOST = 5;
const VERIFYING = ['phone', 'google', 'apple'];

/** Takes the viewers' hearts. A vote is the running total of its song and round, never a step. */
export function voteService(world: World): Router {
  return Router()
    .get(
      '/ping',
      openCall(() => ({ status: 'ok' })),
    )
    .post(
      '/set',
      viewerCall(world, (viewer, { body }) => {
        if (viewer.udid && viewer.udid !== body.udid) throw refusal('UDID_MISMATCH');
        if (!isVerified(viewer, body.verified)) throw refusal('NOT_VERIFIED');
        const votes = readVotes(body.votes);
        const open = votes.filter((vote) => couldVote(world, vote));
        if (votes.length && !open.length) throw refusal('VOTING_CLOSED');
        for (const vote of open) keep(viewer, vote);
        if (open.some((vote) => vote.vote > MOST)) throw refusal('INSUFFICIENT_POT');
        return { status: 'success' };
      }),
    );
}

const refusal = (type: string) => new Refusal(400, type);

/** The account that the app names must be the viewer's own and verified; else any such will do. */
function isVerified({ accounts }: Viewer, named: unknown): boolean {
  return accounts.some(
    ({ type, value, verified }) =>
      VERIFYING.includes(type) && verified && (!named || named === value),
  );
}

function readVotes(list: unknown): Vote[] {
  if (!Array.isArray(list)) throw invalidRequest();
  return list.map((one) => {
    const vote = isRecord(one) ? { type: 'v', round: 1, ...one } : {};
    const { entry, vote: total, round } = vote as unknown as Vote;
    if (![entry, total, round].every(Number.isInteger) || total < 1) throw invalidRequest();
    return vote as unknown as Vote;
  });
}

/** Whether the song could be voted for in that round lately: votes may be under way for a while. */
function couldVote(world: World, { entry, round }: Vote): boolean {
  return world.show.recent().some((state) => {
    const entries = world.files.read(`${state.s}/lineup`)?.entries as JsonRecord[] | undefined;
    return (
      state.v === 1 &&
      parseInt(String(state.r), 10) === round &&
      !closedSongs(state.vc).includes(entry) &&
      Boolean(entries?.some((one) => one.id === entry && one.cid === Number(state.c)))
    );
  });
}

/** The state file holds them as a list or as its JSON text. */
function closedSongs(given: unknown): unknown[] {
  try {
    const list = typeof given === 'string' ? JSON.parse(given) : given;
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}

/** A vote in the form in which a login gives it back. */
interface KeptVote {
  e: number;
  v: number;
  type?: string;
  r?: number;
}

function keep(viewer: Viewer, { entry, vote, type, round }: Vote) {
  const data = (viewer.contest?.data ?? {}) as JsonRecord;
  const votes = (data.votes ?? []) as KeptVote[];
  const same = votes.find(
    (one) => one.e === entry && (one.r ?? 1) === round && (one.type ?? 'v') === type,
  );
  const total = Math.min(MOST, Math.max(vote, same?.v ?? 0));
  const others = votes.filter((one) => one !== same);
  viewer.contest = {
    ...viewer.contest,
    data: { ...data, votes: [...others, { e: entry, v: total, type, r: round }] },
  };
}
