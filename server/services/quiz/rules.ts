import type { Question } from './categories';

export const ROUNDS = 4;
export const QUESTIONS_A_ROUND = 3;

export interface Answer {
  /** The answer's id; 0 when the time ran out. */
  given: number;
  isRight: boolean;
  ms: number;
}

export interface Round {
  /** The categories that its opener chooses among. */
  offered: number[];
  category?: number;
  questions: Question[];
  /** By player, and then by the question's id. */
  answers: Map<string, Map<number, Answer>>;
}

/** Whose move it is, the score and the winner all follow from the answers. */
export interface Game {
  id: string;
  p1: string;
  p2: string;
  /** Those that somebody has opened. */
  rounds: Round[];
  isDeclined: boolean;
  movedAt: number;
}

export const playersOf = ({ p1, p2 }: Game) => [p1, p2];

/** In the order of the questions. */
export const answersIn = (round: Round | undefined, player: string): Answer[] =>
  round?.questions.flatMap(({ id }) => round.answers.get(player)?.get(id) ?? []) ?? [];

const answersOf = (game: Game, player: string) =>
  game.rounds.flatMap((round) => answersIn(round, player));

export const hasPlayed = (game: Game, round: number, player: string) =>
  answersIn(game.rounds[round - 1], player).length === QUESTIONS_A_ROUND;

/** Whoever ends a round opens the next. A finished game has no move left. */
export function nextMove(game: Game): { round: number; player: string } | undefined {
  for (let round = 1; round <= ROUNDS; round++) {
    const order = round % 2 ? playersOf(game) : playersOf(game).reverse();
    const player = order.find((one) => !hasPlayed(game, round, one));
    if (player) return { round, player };
  }
  return undefined;
}

export const isOpen = (game: Game) => !game.isDeclined && !!nextMove(game);

export const pointsOf = (game: Game, player: string) =>
  answersOf(game, player).filter(({ isRight }) => isRight).length;

/** Most points; of equals the faster, and then the challenger. */
export function winnerOf(game: Game): string | undefined {
  if (nextMove(game)) return undefined;
  const time = (player: string) => answersOf(game, player).reduce((sum, { ms }) => sum + ms, 0);
  const { p1, p2 } = game;
  const lead = pointsOf(game, p1) - pointsOf(game, p2) || time(p2) - time(p1);
  return lead >= 0 ? p1 : p2;
}

/** Waits for the challenged player's yes or no. */
export const isChallenge = (game: Game) =>
  !game.isDeclined && hasPlayed(game, 1, game.p1) && !answersOf(game, game.p2).length;

/** Nobody is challenged before the challenger has played, or reminded of having said no. */
export const isSeenBy = (game: Game, userId: string) =>
  game.p1 === userId || (game.p2 === userId && !game.isDeclined && hasPlayed(game, 1, game.p1));
