/*
 * Serves the quiz's calls over HTTP. `viewerCall` supplies the viewer, and `gameCall` adds the
 * game named in the path after checking that the viewer may see it. The handlers change the `Game`
 * objects in place, in the map that `games(world)` returns, and a call that can't be met throws a
 * `Refusal`. What goes back to the app is made by the `told` functions from the state after the
 * change.
 */
import { randomUUID } from 'node:crypto';
import { Router } from 'express';
import { ANSWER_TIME, MOST_GAMES } from '../../../src/core/contest/rules';
import { crowd } from '../../contest/crowd';
import { lacksApproval, mayMeet, type Viewer } from '../../contest/viewers';
import { viewerCall, type Call } from '../../wire/calls';
import { invalidRequest, notFound, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { categories } from './categories';
import { choose, keepAnswer, roundOf } from './moves';
import { hasPlayed, isChallenge, isOpen, isSeenBy, nextMove, playersOf, type Game } from './rules';
import { games } from './seed';
import { awaitMove, tell } from './seededPlayers';
import { toldCategory, toldGame, toldResult, toldRound } from './told';

/** Whether a game may go on. A game with a child waits until the child's guardian has agreed. */
function mayGoOn(world: World, { p1, p2 }: Game): boolean {
  // `mayMeet` is asked only if both players are found, so a player without a viewer doesn't block
  // the game.
  const [one, other] = [world.viewers.find(p1), world.viewers.find(p2)];
  return !one || !other || mayMeet(one, other);
}

/**
 * These are the games as one viewer may see them, the latest move first. The list, the limit on
 * open games and the statistics all build on it.
 */
export const gamesOf = (world: World, userId: string) =>
  [...games(world).values()]
    .filter((game) => isSeenBy(game, userId) && mayGoOn(world, game))
    .sort((one, other) => other.movedAt - one.movedAt);

/**
 * Unlike `gamesOf`, this also finds games that one of the players can't see yet, and finished or
 * declined ones. Callers add `isOpen` where that matters.
 */
const between = (world: World, ...players: string[]) =>
  [...games(world).values()].filter((game) =>
    players.every((one) => playersOf(game).includes(one)),
  );

const forbidden = () => new Refusal(403, 'FORBIDDEN');
const tooMany = () => new Refusal(409, 'TOO_MANY_GAMES');

export function routes(world: World): Router {
  const listOf = (userId: string) =>
    gamesOf(world, userId).map((game) => toldGame(world, game, userId));
  // The count goes through `gamesOf`, so a challenge that the challenger hasn't played yet doesn't
  // count for the challenged player.
  const isBusy = (userId: string) => gamesOf(world, userId).filter(isOpen).length >= MOST_GAMES;

  const gameCall = (give: (game: Game, userId: string, call: Call) => unknown) =>
    viewerCall(world, ({ userId }, call) => {
      const game = games(world).get(String(call.params.id));
      // A hidden game gets the same answer as one that doesn't exist.
      if (!game || !isSeenBy(game, userId) || !mayGoOn(world, game)) throw notFound();
      return give(game, userId, call);
    });

  function start(p1: string, p2: string, isWithStranger = false) {
    // `rounds` starts empty, and `roundOf` adds each round when it is first opened. The time for
    // the challenger's first move runs from `movedAt`.
    const begun = { rounds: [], isDeclined: false, movedAt: Date.now(), isWithStranger };
    const game = { id: randomUUID(), p1, p2, ...begun };
    games(world).set(game.id, game);
    return toldGame(world, game, p1);
  }

  function challengeStranger(viewer: Viewer) {
    const { userId } = viewer;
    if (lacksApproval(viewer)) throw forbidden();
    if (isBusy(userId)) throw tooMany();
    // This takes the first match in the order of `crowd`, not a random one. An open game with a
    // fan rules that fan out, but a finished one doesn't.
    const opponent = crowd
      .flatMap((fan) => world.viewers.find(fan.userId) ?? [])
      .find(
        (fan) =>
          fan !== viewer &&
          !world.viewers.areFriends(viewer, fan.userId) &&
          mayMeet(viewer, fan) &&
          !between(world, userId, fan.userId).some(isOpen),
      );
    if (!opponent) throw new Refusal(409, 'NO_OPPONENT');
    const game = start(userId, opponent.userId, true);
    // `opponent` is copied from the told record, not from `opponent.userId`. If `toldGame` leaves
    // `p2` empty to keep a stranger unnamed, the name mustn't get out here.
    return { ...game, opponent: game.p2 };
  }

  function challengeFriend(viewer: Viewer, { params }: Call) {
    const other = world.viewers.find(String(params.userId));
    if (!other || other === viewer || !mayMeet(viewer, other)) throw forbidden();
    // Finished games count here as well: somebody who has played the other player before may
    // challenge them again without being a friend.
    const earlier = between(world, viewer.userId, other.userId);
    // `friends` also has the people with whom a friend request is open. The app offers them for a
    // game too, so they may be challenged.
    if (!viewer.friends.has(other.userId) && !earlier.length) throw forbidden();
    if (earlier.some(isOpen)) throw new Refusal(409, 'GAME_EXISTS');
    if (isBusy(viewer.userId) || isBusy(other.userId)) throw tooMany();
    return start(viewer.userId, other.userId);
  }

  function deny(game: Game, userId: string) {
    // The app makes this call also when the challenger has seen that the game was declined. The
    // real service may then remove the game. This backend does so if `sparse` is set.
    if (userId === game.p1 && game.isDeclined && world.sparse) games(world).delete(game.id);
    // Once the challenged player has answered a question, the game can't be declined any more, and
    // the call just returns the list.
    if (userId === game.p2 && isChallenge(game)) {
      // The new `movedAt` puts the game first in the list. It also restarts the time after which
      // `isSeenBy` hides a game that the challenged player never took up.
      Object.assign(game, { isDeclined: true, movedAt: Date.now() });
      tell(world, playersOf(game));
    }
    return listOf(userId);
  }

  function answer(game: Game, userId: string, call: Call) {
    const round = ownRound(game, userId, call);
    const { i, a, t } = call.body;
    const asked = round.questions.find(({ id }) => String(id) === String(i));
    // A null means that the time ran out. The 0 it becomes can't be right, because answer ids
    // start at 1. A missing `a` becomes NaN, which matches no answer and is refused below.
    const given = a === null ? 0 : Number(a);
    if (!asked || (given !== 0 && !asked.answers[given - 1]) || typeof t !== 'number') {
      throw invalidRequest();
    }
    // The first answer stands. Sending it again changes nothing, not even `movedAt`, and isn't an
    // error.
    if (round.answers.get(userId)?.has(asked.id)) return listOf(userId);
    // The time is kept between 0 and `ANSWER_TIME`, since the sum of the times decides a game with
    // equal points.
    keepAnswer(round, userId, asked, given, Math.min(ANSWER_TIME, Math.max(0, t)));
    game.movedAt = Date.now();
    // This must follow `keepAnswer`, because it is true only when the player's last answer of the
    // round is in. Until then the other player isn't told and no seeded player is set to move.
    if (hasPlayed(game, Number(call.params.round), userId)) {
      tell(world, playersOf(game));
      awaitMove(world, game);
    }
    return listOf(userId);
  }

  return Router()
    .get(
      '/games',
      viewerCall(world, ({ userId }) => listOf(userId)),
    )
    .get(
      '/games/:id',
      gameCall((game, userId) => toldGame(world, game, userId)),
    )
    .get(
      '/categories',
      viewerCall(world, () => ({ c: categories.map(({ id }) => toldCategory(id)) })),
    )
    .get(
      '/result/:id',
      gameCall((game, userId) => toldResult(world, game, userId)),
    )
    .get('/initrandom', viewerCall(world, challengeStranger))
    .get('/initfriend/:userId', viewerCall(world, challengeFriend))
    .get('/deny/:id', gameCall(deny))
    .get(
      '/cat/:id/:round',
      gameCall((game, userId, call) => toldRound(ownRound(game, userId, call), userId)),
    )
    .post('/cat/:id/:round', gameCall(chooseCategory))
    .post('/ans/:id/:round', gameCall(answer));
}

/** Only a player who is to play a round, or has played it, may see it. */
function ownRound(game: Game, userId: string, { params }: Call) {
  const number = Number(params.round);
  const move = nextMove(game);
  // `nextMove` still names a player in a declined or lapsed game, so `isOpen` has to be checked as
  // well. A round that isn't a number fails both this test and `hasPlayed`, and so never reaches
  // `roundOf`, which would add it.
  const isDue = isOpen(game) && move?.player === userId && move.round === number;
  if (!isDue && !hasPlayed(game, number, userId)) throw new Refusal(409, 'NOT_YOUR_TURN');
  return roundOf(game, number);
}

function chooseCategory(game: Game, userId: string, call: Call) {
  const round = ownRound(game, userId, call);
  const category = Number(call.body.c);
  if (!round.offered.includes(category)) throw invalidRequest();
  // `choose` does nothing if the round has a category already. A second choice therefore gets the
  // questions of the first one back.
  choose(game, round, category);
  return toldRound(round, userId);
}
