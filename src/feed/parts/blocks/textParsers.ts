import { get as emojiNamed } from 'node-emoji';

export type Piece = string | { url: string };

const hasLetter = (text: string) => text.toLowerCase() !== text.toUpperCase();

/** Turns short names into emoji and drops the unknown ones. A time or a smiley is no name. */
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

/** The editors' tool writes "address|label" with everything escaped, some of it twice. */
const LINK = /(https?:\/\/\S+?%7C.*|https?:\/\/\S+)/;

function linkOf(found: string): Piece {
  const once = decoded(found.split('%7C')[0]);
  return once ? { url: decoded(once) ?? once } : found;
}

/** Cuts a text at its addresses, and hands the words between them to `prepare`. */
export const parseLinks = (text: string, prepare: (words: string) => string): Piece[] =>
  text
    .split(LINK)
    .map((piece, index) => (index % 2 ? linkOf(piece) : prepare(piece)))
    .filter((piece) => piece !== '');
