/**
 * Finds e-mail addresses and plain words. Only an address has the group that begins with the @. If
 * this left out words, the search would begin again at each letter of a long word, and be slow.
 */
const RUN = /[\w.-]+(@[\w.-]+\.[\w-]+)?/g;

export interface TextPart {
  text: string;
  isAddress: boolean;
}

/**
 * Splits a text to show its first e-mail address as a link. If the same address comes again, it is
 * a link there too. Other addresses stay plain text.
 */
export function mailParts(content: string): TextPart[] {
  const found = [...content.matchAll(RUN)].filter(([, host]) => host);
  const address = found[0]?.[0];
  const parts: TextPart[] = [];
  let end = 0;
  for (const match of found) {
    if (match[0] !== address) continue;
    parts.push({ text: content.slice(end, match.index), isAddress: false });
    parts.push({ text: address, isAddress: true });
    end = match.index + address.length;
  }
  parts.push({ text: content.slice(end), isAddress: false });
  return parts.filter(({ text }) => text);
}
