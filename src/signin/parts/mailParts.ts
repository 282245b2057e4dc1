/**
 * Finds e-mail addresses, but also plain words, which lack the part from the @ on. A pattern for
 * addresses alone would be slow: in a long word, the search would begin again at each letter.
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
