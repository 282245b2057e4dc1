/*
 * Draws the front or the back of a card at a given width. `Layout` takes the published themes from
 * the store, picks the look, and derives the scale and whether the copy is numbered. It hands
 * these to `Front` or `Back`, and then adds the row with rarity and serial number, the frame and
 * the badges. Later children are painted over earlier ones, so the order of the elements is the
 * order of the layers. On the front, the card's own picture therefore lies beneath the theme's
 * sheet.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppSelector } from '@/core/store/useAppSelector';
import { notSelectable } from '@/device/touch/notSelectable';
import { Image } from '@/ui/pictures/Image';
import { Picture } from '@/ui/pictures/Picture';
import { Text } from '@/ui/text/Text';
import { CARD_PICTURE, getImageFile } from '../state/keptPictures';
import type { CardInfo } from '../state/records';
import { Badges } from './Badges';
import { boxOf, heightOf, sizeFactor } from './cardSizes';
import { lookOf, type Look } from './cardThemes';
import { MetaInfo, type MetaOptions } from './MetaInfo';
import { useKeptPicture } from './useKeptPicture';

/** What is drawn on a card. */
export type FaceCard = Partial<CardInfo> & { unNumbered?: number };

interface Props extends MetaOptions {
  card: FaceCard;
  width: number;
  side?: 'front' | 'back';
  /**
   * The serial number of the copy. 0 stands for the pile of copies without one. Missing if no copy
   * in particular is meant.
   */
  sn?: number;
  /** For a card in an album's stack: puts a white ground behind a copy with a serial number. */
  inStack?: boolean;
  /** For a large card: the shine on its badges follows the tilt of the phone. */
  isBig?: boolean;
}

interface SideProps {
  card: FaceCard;
  look: Look;
  /** By how much texts and badges are scaled. */
  p: number;
  /**
   * True only for a serial number above 0. The pictures then shrink to 90% to make room for the
   * frame.
   */
  isNumbered: boolean;
}

const HEADLINE = 18;

const numberOf = ({ cardNumber }: FaceCard) => `${cardNumber || ''}. `;
export const titleOf = ({ title = '' }: FaceCard) => title.toUpperCase();

/**
 * Until a source is found, only the black ground of `artist` shows. `Front` sets the card's id as
 * `key`, since the hook would otherwise keep the previous card's picture.
 */
function CardImage({ card }: { card: FaceCard }) {
  const { uri, sfv } = card.images?.big ?? {};
  const source = useKeptPicture(getImageFile, uri, sfv);
  return (
    <View style={styles.artist}>
      {source && <Image source={source} contentFit="cover" style={styles.fill} />}
    </View>
  );
}

/**
 * In React Native, `require` gives a bundled picture as a number, while a picture from the server
 * is an object with a `uri`. Only the latter gets its corners rounded here.
 */
const Sheet = ({ source }: { source: Look['front'] }) =>
  typeof source === 'number' ? (
    <Picture source={source} style={styles.fill} />
  ) : (
    <Image source={source} contentFit="contain" style={[styles.fill, styles.rounded]} />
  );

function Front({ card, look, p, isNumbered, height }: SideProps & { height: number }) {
  // The headline lies outside the view that `inFrame` shrinks, so its position must follow the
  // smaller picture by itself. With a width of 300, the height is 410, and on a tablet `p` is
  // 0.75. A numbered copy in a built-in theme then gets 317.75 + 10 + 3.375 = 331.125, and one
  // without a number 332.1 + 10 + 3.75 = 345.85.
  const inset = look.isCustom ? 0 : (isNumbered ? 4.5 : 5) * p;
  const top = height * (isNumbered ? 0.775 : 0.81) + 10 + inset;
  return (
    <>
      <View style={[styles.fill, isNumbered && styles.inFrame]}>
        <CardImage key={card.id} card={card} />
        <Sheet source={(card.variant === 'foil' && look.foil) || look.front} />
      </View>
      <Text
        style={[
          styles.headline,
          isNumbered && styles.framedHeadline,
          look.headline,
          { top, fontSize: HEADLINE * p },
        ]}
      >
        <Text style={look.number}>{numberOf(card)}</Text>
        {titleOf(card)}
      </Text>
    </>
  );
}

/**
 * In a style array the later entry wins, so `color` and the scaled font sizes must come after the
 * look's own styles. A fact without a label gives its value the whole row; otherwise the label
 * takes 40% of it.
 */
function Back({ card, look, p, isNumbered }: SideProps) {
  const color = look.accentColor;
  return (
    <>
      <View style={[styles.fill, isNumbered && styles.inFrame]}>
        <Sheet source={look.back} />
      </View>
      <View style={[styles.textArea, !look.isCustom && styles.cut]}>
        <Text
          style={[styles.backHeadline, look.regular, { fontSize: HEADLINE * p, paddingTop: 5 * p }]}
        >
          <Text style={[look.headline, look.number]}>{numberOf(card)}</Text>
          <Text style={[look.headline, look.backHeadline]}>{titleOf(card)}</Text>
        </Text>
        <View style={[styles.facts, isNumbered && styles.inFrame]}>
          {card.infoValues?.map(({ showLabel, labelText, infoValue }, at) => (
            <View key={at} style={styles.fact}>
              {!!showLabel && (
                <Text style={[styles.label, look.bold, { color, fontSize: 13 * p }]}>
                  {labelText}
                </Text>
              )}
              <Text style={[styles.value, look.regular, { color, fontSize: 14 * p }]}>
                {infoValue}
              </Text>
            </View>
          ))}
        </View>
      </View>
    </>
  );
}

/** One side of a card, in its theme. It takes no touches. */
export const Layout = memo(function Layout(props: Props) {
  // The default of -1 keeps a missing number apart from 0, the pile: `MetaInfo` shows a rarity
  // only from 0 upwards, and the count of copies only at 0. The remaining options go to it
  // unchanged.
  const { card, width, side = 'front', sn = -1, inStack, isBig, ...options } = props;
  const published = useAppSelector(({ rezeduzi3 }) => rezeduzi3.themes);
  const look = lookOf(card.theme, published);
  const [p, isNumbered, isFront] = [sizeFactor(width), sn > 0, side === 'front'];
  const face = { card, look, p, isNumbered };
  return (
    <View testID={`card-${side}`} style={[styles.face, notSelectable, boxOf(width)]}>
      {isFront && isNumbered && inStack && <View style={[styles.frame, styles.backing]} />}
      {isFront ? <Front {...face} height={heightOf(width)} /> : <Back {...face} />}
      {isFront && <MetaInfo {...options} card={card} sn={sn} width={width} color={look.color} />}
      {isNumbered && (
        <Picture source={require('@/assets/img/rezeduzi/frame_notint.png')} style={styles.frame} />
      )}
      {isFront && card.badges && <Badges codes={card.badges} p={p} isBig={isBig} />}
    </View>
  );
});

/**
 * The frame is 105% of the card and starts 2% outside it, so it reaches 3% past the right and
 * lower edges. Clipping in `face` would cut it off.
 */
const styles = StyleSheet.create({
  face: { pointerEvents: 'none' },
  fill: { ...StyleSheet.absoluteFill },
  rounded: { borderRadius: 6 },
  inFrame: { transform: [{ scale: 0.9 }] },
  frame: { position: 'absolute', top: '-2%', left: '-2%', width: '105%', height: '105%' },
  backing: { backgroundColor: 'rgba(255, 255, 255, 0.7)', borderRadius: 14 },
  artist: {
    width: '100%',
    aspectRatio: CARD_PICTURE.width / CARD_PICTURE.height,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: 'black',
  },
  headline: { position: 'absolute', left: 0, right: 0, textAlign: 'center' },
  // Makes a long title wrap before the frame would cover its ends.
  framedHeadline: { left: '6%', right: '6%' },
  textArea: { position: 'absolute', top: 40, right: 20, bottom: 40, left: 20 },
  cut: { overflow: 'hidden' },
  backHeadline: { marginTop: 10, marginBottom: 20, textAlign: 'center' },
  facts: { gap: 20 },
  fact: { flexDirection: 'row' },
  label: { width: '40%', paddingRight: 12 },
  value: { flex: 1 },
});
