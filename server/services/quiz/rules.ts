import { MOVE_TIME, QUESTIONS_A_ROUND } from '../../../src/core/contest/rules';
import type { Question } from './categories';

export const ROUNDS = 4;

export interface Answer {
  /** The answer's id, or 0 if the time ran out. */
  given: number;
  isRight: boolean;
  ms: number;
}

export interface Round {
  /** The categories to choose from. */
  offered: number[];
  category?: number;
  questions: Question[];
  /** By player, and then by the question's id. */
  answers: Map<string, Map<number, Answer>>;
}

/** Whose turn it is, the score and the winner aren't stored. The functions below compute them. */
export interface Game {
  id: string;
  p1: string;
  p2: string;
  /** Only the rounds that somebody has opened. */
  rounds: Round[];
  isDeclined: boolean;
  movedAt: number;
  /**
   * Whether the service has chosen the opponent. It may keep secret who that is until the first
   * round is played.
   */
  isWithStranger?: boolean;
}

export const playersOf = ({ p1, p2 }: Game) => [p1, p2];

/** A player's answers in a round, in the order of the questions. */
export const answersIn = (round: Round | undefined, player: string): Answer[] =>
  round?.questions.flatMap(({ id }) => round.answers.get(player)?.get(id) ?? []) ?? [];

const answersOf = (game: Game, player: string) =>
  game.rounds.flatMap((round) => answersIn(round, player));

export const hasPlayed = (game: Game, round: number, player: string) =>
  answersIn(game.rounds[round - 1], player).length === QUESTIONS_A_ROUND;

/**
 * Which round is played next, and by whom. The player who ends a round also begins the next one.
 */
export function nextMove(game: Game): { round: number; player: string } | undefined {
  for (let round = 1; round <= ROUNDS; round++) {
    const order = round % 2 ? playersOf(game) : playersOf(game).reverse();
    const player = order.find((one) => !hasPlayed(game, round, one));
    if (player) return { round, player };
  }
  return undefined;
}

const isLapsed = (game: Game) => !!nextMove(game) && Date.now() - game.movedAt > MOVE_TIME;

export const isOpen = (game: Game) => !game.isDeclined && !!nextMove(game) && !isLapsed(game);

const pointsOf = (game: Game, player: string) =>
  answersOf(game, player).filter(({ isRight }) => isRight).length;

/**
 * Rounds that the viewer hasn't begun don't count, because their points would tell how the other
 * player has answered.
 */
export const pointsSeenBy = (game: Game, viewer: string, player: string) => {
  const rounds = game.rounds.filter((round) => answersIn(round, viewer).length);
  return pointsOf({ ...game, rounds }, player);
};

/**
 * The winner, or `undefined` while a player still has time for the next move. A player who doesn't
 * move in time has lost. In a finished game, the player with more points wins. With equal points
 * the faster player wins, and with equal times the challenger.
 */
export function winnerOf(game: Game): string | undefined {
  const due = nextMove(game)?.player;
  if (due) return isLapsed(game) ? playersOf(game).find((one) => one !== due) : undefined;
  const time = (player: string) => answersOf(game, player).reduce((sum, { ms }) => sum + ms, 0);
  const { p1, p2 } = game;
  const lead = pointsOf(game, p1) - pointsOf(game, p2) || time(p2) - time(p1);
  return lead >= 0 ? p1 : p2;
}

/**
 * Whether the challenged player has neither played nor declined yet. Perhaps the challenger hasn't
 * played yet either.
 */
export const isUntaken = (game: Game) => !game.isDeclined && !answersOf(game, game.p2).length;

/**
 * Whether the challenger has played the first round, and the other player has neither played nor
 * declined yet.
 */
export const isChallenge = (game: Game) => isUntaken(game) && hasPlayed(game, 1, game.p1);

/**
 * Whether a player sees a game. The challenged player sees it only after the challenger has played.
 * If nobody has taken up the challenge in time, neither of them sees it any more.
 */
export function isSeenBy(game: Game, userId: string): boolean {
  if (isLapsed(game) && !answersOf(game, game.p2).length) return false;
  return game.p1 === userId || (game.p2 === userId && hasPlayed(game, 1, game.p1));
}
