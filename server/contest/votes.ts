/*
 * Reads and writes the votes in a viewer's contest record, under `data.votes`. keepVote finds the
 * vote to replace through votesOf, and heartsFor adds up what votesOf gives for a list of viewers.
 */
import { MOST_HEARTS } from '../../src/core/contest/rules';
import { isRecord, type JsonRecord } from '../wire/json';
import { isOn, lacksApproval, type Viewer } from './viewers';

/** A vote as a login returns it: song, running total, kind and round. */
export interface KeptVote {
  e: number;
  v: number;
  type: string;
  r: number;
}

/**
 * Without a contest record or a list of votes the result is empty, so callers can search it
 * unchecked.
 */
export function votesOf({ contest }: Viewer): KeptVote[] {
  const votes = isRecord(contest?.data) ? contest.data.votes : undefined;
  return Array.isArray(votes) ? votes : [];
}

export const showsVotes = (viewer: Viewer): boolean =>
  isOn(viewer.contest?.voteVisible) && !lacksApproval(viewer);

/** Totals only grow, so a vote that arrives late or twice changes nothing. */
export function keepVote(viewer: Viewer, vote: KeptVote) {
  const votes = votesOf(viewer);
  // A stored vote without a round or type counts as round 1 and "v".
  const same = votes.find(
    (one) => one.e === vote.e && (one.r ?? 1) === vote.r && (one.type ?? 'v') === vote.type,
  );
  // With 2 hearts kept, a late 1 still gives 2, and MOST_HEARTS caps whatever is sent.
  const total = Math.min(MOST_HEARTS, Math.max(vote.v, same?.v ?? 0));
  const kept = { ...vote, v: total };
  const data = {
    ...(viewer.contest?.data as JsonRecord),
    votes: same ? votes.map((one) => (one === same ? kept : one)) : [...votes, kept],
  };
  viewer.contest = { ...viewer.contest, data };
}

export const heartsFor = (viewers: Viewer[], entry: number, round: number): number =>
  viewers
    .flatMap(votesOf)
    .filter((vote) => vote.e === entry && (vote.r ?? 1) === round)
    .reduce((sum, vote) => sum + vote.v, 0);
