import type { Viewer } from '../../contest/viewers';
import type { JsonRecord } from '../../wire/json';
import type { World } from '../../world';
import { competitionsOf, type Competition } from './competitions';
import { crowdPoints, picksOf, showsPredictions } from './records';

/**
 * The points for a pick with the right outcome, and for one that is off by one, such as the final
 * in place of the qualification.
 */
const POINTS = [10, 3.25];
const PODIUM = 3;
const LIST_LENGTH = 100;

const sum = (numbers: (number | undefined)[]) =>
  numbers.reduce((all: number, one = 0) => all + one, 0);

/** The points of a viewer's picks. */
function scored(viewer: Viewer, { id, slots, outcomes }: Competition) {
  const picks = picksOf(viewer)[id];
  if (!picks || !outcomes) return undefined;
  const misses = picks.map((pick, slot) => Math.abs(slots[slot]! - outcomes.get(pick)!));
  return {
    result: picks.map((pick, slot) => ({ [pick]: Number(misses[slot] === 0) })),
    orderscore: sum(misses.map((miss) => POINTS[miss])),
  };
}

interface Points {
  viewer: Viewer;
  now: number;
  /** The points without the latest competition. */
  before: number;
}

/**
 * Everybody who has predicted a competition with results, and the made-up fans (`crowdPoints`). The
 * best come first.
 */
function pointsOfAll(world: World): Points[] {
  const competitions = competitionsOf(world).filter(({ outcomes }) => outcomes);
  return world.viewers
    .all()
    .flatMap((viewer) => {
      const points = competitions.map(
        (one) => scored(viewer, one)?.orderscore ?? crowdPoints(viewer, one.id),
      );
      if (points.every((one) => one === undefined)) return [];
      return { viewer, now: sum(points), before: sum(points.slice(0, -1)) };
    })
    .sort((one, other) => other.now - one.now);
}

const positionIn = (list: Points[], own: Points, when: 'now' | 'before' = 'now') =>
  1 + list.filter((other) => other[when] > own[when]).length;

function scoreOf(all: Points[], own: Points) {
  const position = positionIn(all, own);
  const badge = position <= PODIUM ? 1 : 2 + Math.floor((12 * (position - 1)) / all.length);
  return { badge, position, total: Math.floor(own.now), ordertotal: own.now };
}

/**
 * A viewer's prediction for each competition, or false if there is none, and the `score` for the
 * season. Until a competition has results, the `result` in its prediction is an empty list, or
 * missing.
 */
export function predictionRecord(world: World, viewer: Viewer): JsonRecord {
  const unjudged = world.sparse === 'nulls' ? {} : { result: [] };
  const predictions = competitionsOf(world).map((competition) => {
    const places = picksOf(viewer)[competition.id]?.map((pick, slot) => [slot + 1, pick]);
    const prediction = places && {
      ...Object.fromEntries(places),
      ...(scored(viewer, competition) ?? unjudged),
    };
    return [competition.id, prediction ?? false];
  });
  const all = pointsOfAll(world);
  const own = all.find((one) => one.viewer === viewer);
  return { ...Object.fromEntries(predictions), ...(own && { score: scoreOf(all, own) }) };
}

/**
 * The best of the viewers for whom `belongs` is true, with their positions among these viewers. The
 * badge depends on the position among all viewers.
 */
export function scoreboard(world: World, belongs: (viewer: Viewer) => boolean = () => true) {
  const all = pointsOfAll(world);
  const list = all.filter(({ viewer }) => belongs(viewer));
  return list.slice(0, LIST_LENGTH).map((own) => {
    const { userId, username } = own.viewer;
    const { badge, total } = scoreOf(all, own);
    const position = positionIn(list, own);
    const who = showsPredictions(own.viewer) ? { userId, username } : { userId: '', username: '' };
    return { ...who, position, diff: positionIn(list, own, 'before') - position, badge, total };
  });
}

/**
 * Ranks some viewers among themselves, for the season and for each competition with results.
 * Viewers with the same points stay in the given order.
 */
export function rankingsOf(world: World, viewers: Viewer[]) {
  const all = pointsOfAll(world);
  const list = viewers.flatMap((viewer) => all.find((one) => one.viewer === viewer) ?? []);
  const ranked = (
    earnedBy: (own: Points) => { points?: number; diff?: number; result?: unknown },
  ) =>
    list
      .map((own) => ({ own, ...earnedBy(own) }))
      .filter(({ points }) => points !== undefined)
      .sort((one, other) => other.points! - one.points!)
      .map(({ own, points, diff = 0, result }) => {
        const { userId, username } = own.viewer;
        const { badge } = scoreOf(all, own);
        return { userId, username, badge, score: Math.floor(points!), diff, result };
      });

  const competitions = competitionsOf(world)
    .filter(({ outcomes }) => outcomes)
    .map((competition) => [
      competition.id,
      ranked(({ viewer }) => {
        const { result, orderscore } = scored(viewer, competition) ?? {};
        return { result, points: orderscore ?? crowdPoints(viewer, competition.id) };
      }),
    ]);
  if (!competitions.length) return {};
  const leaderboard = ranked((own) => ({
    points: own.now,
    diff: positionIn(list, own, 'before') - positionIn(list, own),
  }));
  return { leaderboard, ...Object.fromEntries(competitions) };
}
