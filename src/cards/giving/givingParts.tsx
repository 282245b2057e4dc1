import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { headRoom, height, isPhone, rel, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { baseColors } from '@/ui/colorStyles';
import { toTheEdge } from '@/ui/pages/toTheEdge';
import { Markup } from '@/ui/text/Markup';
import type { MarkupTag } from '@/ui/text/parseMarkup';
import { Title } from '@/ui/text/FirstHeading';
import { Text } from '@/ui/text/Text';
import { Theme } from '@/ui/theme/Theme';
import { Layout } from '../parts/Layout';
import { Wash } from '../parts/Wash';

const CARD = width / (height <= 640 ? 3.4 : isPhone ? 3 : 2.88);

/** The props of a view in an overlay. The overlay reads `overlayName`, and adds `closeOverlay`. */
export interface InOverlay {
  overlayName?: string;
  closeOverlay?: () => void;
}

const tags = { b: ({ content }: MarkupTag) => <Text style={styles.heavy}>{content}</Text> };

/** Draws "Ta bort [B]3[/B] kort" with the number in bold. Use it inside a text or a button. */
export const WithNumber = ({ text }: { text: string }) => <Markup tags={tags}>{text}</Markup>;

interface SheetProps {
  cardId: string;
  /** The style of the area around the card. */
  cardStyle: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Shows a card above the `children`, even when the viewer has no copy left. */
export function CardSheet({ cardId, cardStyle, children }: SheetProps) {
  const card = useAppSelector(({ rezeduzi3 }) => rezeduzi3.cardInfo?.[cardId]);
  return (
    <View style={styles.sheet}>
      <Theme.BackgroundImage style={styles.ground} />
      <View accessible style={[styles.card, cardStyle]}>
        {card && <Layout card={card} width={CARD} minimal />}
      </View>
      {children}
    </View>
  );
}

/** Says how many copies of a card, or which one, the viewer is about to give away or remove. */
export const Band = (props: { text: string; height: number; children?: ReactNode }) => (
  <View style={[styles.band, { height: props.height }]}>
    <Theme.BackgroundImage style={styles.bandGround} />
    <Wash from={0.6} between={[[0.7, 0]]} />
    <Text role="heading" style={styles.header}>
      <WithNumber text={props.text} />
    </Text>
    <Title>{props.text.replace(/\[\/?b\]/gi, '')}</Title>
    {props.children}
  </View>
);

export const Panel = (props: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[styles.panel, props.style]}>{props.children}</View>
);

const styles = StyleSheet.create({
  heavy: { fontFamily: 'Kanto-Black' },
  sheet: { flex: 1, ...toTheEdge, overflow: 'hidden' },
  ground: { top: -height / 10 },
  card: { alignItems: 'center', justifyContent: 'center', marginTop: headRoom },
  band: { justifyContent: 'center', gap: rel(10), overflow: 'hidden', userSelect: 'none' },
  bandGround: { top: -height / 4, bottom: -height / 2 },
  header: {
    fontFamily: 'Kanto-Regular',
    fontSize: rel(26),
    lineHeight: rel(29),
    color: baseColors.black,
    textAlign: 'center',
  },
  panel: { flex: 1, backgroundColor: 'rgba(255, 255, 255, 0.7)' },
});
