/*
 * Offers what can be done with an enlarged card: give it away, throw it away, or exchange copies
 * for a gold card. The first two open an overlay through the store and then let the enlarged card
 * close beneath it, with `isCovered` starting the timer. The exchange happens in place, and its
 * button follows the size of the pile in the store. Which buttons appear depends on `sn` and on
 * whether the pile still has copies.
 */
import { useState, type ReactElement } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { GOLD_PRICE } from '@/core/contest/rules';
import { rel } from '@/core/deviceMetrics';
import { openOverlay } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Image } from '@/ui/pictures/Image';
import { Picture } from '@/ui/pictures/Picture';
import { B } from '@/ui/text/textStyles';
import { useTimeout } from '@/ui/useTimeout';
import { CardRecycleView } from '../giving/CardRecycleView';
import { CardShareView } from '../giving/CardShareView';
import { GoldSymbol } from '../parts/GoldSymbol';
import { useSpending } from '../parts/useSpending';
import { exchangeCard } from '../state/moveCopies';
import { pileOf } from '../state/selectors';

/**
 * How many milliseconds an overlay needs to cover the enlarged card. Then the card can close
 * unseen.
 */
const CLOSES_AFTER = 500;

const RoundButton = (props: { picture: number; text: string; onPress: () => void }) => (
  <Pressable role="button" onPress={props.onPress} style={styles.round}>
    <Picture source={props.picture} style={styles.picture} />
    <B style={styles.label}>{props.text}</B>
  </Pressable>
);

/**
 * The button doubles as a progress display. Below the price it is disabled and shows how many
 * copies the pile has, and from exactly `GOLD_PRICE` copies on it turns golden and can be pressed.
 */
function GoldButton({ id }: { id: string }) {
  const t = useTexts('cards.card_view');
  // While an exchange is running, `isSpending` keeps the button disabled, so a second tap can't
  // start another one with the same copies.
  const { spend, isSpending } = useSpending(id, 1000);
  const pile = useAppSelector((state) => pileOf(state, id));
  const isEnough = pile >= GOLD_PRICE;
  return (
    <Pressable
      role="button"
      disabled={!isEnough || isSpending}
      onPress={() =>
        spend(exchangeCard(id), { news: t('new_gold', 'Du har fått ett nytt guldkort!') })
      }
      style={styles.frame}
    >
      <Image source={require('@/assets/img/rezeduzi/border.jpg')} style={StyleSheet.absoluteFill} />
      <View style={[styles.face, isEnough && styles.golden]}>
        {isEnough && (
          <Image
            source={require('@/assets/img/rezeduzi/gold.jpg')}
            style={StyleSheet.absoluteFill}
          />
        )}
        <B numberOfLines={1} style={[styles.label, isEnough && styles.onGold]}>
          {isEnough ? t('btn_create_gold', 'Skapa guldkort!') : t('cards_left', 'Kvar till guld')}
        </B>
        <View style={[styles.pill, isEnough && styles.whitePill]}>
          <B style={styles.label}>{`${pile}/${GOLD_PRICE}`}</B>
          <GoldSymbol star={rel(10)} style={styles.symbol} />
        </View>
      </View>
    </Pressable>
  );
}

interface Props {
  id: string;
  /** 0 for the pile of copies without a serial number. */
  sn: number;
  /** Closes the enlarged card, after a button has opened another view over it. */
  close: () => void;
  /**
   * The caller places the row and sets its width. The height comes from `styles.row`.
   */
  style: StyleProp<ViewStyle>;
}

/** The buttons of an enlarged card. A copy with a serial number can only be given away. */
export function CardActions({ id, sn, close, style }: Props) {
  const t = useTexts('cards.card_view');
  const dispatch = useDispatch();
  // Only the pile can run out here, for instance when an exchange takes its last copies. With a
  // serial number such as 12, `!sn` is false and the pile isn't looked at. Once the pile is gone,
  // the gold button remains alone and shows a count of 0.
  const isGone = useAppSelector((state) => !sn && !pileOf(state, id));
  const [isCovered, setCovered] = useState(false);
  // The delay stays null until a button has opened an overlay, so the card isn't closed by this
  // timer before that.
  useTimeout(close, isCovered ? CLOSES_AFTER : null);

  const open = (view: ReactElement) => {
    dispatch(openOverlay(view));
    setCovered(true);
  };
  // Each text serves both as the label of the button and as the name of the overlay that it opens,
  // so the two can't differ.
  const [give, recycle] = [t('btn_give', 'Ge bort'), t('btn_recycle', 'Släng')];

  return (
    <View style={[styles.row, style]}>
      {!isGone && (
        <RoundButton
          picture={require('@/assets/img/rezeduzi/give_away.png')}
          text={give}
          onPress={() => open(<CardShareView overlayName={give} cardId={id} sn={sn} />)}
        />
      )}
      {!sn && <GoldButton id={id} />}
      {!sn && !isGone && (
        <RoundButton
          picture={require('@/assets/img/rezeduzi/remove.png')}
          text={recycle}
          onPress={() => open(<CardRecycleView overlayName={recycle} cardId={id} />)}
        />
      )}
    </View>
  );
}

/**
 * The frame's padding of 4 leaves a rim of the border picture visible around the face, and the
 * radii fit each other: 16 outside less 4 gives 12 inside. The symbol hangs over the corner of the
 * pill. It starts 5 to the left and is 19 wide, so it ends at 14, within the left padding of 20,
 * and leaves 6 before the count. All these numbers go through `rel`.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', height: rel(84), gap: rel(20) },
  round: { alignItems: 'center', justifyContent: 'space-between' },
  picture: { width: rel(60), height: rel(60) },
  label: { fontSize: rel(16), lineHeight: rel(20), color: baseColors.black },
  frame: { flex: 1, padding: rel(4), borderRadius: rel(16), overflow: 'hidden' },
  face: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(8),
    borderRadius: rel(12),
    overflow: 'hidden',
    backgroundColor: 'white',
  },
  // Shown until the texture has loaded.
  golden: { backgroundColor: '#c9820a' },
  onGold: { color: 'white' },
  pill: {
    paddingVertical: rel(3),
    paddingLeft: rel(20),
    paddingRight: rel(12),
    borderRadius: 99,
    backgroundColor: baseColors.lightgray,
  },
  whitePill: { backgroundColor: 'white' },
  symbol: { position: 'absolute', top: -rel(4), left: -rel(5), width: rel(19), height: rel(25) },
});
