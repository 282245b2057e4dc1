import { get as emojiNamed } from 'node-emoji';

export type Piece = string | { url: string };

const hasLetter = (text: string) => text.toLowerCase() !== text.toUpperCase();

/**
 * Turns names such as ":heart:" into emoji, and removes unknown ones, but not the ":30:" in a time.
 */
export const parseEmojis = (text: string): string =>
  text.replace(
    /:([^:\s]+):/g,
    (code, name: string) => emojiNamed(name) ?? (hasLetter(name) ? '' : code),
  );

function decoded(address: string): string | undefined {
  try {
    return decodeURIComponent(address);
  } catch {
    return undefined;
  }
}

/** What may come right after a web address, in the sentence around it. */
const AFTER = String.raw`.,:;!?)\]>"'”’»`;

/** Brackets and quotes that begin in the address itself, and so belong to it. */
const OWN = String.raw`\([^\s()]*\)|\[[^\s[\]]*\]|"[^\s"]*"|'[^\s']*'`;

/**
 * Finds a web address. The editors' tool may write "address|label", with everything percent-encoded
 * and some of it twice. The label takes the rest of the line, and isn't shown. An address without a
 * label ends before a space, or before the punctuation of its sentence.
 */
const LINK = new RegExp(
  String.raw`(https?(?:://|%3A%2F%2F)(?:\S+?%7C.*|(?:[${AFTER}]*?(?:${OWN}|[^\s${AFTER}]))+))`,
);

function linkOf(found: string): Piece {
  const once = decoded(found.split('%7C')[0]);
  return once ? { url: decoded(once) ?? once } : found;
}

/** Splits a text at its web addresses. */
export const parseLinks = (text: string, prepare: (words: string) => string): Piece[] =>
  text
    .split(LINK)
    .map((piece, index) => (index % 2 ? linkOf(piece) : prepare(piece)))
    .filter((piece) => piece !== '');
