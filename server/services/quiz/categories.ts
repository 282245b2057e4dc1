/*
 * Builds the quiz's categories once, as the module loads. Songs from the seasons and written lines
 * of text both become a `Draft`, and `questionOf` turns each draft into a question with mixed
 * answers. Its draws depend on the question's text alone, so a question keeps the same answers in
 * the same order.
 */
import { chanceOf } from '../../../art/tools/random';
import { songsOf } from '../../contest/seasonFiles';
import { seasons } from '../../seed';
import { writtenQuestions } from '../../texts/quizQuestions';
import { sample } from './sample';

export interface Question {
  id: number;
  text: string;
  /** An answer's id is its place, starting at 1. */
  answers: string[];
  right: number;
}

/**
 * `questionOf` chooses the wrong answers from `others`, and leaves out the right one if it is there
 * too.
 */
type Draft = [text: string, right: string, others: string[]];

const [running = [], last = []] = [0, 1].map((yearsAgo) =>
  seasons
    .find((season) => season.yearsAgo === yearsAgo)
    ?.competitions.flatMap((competition) =>
      songsOf(competition).map((song) => ({ ...song, city: competition.city })),
    ),
);
type Song = (typeof running)[number];

/**
 * The list that supplies the questions also supplies the wrong answers. So the filter on `writers`
 * below keeps the songs it drops out of the choices too.
 */
const about = (songs: Song[], member: keyof Song, ask: (song: Song) => string): Draft[] =>
  songs.map((song) => [ask(song), song[member], songs.map((one) => one[member])]);

const written = (lines: string): Draft[] =>
  lines
    .trim()
    .split('\n')
    .map((line) => {
      const [text = '', right = '', ...others] = line.split('|').map((cell) => cell.trim());
      return [text, right, others];
    });

const drafts: Record<string, Draft[]> = {
  'Vem sjunger?': about(running, 'artist', ({ song }) => `Vem sjunger ”${song}”?`),
  Låtskrivare: about(
    running.filter(({ writers }) => writers.includes('.')),
    'writers',
    ({ song }) => `Vem skrev ”${song}”?`,
  ),
  'På turné': about(running, 'city', ({ artist }) => `I vilken stad tävlar ${artist} i år?`),
  'Förra säsongen': about(last, 'song', ({ artist }) => `Vad sjöng ${artist} förra säsongen?`),
  ...Object.fromEntries(
    Object.entries(writtenQuestions).map(([title, lines]) => [title, written(lines)]),
  ),
};

function questionOf([text, right, others]: Draft, id: number): Question {
  const chance = chanceOf(text);
  // Songs of one competition share a city, so without the set the same wrong answer could be drawn
  // twice.
  const wrong = [...new Set(others)].filter((one) => one !== right);
  // With fewer than three wrong answers, `sample` returns what there is, and the question gets
  // fewer than four.
  const answers = sample([right, ...sample(wrong, 3, chance)], 4, chance);
  return { id, text, answers, right: answers.indexOf(right) + 1 };
}

/**
 * The third question of the second category gets 100 * 2 + 2 + 1 = 203. Ids stay distinct up to
 * 100 questions in a category. Category ids start at 1, because `choose` and `toldRound` take 0
 * for no choice.
 */
export const categories = Object.entries(drafts).map(([title, questions], index) => ({
  id: index + 1,
  title,
  questions: questions.map((draft, at) => questionOf(draft, 100 * (index + 1) + at + 1)),
}));
