import { StyleSheet, View } from 'react-native';

import { GOLD_PRICE } from '@/core/contest/rules';
import { isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Image } from '@/ui/pictures/Image';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';
import { heightOf } from './cardSizes';
import { GoldSymbol } from './GoldSymbol';

export interface MetaOptions {
  /** Hides the rarity and the serial number. */
  minimal?: boolean;
  /** As `minimal`, but ignores `showSn`. */
  limited?: boolean;
  /** Shows the serial number even with `minimal`. */
  showSn?: boolean;
  /** For the enlarged card, whose rarity and serial number are further from the edge. */
  isSingle?: boolean;
}

interface Props extends MetaOptions {
  card: { rarityName?: string; unNumbered?: number };
  sn: number;
  width: number;
  color: string;
}

/** The keys of the texts for each rarity. A card names its rarity in Swedish. */
const RARITIES = [
  ['card_very_common', 'Mycket vanligt'],
  ['card_common', 'Vanligt'],
  ['card_uncommon', 'Ovanligt'],
  ['card_very_uncommon', 'Mycket ovanligt'],
  ['card_rare', 'Sällsynt'],
  ['card_very_rare', 'Oerhört sällsynt'],
] as const;

/**
 * On a tile narrower than this, the card's title fills the whole lower end. So the serial number
 * lies on the picture.
 */
const NARROW = 120;

function CountBadge({ count }: { count: number }) {
  const { main } = useJuryColors();
  const isGold = count >= GOLD_PRICE;
  return (
    <View testID="copies" style={[styles.badge, { backgroundColor: main }, isGold && styles.gold]}>
      {isGold && (
        <Image source={require('@/assets/img/rezeduzi/gold.jpg')} style={StyleSheet.absoluteFill} />
      )}
      <B white style={styles.count}>
        {count}
      </B>
      {isGold && <GoldSymbol star={rel(8)} style={styles.symbol} />}
    </View>
  );
}

/**
 * The lowest row on a card's front, with the rarity and the serial number. Copies without a serial
 * number are counted in a badge.
 */
export function MetaInfo(props: Props) {
  const { card, sn, width, color, minimal, limited, showSn, isSingle } = props;
  const t = useTexts('cards.general');
  const { rarityName = '', unNumbered = 0 } = card;
  const rarity = RARITIES.find(([, name]) => name.toLowerCase() === rarityName.toLowerCase());
  const hasRarity = !minimal && !limited && sn >= 0;
  const hasSerial = sn > 0 && (hasRarity || !!(minimal && showSn));
  const raised = hasRarity && sn > 0 && (isSingle ? styles.raisedSingle : styles.raised);
  // On a small phone, this row must lie lower, or the card's title would reach down to it.
  const lowered = raised && isPhone && { bottom: Math.min(raised.bottom, 0.07 * heightOf(width)) };
  const isTagged = !hasRarity && width < NARROW;
  return (
    <>
      {(hasRarity || hasSerial) && (
        <View
          style={[
            styles.row,
            raised,
            lowered,
            !hasRarity && styles.onTile,
            isTagged && styles.onPicture,
          ]}
        >
          <Text style={[styles.small, { color }]}>
            {hasRarity && rarity && t(rarity[0], rarity[1]).toUpperCase()}
          </Text>
          {hasSerial && (
            <Text style={[styles.small, isTagged ? styles.tag : { color }]}>#{sn}</Text>
          )}
        </View>
      )}
      {sn === 0 && unNumbered > 0 && <CountBadge count={unNumbered} />}
    </>
  );
}

/** Lifts the row above the card's frame, which is wider on the larger cards of a tablet. */
const RAISED = isPhone ? rel(20) : 32;

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 10,
    right: 10,
    bottom: 10,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  raised: { left: rel(30), right: rel(30), bottom: RAISED + rel(10) },
  raisedSingle: { left: rel(35), right: rel(35), bottom: RAISED + rel(15) },
  // Keeps the serial number clear of the frame, which grows with the tile.
  onTile: { right: '10%', bottom: '7.5%' },
  onPicture: { bottom: '25%' },
  tag: { paddingHorizontal: 3, color: 'white', backgroundColor: 'rgba(0, 0, 0, 0.65)' },
  small: { fontSize: 10 },
  badge: {
    position: 'absolute',
    top: '-4.5%',
    right: '-3%',
    justifyContent: 'center',
    paddingLeft: rel(14),
    paddingRight: rel(14),
    paddingVertical: rel(10),
    borderRadius: rel(8),
  },
  gold: {
    paddingRight: rel(42),
    paddingVertical: rel(12),
    borderRadius: rel(12),
    overflow: 'hidden',
  },
  count: { fontSize: rel(22), lineHeight: rel(22) },
  symbol: {
    position: 'absolute',
    right: rel(15),
    width: rel(20),
    height: rel(32),
  },
});
