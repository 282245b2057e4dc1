import { fanNumber } from '../../contest/crowd';
import { keepsStill } from '../../contest/keepsStill';
import type { World } from '../../world';
import { answeredInMove, playOne } from './moves';
import { isChallenge, isOpen, nextMove, playersOf, type Game } from './rules';
import { games } from './seed';

const THINKING = 5000;
const ANSWER_TIME = 4000;

/** How Vera and Otto answer the three questions of a round: 1 is right, 0 is wrong. */
const HABITS = new Map([
  ['vera', '110'],
  ['otto', '100'],
]);
const OF_FANS = '101';
const DECLINES = 'signe';

export const tell = (world: World, players: Iterable<string>) => {
  for (const userId of players) world.subscriptions.publish('onGameUpdated', { userId });
};

function play(game: Game, player: string): boolean {
  if (player === DECLINES && isChallenge(game)) return (game.isDeclined = true);
  const marks = fanNumber(player) ? OF_FANS : HABITS.get(player);
  if (!marks) return false;
  while (nextMove(game)?.player === player) {
    playOne(game, marks[answeredInMove(game)] === '1', ANSWER_TIME);
  }
  return true;
}

/**
 * The backend plays for some viewers, such as Vera. If it is their turn, this makes their move
 * after a while, unless `keepsStill` is true.
 */
export function awaitMove(world: World, game: Game) {
  const player = nextMove(game)?.player;
  if (!player) return;
  world.later(THINKING, () => {
    const isDue =
      games(world).get(game.id) === game && isOpen(game) && nextMove(game)?.player === player;
    if (!isDue || keepsStill(world, player) || !play(game, player)) return;
    game.movedAt = Date.now();
    tell(world, playersOf(game));
    awaitMove(world, game);
  });
}
