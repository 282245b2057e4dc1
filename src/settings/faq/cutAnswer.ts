import { VIEWER_GROUPS } from '@/core/contest/rules';
import { parseMarkup, type MarkupTag } from '@/ui/text/parseMarkup';

/** A paragraph with its texts and inline tags, or a tag that is a block. */
export type Piece = (string | MarkupTag)[] | MarkupTag;

const isBlank = (part: string | MarkupTag) => typeof part === 'string' && !part.trim();

/**
 * Splits an answer at its blocks, such as lists. Inside a text, a phone would place a block in the
 * middle of a line, like a letter.
 */
export function cutAnswer(text: string, inline: string[], blocks: string[]): Piece[] {
  const pieces: Piece[] = [];
  for (const part of parseMarkup(text, [...inline, ...blocks])) {
    const last = pieces.at(-1);
    if (typeof part !== 'string' && blocks.includes(part.name)) pieces.push(part);
    else if (Array.isArray(last)) last.push(part);
    else pieces.push([part]);
  }
  return pieces.filter((piece) => !Array.isArray(piece) || !piece.every(isBlank));
}

/** The items of a list. Each must end with "[/item]", in lower case. */
export const itemsIn = (content: string): string[] =>
  content
    .replace(/\[item\]/gi, '')
    .split('[/item]')
    .slice(0, -1)
    .map((item) => item.replace(/&quot;/gi, '"'));

/** The viewer groups whose hearts a `heart` tag shows: the one in `jury`, or all with `alla`. */
export function groupsIn({ alla, jury = '0' }: MarkupTag['attributes']): number[] {
  const wanted = parseInt(jury.replaceAll("'", ''), 10);
  return VIEWER_GROUPS.filter((group) => alla || group === wanted);
}
