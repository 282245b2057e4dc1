import { records } from '../../world';
import { playOne } from './moves';
import { nextMove, type Game } from './rules';

export interface GameSeed {
  id: string;
  p1: string;
  p2: string;
  /** By player: 1 for each right answer and 0 for each wrong one, in the order of the questions. */
  marks: Record<string, string>;
  minutesAgo: number;
  declined?: boolean;
}

/** The first player in `marks` is the challenger. */
function game(id: string, minutesAgo: number, marks: Record<string, string>): GameSeed {
  const [p1, p2] = Object.keys(marks) as [string, string];
  return { id, p1, p2, marks, minutesAgo };
}

const seeds = [
  game('q1', 820, { vera: '110', lo: '' }),
  game('q2', 1400, { lo: '101011', otto: '100100' }),
  game('q3', 60, { lo: '111', tuva: '' }),
  game('q4', 1420, { lo: '110101100011', fan1: '101101010110' }),
  game('q5', 3000, { vera: '110110110110', lo: '100011010100' }),
  game('q6', 4500, { lo: '111110101011', otto: '100100100100' }),
];

/**
 * Plays a game with the answers in `marks`. The challenger answers faster, and so wins if both have
 * the same points.
 */
export function gameOf({ id, p1, p2, marks, minutesAgo, declined }: GameSeed, now: number): Game {
  const movedAt = now - minutesAgo * 60_000;
  const played: Game = { id, p1, p2, rounds: [], isDeclined: !!declined, movedAt };
  const left = new Map(Object.entries(marks).map(([player, own]) => [player, [...own]]));
  for (let move = nextMove(played); move; move = nextMove(played)) {
    const mark = left.get(move.player)?.shift();
    if (!mark) break;
    playOne(played, mark === '1', move.player === p1 ? 3000 : 4000);
  }
  return played;
}

export const games = records(
  'games',
  (world) => new Map(seeds.map((seed) => [seed.id, gameOf(seed, world.seededAt)])),
);
