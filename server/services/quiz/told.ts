/*
 * Computes what a stored game doesn't hold, such as its state, whose turn it is, the winner and
 * the score, afresh for one viewer at each call. `toldResult` extends the record from `toldGame`
 * with the rounds, and `toldRound` tells a single round, before or after its category is chosen.
 * Nothing here changes a game.
 */
import type { Sparse } from '../../wire/members';
import type { World } from '../../world';
import { categories } from './categories';
import {
  answersIn,
  hasPlayed,
  isChallenge,
  isOpen,
  isUntaken,
  nextMove,
  playersOf,
  pointsSeenBy,
  ROUNDS,
  winnerOf,
  type Game,
  type Round,
} from './rules';

/* This file makes the records that the app gets. */

export function toldCategory(id: number) {
  const { title } = categories.find((category) => category.id === id)!;
  return { i: id, t: title, title };
}

/** In a sparse answer (see `Sparse`), a time is a text. */
const timeIn = (form: Sparse | undefined, at: number) =>
  form === 'nulls' ? new Date(at).toISOString() : form ? String(at) : at;

/**
 * The record of a game. If `world.sparse` is set, `p2` is empty for a random opponent until `p1`
 * has played the first round. The real service may do the same.
 */
export function toldGame(world: World, game: Game, viewer: string) {
  const { id, p1, p2, isDeclined, movedAt, isWithStranger } = game;
  const { sparse } = world;
  // A declined game keeps its next move and so isn't told as finished. A lapsed one has none here:
  // it is finished, with `ROUNDS` as its round.
  const move = isOpen(game) || isDeclined ? nextMove(game) : undefined;
  // Either way the state becomes 1 once `p2` has answered. The two differ before `p1` has played
  // the first round: 0 normally, but 1 if `sparse` is set.
  const underWay = (sparse ? isChallenge : isUntaken)(game) ? 0 : 1;
  const isNamed = !sparse || !isWithStranger || hasPlayed(game, 1, p1);
  return {
    id,
    p1,
    p2: isNamed ? p2 : '',
    state: isDeclined ? -1 : underWay,
    finished: !move,
    nextPlayer: move?.player ?? '',
    round: move?.round ?? ROUNDS,
    latestActionTime: timeIn(sparse, movedAt),
    winner: winnerOf(game) ?? '',
    score: JSON.stringify(playersOf(game).map((player) => pointsSeenBy(game, viewer, player))),
  };
}

export function toldResult(world: World, game: Game, viewer: string) {
  const byPlayer = <Value>(give: (player: string) => Value) =>
    Object.fromEntries(playersOf(game).map((player) => [player, give(player)]));
  const rounds = game.rounds.flatMap((round, index) => {
    // A round can be opened without a category being chosen, and then it has nothing to tell. The
    // others keep their own number as key.
    if (!round.category) return [];
    const answers = byPlayer((player) =>
      answersIn(round, player).map((one) => Number(one.isRight)),
    );
    return [[index + 1, { category: toldCategory(round.category), answers }]];
  });
  const score = byPlayer((player) => pointsSeenBy(game, viewer, player));
  return {
    ...toldGame(world, game, viewer),
    result: { score, rounds: Object.fromEntries(rounds) },
  };
}

export function toldRound({ offered, category, questions, answers }: Round, player: string) {
  // Until a category is chosen there are no questions, so the offer is the whole answer.
  if (!category) return { c: offered.map(toldCategory) };
  const q = questions.map((question) => {
    // In `an`, -1 means not answered yet and 0 that the time ran out, so the fallback must be
    // `??`: with `||`, a 0 would turn into -1.
    const answer = answers.get(player)?.get(question.id);
    return {
      i: question.id,
      q: question.text,
      a: Object.fromEntries(question.answers.map((text, index) => [index + 1, text])),
      c: String(question.right),
      an: answer?.given ?? -1,
      re: answer?.isRight ? 1 : 0,
    };
  });
  return { sc: category, cat: toldCategory(category), q };
}
