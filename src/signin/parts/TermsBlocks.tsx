/*
 * Turns the blocks of the terms, which the store holds, into headings, lists and paragraphs.
 * `TermsBlocks` joins the two lists and gives each block to `Block`, which picks an element by the
 * block's type. In paragraphs, `mailParts` finds the e-mail address, which becomes a link that
 * opens a `mailto:` address.
 */
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';

import type { TermsBlock } from '@/core/contest/appFiles';
import { isPhone, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { links } from '@/device/network/links';
import { TextLink } from '@/ui/text/TextLink';
import { B, H1, P } from '@/ui/text/textStyles';
import { mailParts } from './mailParts';

/** `text` is the style of all texts, headings too. The other styles add to it. */
export type TermsLook = Record<'text' | 'h1' | 'h2' | 'link', StyleProp<TextStyle>>;

/**
 * The type is compared in lower case, so `H2` and `h2` look alike. A missing or unknown type is
 * shown as a paragraph, or not at all if its content is empty or no string.
 */
function Block({
  block: { type, content, children = [] },
  look,
}: {
  block: TermsBlock;
  look: TermsLook;
}) {
  // Comes first in each style list, so the styles of a heading or paragraph override it. For an
  // `h2`, `look.h2` comes after `styles.heading` and can change its size; an `h3` has no entry in
  // `look` and keeps the size from `heading`.
  const text = [styles.text, look.text];
  switch (type?.toLowerCase()) {
    case 'h1':
      return <H1 style={[text, look.h1]}>{content}</H1>;
    case 'h2':
      return <B style={[text, styles.heading, look.h2]}>{content}</B>;
    case 'h3':
      return <B style={[text, styles.heading]}>{content}</B>;
    // A list shows the `content` of its children and nothing of its own. Without children, it is
    // an empty view.
    case 'ul':
      return (
        <View style={!isPhone && styles.indented}>
          {children.map((item, index) => (
            <View key={index} style={styles.item}>
              <P style={[text, styles.bullet]}>•</P>
              <P style={[text, styles.itemText]}>{item.content}</P>
            </View>
          ))}
        </View>
      );
    default:
      if (typeof content !== 'string' || !content) return null;
      return (
        <P style={[text, styles.paragraph]}>
          {mailParts(content).map((part, index) =>
            part.isAddress ? (
              <TextLink
                key={index}
                onPress={() => void links.open(`mailto:${part.text}`)}
                style={look.link}
              >
                {part.text}
              </TextLink>
            ) : (
              part.text
            ),
          )}
        </P>
      );
  }
}

/** The terms of the contest, then those of the account, as one text. */
export function TermsBlocks({ look }: { look: TermsLook }) {
  // Read with two selectors, because one that joined the lists would return a new array each time,
  // and the component would render again after every change in the store.
  const contest = useAppSelector(({ app }) => app.termsKvintoContent);
  const account = useAppSelector(({ app }) => app.termsContent);
  return [...contest, ...account].map((block, index) => (
    <Block key={index} block={block} look={look} />
  ));
}

const styles = StyleSheet.create({
  text: { textAlign: 'left' },
  heading: { marginBottom: 5, fontSize: rel(14), lineHeight: rel(20) },
  paragraph: { marginBottom: 20 },
  item: { flexDirection: 'row', marginBottom: 20 },
  itemText: { flex: 1 },
  bullet: { width: 20 },
  indented: { marginLeft: rel(20) },
});
