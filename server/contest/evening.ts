import { people, seasons, timetable } from '../seed';
import type { World } from '../world';
import { Show, type ShowStep } from './show';
import { heartsFor, keepVote } from './votes';

interface Competition {
  id: number;
  rounds: number;
  /** Whether viewers can vote for these songs in the app. */
  hasHearts: boolean;
  /** Entry ids in start order. */
  songs: number[];
}

type OnSong = (song: { season: number; entry: number; at: number }) => void;

function competitionsOf(world: World, season: number): Competition[] {
  const lineup = `${season}/lineup`;
  const entries = world.files.rows(lineup, 'entries').toSorted((one, other) => one.sn - other.sn);
  return world.files.rows(lineup, 'competitions').map(({ id, fo }) => ({
    id,
    rounds: Number(fo.ro),
    hasHearts: Number(fo.av) === 1,
    songs: entries.filter((entry) => entry.cid === id).map((entry) => entry.id),
  }));
}

/** Writes the closing times of each round and of the predictions into the published line-up. */
function publishDeadlines(world: World, season: number, { id, songs }: Competition, start: number) {
  const { song, reprise, counting, secondRound } = timetable;
  const firstRound = songs.length * song + reprise;
  const after = (seconds: number) => new Date(start + seconds * 1000).toISOString();
  const r1d = after(firstRound);
  const se = { r1d, r2d: after(firstRound + counting + secondRound), dt: r1d };
  const rows = world.files.rows(`${season}/lineup`, 'competitions');
  const competitions = rows.map((one) =>
    one.id === id ? { ...one, se: { ...one.se, ...se } } : one,
  );
  world.files.merge(`${season}/lineup`, { competitions });
}

function publishPlaces(
  world: World,
  season: number,
  { id, rounds }: Competition,
  places: number[],
) {
  const rows = world.files.rows(`${season}/results`, 'results');
  const placed = places.map((eid, index) => ({ eid, cid: id, dn: 0, fp: index + 1, nr: rounds }));
  const results = [...rows.filter((row) => row.cid !== id), ...placed];
  world.files.merge(`${season}/results`, { results });
}

/** Gives the song on stage the hearts of those people in `seed.ts` who vote for every song. */
function applaud(world: World, entry: number) {
  for (const { userId, hearts } of people) {
    const viewer = hearts && world.viewers.find(userId);
    if (viewer) keepVote(viewer, { e: entry, v: hearts, type: 'v', r: 1 });
  }
}

function* competitionEvening(
  world: World,
  season: number,
  competition: Competition,
  next: Competition | undefined,
  onSong: OnSong,
): Generator<ShowStep> {
  const { id, rounds, hasHearts, songs } = competition;
  // `p` lists the competitions that take predictions: the next one, and during the first round
  // (`firstRound`) also the current one. The last competition stays in the list, so that there is
  // always something to predict.
  const onAir = {
    l: 1,
    v: Number(hasHearts),
    c: id,
    p: [next?.id ?? id],
    pr: id - 1,
    r: '1:',
    o: 0,
  };
  const firstRound = { ...onAir, p: next ? [id, next.id] : [id] };
  const byHearts = (round: number) => {
    const hearts = new Map(
      songs.map((song) => [song, heartsFor(world.viewers.all(), song, round)]),
    );
    return songs.toSorted((one, other) => hearts.get(other)! - hearts.get(one)!);
  };
  let winners: number[] = [];

  for (const [index, song] of songs.entries()) {
    const begin = (at: number) => {
      if (index === 0) publishDeadlines(world, season, competition, at);
      applaud(world, song);
      onSong({ season, entry: song, at });
    };
    yield { seconds: timetable.song, state: { ...firstRound, o: song }, begin };
  }
  yield { seconds: timetable.reprise, state: firstRound };
  if (rounds > 1) {
    const begin = () => {
      winners = byHearts(1).slice(0, 1);
      publishPlaces(world, season, competition, winners);
    };
    yield { seconds: timetable.counting, state: { ...onAir, v: 0, r: '1:a' }, begin };
    yield { seconds: timetable.secondRound, state: { ...onAir, r: '2:' } };
  }
  if (!next) return;
  const begin = () => {
    const others = byHearts(rounds).filter((song) => !winners.includes(song));
    publishPlaces(world, season, competition, [...winners, ...others]);
  };
  yield { seconds: timetable.result, state: { ...onAir, v: 0, r: `${rounds}:a` }, begin };
  // Halfway through the pause, `c` changes to the next competition.
  const pause = { ...onAir, l: 0, v: 0, pr: id };
  yield { seconds: timetable.pause, state: { ...pause, r: `${rounds}:a` } };
  yield { seconds: timetable.pause, state: { ...pause, c: next.id, r: '1:b' } };
}

/**
 * The competitions one after the other, each shortened to some minutes. The last one that has songs
 * leaves its voting open, so that you can vote even if you start the app late.
 */
function* evenings(
  world: World,
  season: number,
  first: number,
  onSong: OnSong,
): Generator<ShowStep> {
  const from = (id: number) =>
    competitionsOf(world, season).filter((one) => one.id >= id && one.songs.length > 0);
  for (const { id } of from(first)) {
    // Read the line-up again: a director may have changed it since the last competition.
    const [competition, next] = from(id);
    if (competition) yield* competitionEvening(world, season, competition, next, onSong);
  }
}

/** The running season, from the competition that is on air when the backend starts. */
export function seededShow(world: World, onSong: OnSong): Show {
  const { id, onAir = 1 } = seasons[0]!;
  // Don't tell the services when the first song begins: the seed has posts about it already.
  let songs = 0;
  const afterSeed: OnSong = (song) => ++songs > 1 && onSong(song);
  const basis = { s: id, ots: 0, vc: '[]' };
  const steps = evenings(world, id, onAir, afterSeed);
  return new Show(basis, steps, world.seededAt, () => world.clock());
}
