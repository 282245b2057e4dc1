/** A run of letters that may be an address. The group holds what only an address has. */
const RUN = /[\w.-]+(@[\w.-]+\.[\w-]+)?/g;

export interface TextPart {
  text: string;
  isAddress: boolean;
}

/** Splits a text wherever its first e-mail address stands. Other addresses stay plain text. */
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
