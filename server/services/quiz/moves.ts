import { chanceOf } from '../../../art/tools/random';
import { QUESTIONS_A_ROUND } from '../../../src/core/contest/rules';
import { categories, type Question } from './categories';
import { answersIn, nextMove, type Game, type Round } from './rules';
import { sample } from './sample';

const OFFERED = 3;

/** The categories on offer are random, but always the same for the same game and round. */
export function roundOf(game: Game, number: number): Round {
  const had = game.rounds.map(({ category }) => category);
  const fresh = categories.map(({ id }) => id).filter((id) => !had.includes(id));
  return (game.rounds[number - 1] ??= {
    offered: sample(fresh, OFFERED, chanceOf(`${game.id} ${number}`)),
    questions: [],
    answers: new Map(),
  });
}

export function choose(game: Game, round: Round, category: number) {
  if (round.category) return;
  const { questions } = categories.find(({ id }) => id === category)!;
  round.category = category;
  round.questions = sample(questions, QUESTIONS_A_ROUND, chanceOf(`${game.id} of ${category}`));
}

export function keepAnswer(
  round: Round,
  player: string,
  asked: Question,
  given: number,
  ms: number,
) {
  const answers = round.answers.get(player) ?? new Map();
  round.answers.set(player, answers.set(asked.id, { given, isRight: given === asked.right, ms }));
}

/** Answers the next question for the player whose turn it is. */
export function playOne(game: Game, isRight: boolean, ms: number) {
  const { round: number, player } = nextMove(game)!;
  const round = roundOf(game, number);
  choose(game, round, round.offered[0]!);
  const asked = round.questions.find(({ id }) => !round.answers.get(player)?.has(id))!;
  const wrong = (asked.right % asked.answers.length) + 1;
  keepAnswer(round, player, asked, isRight ? asked.right : wrong, ms);
}

/** How many questions the player whose turn it is has answered in the current round. */
export function answeredInMove(game: Game): number {
  const move = nextMove(game);
  return move ? answersIn(game.rounds[move.round - 1], move.player).length : 0;
}
