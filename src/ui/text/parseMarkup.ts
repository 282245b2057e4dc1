/** A tag of a text, such as [link ext="https://…"]here[/link], and its content. */
export interface MarkupTag {
  name: string;
  attributes: Record<string, string | undefined>;
  content: string;
}

/*
 * The texts are downloaded, so any mistake may be in them. If a pattern could fit the same text in
 * many ways, a wrong tag might keep the app busy for minutes. So each of these patterns fits an
 * opening tag in at most one way, and never goes past the next "[".
 */
const VALUE = String.raw`"[^"[]*"|'[^'[]*'|[^\s[\]"'][^\s[\]]*`;
const ATTRIBUTE = new RegExp(String.raw`([\w-]+)=(${VALUE})`, 'g');

const attributesIn = (text: string) =>
  Object.fromEntries(
    [...text.matchAll(ATTRIBUTE)].map(([, name, value]) => [
      name,
      value.startsWith('"') ? value.slice(1, -1) : value,
    ]),
  );

/** Splits a text at the tags with these names. All other brackets are plain text. */
export function parseMarkup(text: string, names: string[]): (string | MarkupTag)[] {
  const opening = new RegExp(
    String.raw`\[(${names.join('|')})((?:\s+[\w-]+=(?:${VALUE}))*)\s*\]`,
    'gi',
  );
  const parts: (string | MarkupTag)[] = [];
  /**
   * Names of tags that aren't closed in the rest of the text. A text may have thousands of such
   * tags, and searching for the end of each would take too long.
   */
  const unclosed = new Set<string>();
  let end = 0;
  for (let tag = opening.exec(text); tag; tag = opening.exec(text)) {
    const [whole, given, attributes] = tag;
    const name = given.toLowerCase();
    if (unclosed.has(name)) continue;
    const closing = new RegExp(String.raw`\[/${name}\]`, 'gi');
    const start = (closing.lastIndex = tag.index + whole.length);
    const last = closing.exec(text);
    if (!last) {
      unclosed.add(name);
      continue;
    }
    if (tag.index > end) parts.push(text.slice(end, tag.index));
    const content = text.slice(start, last.index);
    parts.push({ name, attributes: attributesIn(attributes), content });
    end = opening.lastIndex = closing.lastIndex;
  }
  if (end < text.length) parts.push(text.slice(end));
  return parts;
}
