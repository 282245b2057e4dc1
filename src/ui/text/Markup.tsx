import type { ComponentType } from 'react';

import { filled } from '@/core/texts/texts';
import { parseMarkup, type MarkupTag } from './parseMarkup';

interface Props {
  children: string;
  /** The component for each tag, by its name in lower case. */
  tags: Record<string, ComponentType<MarkupTag>>;
  /**
   * Inserted into the placeholders after the tags were parsed, so that brackets in the values are
   * plain text.
   */
  values?: Record<string, string>;
}

/** Draws a text with tags. Put it inside a `Text`. */
export function Markup({ children, tags, values }: Props) {
  return (
    <MarkupParts parts={parseMarkup(children, Object.keys(tags))} tags={tags} values={values} />
  );
}

/** As `Markup`, for a text that is already parsed. */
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
