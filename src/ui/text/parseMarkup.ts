/** A tag of a text, such as [link ext="https://…"]here[/link], and its content. */
export interface MarkupTag {
  name: string;
  attributes: Record<string, string | undefined>;
  content: string;
}

const ATTRIBUTE = /([\w-]+)=(?:"([^"]*)"|('[^']*'|[^\s\]]+))/g;

const attributesIn = (text: string) =>
  Object.fromEntries(
    [...text.matchAll(ATTRIBUTE)].map(([, name, quoted, bare]) => [name, quoted ?? bare]),
  );

/** Splits a text at the tags with these names. All other brackets are plain text. */
export function parseMarkup(text: string, names: string[]): (string | MarkupTag)[] {
  const tag = new RegExp(
    String.raw`\[(${names.join('|')})((?:\s+[\w-]+=(?:"[^"]*"|'[^']*'|[^\s\]]+))*)\s*\]([\s\S]*?)\[/\1\]`,
    'gi',
  );
  const parts: (string | MarkupTag)[] = [];
  let end = 0;
  for (const { index, 0: whole, 1: name, 2: attributes, 3: content } of text.matchAll(tag)) {
    if (index > end) parts.push(text.slice(end, index));
    parts.push({ name: name.toLowerCase(), attributes: attributesIn(attributes), content });
    end = index + whole.length;
  }
  if (end < text.length) parts.push(text.slice(end));
  return parts;
}
