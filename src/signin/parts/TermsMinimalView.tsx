import { ScrollView, StyleSheet, View } from 'react-native';

import type { TermsBlock } from '@/core/contest/appFiles';
import { android, isPhone, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { links } from '@/device/network/links';
import { baseColors } from '@/ui/colorStyles';
import { B, H1, P } from '@/ui/text/textStyles';
import { mailParts } from './mailParts';

function Paragraph({ content }: { content: string }) {
  return (
    <P style={[styles.text, styles.paragraph]}>
      {mailParts(content).map(({ text, isAddress }, index) =>
        isAddress ? (
          <P
            key={index}
            role="link"
            onPress={() => void links.open(`mailto:${text}`)}
            style={styles.link}
          >
            {text}
          </P>
        ) : (
          text
        ),
      )}
    </P>
  );
}

function List({ items = [] }: { items?: TermsBlock[] }) {
  return (
    <View style={!isPhone && styles.indented}>
      {items.map(({ content }, index) => (
        <View key={index} style={styles.item}>
          <P style={[styles.text, styles.bullet]}>•</P>
          <P style={[styles.text, styles.itemText]}>{content}</P>
        </View>
      ))}
    </View>
  );
}

interface Look {
  /** As in the sheet where one signs in. */
  hasCentredHeadings?: boolean;
}

function Block({ type, content, children, hasCentredHeadings }: TermsBlock & Look) {
  switch (type?.toLowerCase()) {
    case 'h1':
      return (
        <H1 style={[styles.text, styles.h1, hasCentredHeadings && styles.middle]}>{content}</H1>
      );
    case 'h2':
      return <B style={[styles.text, styles.heading, styles.h2]}>{content}</B>;
    case 'h3':
      return <B style={[styles.text, styles.heading]}>{content}</B>;
    case 'ul':
      return <List items={children} />;
    default:
      return typeof content === 'string' && content ? <Paragraph content={content} /> : null;
  }
}

/** The contest's terms of use, then those of the account, as one text. */
export function TermsMinimalView({ hasCentredHeadings }: Look) {
  const contest = useAppSelector(({ app }) => app.termsKvintoContent);
  const account = useAppSelector(({ app }) => app.termsContent);
  return (
    <ScrollView
      style={styles.scroll}
      contentContainerStyle={[
        styles.content,
        hasCentredHeadings && styles.belowEdge,
        !isPhone && styles.centred,
      ]}
      showsHorizontalScrollIndicator={false}
    >
      {[...contest, ...account].map((block, index) => (
        <Block key={index} {...block} hasCentredHeadings={hasCentredHeadings} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  scroll: { width: '100%', flex: 1 },
  content: { paddingBottom: 80 },
  /** The sheet fades whatever touches its upper edge. */
  belowEdge: { paddingTop: rel(24) },
  centred: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  text: { color: baseColors.black, textAlign: 'left' },
  h1: { marginBottom: 5, fontSize: rel(18) },
  middle: { textAlign: 'center' },
  heading: { marginBottom: 5, fontSize: rel(14), lineHeight: rel(20) },
  h2: { fontSize: rel(16) },
  paragraph: { marginBottom: 20 },
  item: { flexDirection: 'row', marginBottom: 20 },
  itemText: { flex: 1 },
  bullet: { width: 20 },
  indented: { marginLeft: rel(20) },
  link: { fontSize: rel(!isPhone && android ? 12 : 14), textDecorationLine: 'underline' },
});
