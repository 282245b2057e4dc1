import { integer } from '@/core/values/numbers';

/** A picture in a text: "address,width,height", with the size in points. */
export interface NamedPicture {
  address: string;
  width: number;
  height: number;
}

export function readPicture(text: string, usual: Omit<NamedPicture, 'address'>): NamedPicture {
  const [address, width, height] = text.split(',');
  const measure = (given: string) => Math.max(integer(given), 0);
  return { address, width: measure(width) || usual.width, height: measure(height) || usual.height };
}

type ParsedMessage = { text: string } & (
  | { image: string; imageUrl: string; imageWidth: number; imageHeight: number }
  | { image: null; imageUrl: null; imageWidth: null; imageHeight: null }
);

/**
 * Finds the picture tags. It also matches a "[[" without a "]]", together with the rest of the
 * line. Otherwise that rest would be searched again for each further "[[", which takes long in a
 * text full of them.
 */
const TAG = /\[\[(?:(.+?)\]\]|.*)/g;

/** Takes the first picture tag, "[[address,width,height]]", out of a text. */
export function parseMessage(text: string): ParsedMessage {
  const tag = [...text.matchAll(TAG)].find(([, picture]) => picture);
  if (!tag) return { text, image: null, imageUrl: null, imageWidth: null, imageHeight: null };
  const { address, width, height } = readPicture(tag[1], { width: 360, height: 480 });
  return {
    text: text.replace(tag[0], ''),
    image: tag[0],
    imageUrl: address,
    imageWidth: width,
    imageHeight: height,
  };
}

const CHAT_TAIL = 'CHAT?';

/** Splits a post such as "Ask Liv! CHAT?lr1" into its text and the id of the chat that it opens. */
export function parseQuery(text: string): { textContent: string; url: string | null } {
  const at = text.indexOf(CHAT_TAIL);
  if (at < 0) return { textContent: text, url: null };
  return { textContent: text.slice(0, at), url: text.slice(at + CHAT_TAIL.length) };
}

/** Removes one line break at the end. */
export const trimString = (text: string): string => text.replace(/\r?\n$/, '');
