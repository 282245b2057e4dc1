/*
 * Joins the parts of the quiz into one service: its calls, its routes, the subscription for
 * changed games, a viewer's statistics, and an order that replaces the games. The order reads each
 * game with `readGame`, which plays it through `gameOf`, so that a game set from outside follows
 * the same rules as a seeded one.
 */
import {
  anything,
  count,
  readOrder,
  record,
  text,
  truth,
  wrongCall,
} from '../../control/readOrder';
import type { Service } from '../../service';
import type { World } from '../../world';
import { gamesOf, routes } from './routes';
import { answersIn, playersOf, winnerOf } from './rules';
import { gameOf, games, type GameSeed } from './seed';
import { awaitMove, tell } from './seededPlayers';
import { calls } from './contract';

/** The quiz: two players, four rounds, three questions in each. */
export const quiz: Service = {
  calls,
  routes: { quiz: routes },
  graphql: {
    schema: /* GraphQL */ `
      type QuizGameUpdate {
        userId: ID!
      }
      extend type Subscription {
        onGameUpdated(userId: ID!): QuizGameUpdate
      }
    `,
  },
  statistics(world, { userId }) {
    // `winnerOf` gives `undefined` for a game that isn't decided, and the empty list drops it.
    // `played` therefore counts decided games only.
    const winners = gamesOf(world, userId).flatMap((game) => winnerOf(game) ?? []);
    const won = winners.filter((winner) => winner === userId).length;
    return { quiz: JSON.stringify({ played: winners.length, won }) };
  },
  orders: { quiz: replaceGames },
};

function readGame(world: World, given: unknown) {
  const rules = { id: text, p1: text, p2: text, marks: record, minutesAgo: count, declined: truth };
  const read = readOrder(given, rules, ['id', 'p1', 'p2']);
  const seed = { marks: {}, minutesAgo: 0, ...read } as GameSeed;
  const { id, p1, p2 } = seed;
  if (p1 === p2 || !world.viewers.find(p1) || !world.viewers.find(p2)) {
    throw wrongCall(`"${id}" needs two viewers as "p1" and "p2".`);
  }
  const marks = Object.entries(seed.marks);
  if (marks.some(([, own]) => typeof own !== 'string' || /[^01]/.test(own))) {
    throw wrongCall(`The marks of "${id}" must be texts of 0 and 1.`);
  }
  const game = gameOf(seed, Date.now());
  const played = (player: string) => game.rounds.flatMap((round) => answersIn(round, player));
  // `gameOf` stops at the first move without a mark, so marks left over don't fit the order of
  // play. Marks for somebody who isn't in the game are refused here too, as that player has no
  // answers.
  if (marks.some(([player, own]) => played(player).length < own.length)) {
    throw wrongCall(`The marks of "${id}" don't follow the order of the moves.`);
  }
  return game;
}

function replaceGames(world: World, body: unknown) {
  const given = readOrder(body, { games: anything }, ['games']).games;
  if (!Array.isArray(given)) throw wrongCall('"games" must be a list.');
  // All games are read before the map is touched, so one bad game leaves the old ones in place.
  const fresh = given.map((one) => readGame(world, one));
  const kept = games(world);
  // Collected before `clear`, so that players who lose a game are told as well, each of them once.
  const players = new Set([...kept.values(), ...fresh].flatMap(playersOf));
  kept.clear();
  for (const game of fresh) {
    kept.set(game.id, game);
    // The game must be in the map under its id when the delay ends, or `awaitMove` makes no move.
    // Moves still waiting for replaced games come to nothing for the same reason.
    awaitMove(world, game);
  }
  tell(world, players);
  return { games: kept.size };
}
