import { build } from '@/core/settings/build';
import * as v from '@/core/shapes';
import { fromJson } from '@/core/values/fromJson';
import { integer } from '@/core/values/numbers';
import type { Poll } from './posts';

const trophy = v.json(
  v.object({ image_unlocked: v.string(), description_unlocked: v.maybe(v.string()) }),
);

export function trophyIn(content: string, { environment, apiHost, trophyIconHost } = build) {
  const { image_unlocked: picture, description_unlocked: text } = v.tryRead(trophy, content) ?? {};
  if (!picture) return undefined;
  const folder = `${apiHost}/achievement-icons/`;
  const hasMoved = environment === 'live' && picture.startsWith(folder);
  return {
    picture: hasMoved ? `${trophyIconHost}/icons/${picture.slice(folder.length)}` : picture,
    text,
  };
}

export const arenaCodeIn = (content: string) =>
  v.tryRead(v.json(v.object({ id: v.text })), content)?.id;

/** The id of the contestant in the post, which is `{ "contestant": 34 }` or only the number. */
export const winnerIn = (content: string): number =>
  integer(v.tryRead(v.object({ contestant: v.text }), fromJson(content))?.contestant ?? content);

/**
 * The answers of a poll in their order, each with its percentage. `added` is an answer that isn't
 * in the counts yet.
 */
export function calculateCurrentResults(
  { answers, results = {} }: Pick<Poll, 'answers' | 'results'>,
  added?: number,
) {
  const counts = added === undefined ? results : { ...results, [added]: (results[added] ?? 0) + 1 };
  const total = Object.values(counts).reduce((sum, count) => sum + count, 0);
  const rows = Object.entries(answers).map(([key, text]) => ({
    number: integer(key),
    text,
    percent: total ? Math.round(((counts[key] ?? 0) * 100) / total) : 0,
  }));
  return {
    total,
    rows: rows
      .filter(({ number }) => !Number.isNaN(number))
      .sort((one, other) => one.number - other.number),
  };
}
