import type { ComponentType } from 'react';

import { parseMarkup, type MarkupTag } from './parseMarkup';

interface Props {
  children: string;
  /** What draws each tag, by its name in lower case. */
  tags: Record<string, ComponentType<MarkupTag>>;
}

/** A text whose tags become elements of their own; it belongs inside a paragraph. */
export function Markup({ children, tags }: Props) {
  return parseMarkup(children, Object.keys(tags)).map((part, index) => {
    if (typeof part === 'string') return part;
    const Tag = tags[part.name];
    return <Tag key={index} {...part} />;
  });
}
