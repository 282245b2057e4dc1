import type { ComponentType } from 'react';

import { filled } from '@/core/texts/texts';
import { parseMarkup, type MarkupTag } from './parseMarkup';

interface Props {
  children: string;
  /** What draws each tag, by its name in lower case. */
  tags: Record<string, ComponentType<MarkupTag>>;
  /** Put into the text's places after its tags are read: brackets in them are plain text. */
  values?: Record<string, string>;
}

/** A text whose tags become elements of their own; it belongs inside a paragraph. */
export function Markup({ children, tags, values }: Props) {
  return (
    <MarkupParts parts={parseMarkup(children, Object.keys(tags))} tags={tags} values={values} />
  );
}

/** The same for a text that has been cut at its tags already. */
export function MarkupParts({
  parts,
  tags,
  values,
}: Omit<Props, 'children'> & { parts: (string | MarkupTag)[] }) {
  return parts.map((part, index) => {
    if (typeof part === 'string') return filled(part, values);
    const Tag = tags[part.name];
    return <Tag key={index} {...part} content={filled(part.content, values)} />;
  });
}
