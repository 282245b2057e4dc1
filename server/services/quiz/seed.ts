import { records } from '../../world';
import { playOne } from './moves';
import { nextMove, type Game } from './rules';

export interface GameSeed {
  id: string;
  p1: string;
  p2: string;
  /** By player: 1 for each right answer and 0 for each wrong one, in their order. */
  marks: Record<string, string>;
  minutesAgo: number;
  declined?: boolean;
}

const game = (
  id: string,
  p1: string,
  p2: string,
  minutesAgo: number,
  ...[one = '', two = '']: string[]
) => ({
  id,
  p1,
  p2,
  minutesAgo,
  marks: { [p1]: one, [p2]: two },
});

const seeds: GameSeed[] = [
  game('q1', 'vera', 'lo', 820, '110'),
  game('q2', 'lo', 'otto', 1400, '101011', '100100'),
  game('q3', 'lo', 'tuva', 60, '111'),
  game('q4', 'lo', 'fan1', 1420, '110101100011', '101101010110'),
  game('q5', 'vera', 'lo', 3000, '110110110110', '100011010100'),
  game('q6', 'lo', 'otto', 4500, '111110101011', '100100100100'),
];

/**
 * Plays the marks until the player whose turn it is has none left. The challenger is the faster
 * one.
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

/** Every game, by its id. */
export const games = records(
  'games',
  (world) => new Map(seeds.map((seed) => [seed.id, gameOf(seed, world.seededAt)])),
);
