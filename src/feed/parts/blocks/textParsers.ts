import { get as emojiNamed } from 'node-emoji';

export type Piece = string | { url: string };

const hasLetter = (text: string) => text.toLowerCase() !== text.toUpperCase();

/**
 * Turns names such as ":heart:" into emoji, and removes unknown ones. A time or a smiley isn't a
 * name.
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

/** What may come right after an address, in the sentence around it. */
const AFTER = String.raw`.,:;!?)\]>"'”’»`;

/** Brackets and quotes that begin in the address itself, and so belong to it. */
const OWN = String.raw`\([^\s()]*\)|\[[^\s[\]]*\]|"[^\s"]*"|'[^\s']*'`;

/**
 * The editors' tool writes "address|label", with everything percent-encoded and some of it twice.
 * Without a label, the sentence may go on or end right after the address.
 */
const LINK = new RegExp(
  String.raw`(https?(?:://|%3A%2F%2F)(?:\S+?%7C.*|(?:[${AFTER}]*?(?:${OWN}|[^\s${AFTER}]))+))`,
);

function linkOf(found: string): Piece {
  const once = decoded(found.split('%7C')[0]);
  return once ? { url: decoded(once) ?? once } : found;
}

/** Splits a text at its addresses. The words between them go through `prepare`. */
export const parseLinks = (text: string, prepare: (words: string) => string): Piece[] =>
  text
    .split(LINK)
    .map((piece, index) => (index % 2 ? linkOf(piece) : prepare(piece)))
    .filter((piece) => piece !== '');
