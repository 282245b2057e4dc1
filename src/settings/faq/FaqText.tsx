/*
 * Turns a text with markup into paragraphs and blocks. The two maps of tags drive both halves of
 * the work: their keys tell `cutAnswer` where to cut, and their components draw what was cut. A
 * link to the terms reaches the screen around it through a context.
 */
import { createContext, use, type ComponentType } from 'react';
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { LinkTag } from '@/ui/text/LinkTag';
import { MarkupParts } from '@/ui/text/Markup';
import type { MarkupTag } from '@/ui/text/parseMarkup';
import { TextLink } from '@/ui/text/TextLink';
import { B, I, P } from '@/ui/text/textStyles';
import { BulletTag, HeartTag, Ranking } from './blocks';
import { cutAnswer } from './cutAnswer';

/** Opens the terms from a text of the FAQ. */
export const OpenTerms = createContext(() => {});

/**
 * Markup hands a tag its content but no callback, so the action comes from the context. Outside a
 * provider, the default does nothing.
 */
const TermsTag = ({ content }: MarkupTag) => (
  <TextLink onPress={use(OpenTerms)} style={styles.link}>
    {content}
  </TextLink>
);

type Tags = Record<string, ComponentType<MarkupTag>>;
/**
 * A tag added here is known to the cutting and to the drawing at once. One that stands between
 * paragraphs belongs in `blocks`.
 */
const inline: Tags = {
  b: ({ content }) => <B>{content}</B>,
  i: ({ content }) => <I>{content}</I>,
  link: (tag) => <LinkTag {...tag} style={styles.link} />,
  terms: TermsTag,
};
const blocks: Tags = { bullets: BulletTag, ranking: Ranking, heart: HeartTag };

/**
 * An answer of the FAQ, or the text below all answers: paragraphs with markup, and blocks such as
 * lists between them.
 */
export function FaqText({ children, style }: { children: string; style?: StyleProp<TextStyle> }) {
  return cutAnswer(children, Object.keys(inline), Object.keys(blocks)).map((piece, index) => {
    // An array is a run of inline parts for one paragraph. Anything else is a single block, whose
    // name picks its component.
    if (!Array.isArray(piece)) {
      const Block = blocks[piece.name];
      return <Block key={index} {...piece} />;
    }
    return (
      <P key={index} style={[styles.paragraph, style]}>
        <MarkupParts parts={piece} tags={inline} />
      </P>
    );
  });
}

const styles = StyleSheet.create({
  paragraph: {
    fontSize: rel(16),
    lineHeight: rel(22),
    textAlign: 'left',
    color: baseColors.darkgray,
  },
  link: { fontSize: rel(16), lineHeight: rel(22), color: '#50066f' },
});
