import { parseMarkup, type MarkupTag } from '@/ui/text/parseMarkup';

/** A paragraph, as its texts and the tags among them, or a tag that is a block of its own. */
export type Piece = (string | MarkupTag)[] | MarkupTag;

const isBlank = (part: string | MarkupTag) => typeof part === 'string' && !part.trim();

/** A phone can't lay out a view inside a text, so an answer is cut wherever a block stands. */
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

/** An item counts once it is closed, and only in lower case. */
export const itemsIn = (content: string): string[] =>
  content
    .replace(/\[item\]/gi, '')
    .split('[/item]')
    .slice(0, -1)
    .map((item) => item.replace(/&quot;/gi, '"'));

/** The viewer groups that a `heart` tag asks for. */
export function groupsIn({ alla, jury = '0' }: MarkupTag['attributes']): number[] {
  const wanted = parseInt(jury.replaceAll("'", ''), 10);
  return [1, 2, 3, 4, 5, 6, 7].filter((group) => alla || group === wanted);
}
