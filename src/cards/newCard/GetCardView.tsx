/*
 * Shows a single new card, which whirls in among flying triangles, with a heading above and one
 * button below. A press sets `isLeaving`, which fades the card out and starts the timer that calls
 * `clear`. The parent then moves on to the next card. The state is never set back, so each card
 * needs a newly mounted view.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { height, insets, isPhone, rel, width } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { range, rnd } from '@/core/values/numbers';
import { useSay } from '@/device/screen/useSay';
import { themes } from '@/ui/colorStyles';
import { useTimeout } from '@/ui/useTimeout';
import { Burst, type Flight } from '../parts/Burst';
import { heightOf } from '../parts/cardSizes';
import { FlipCard } from '../parts/FlipCard';
import { titleOf } from '../parts/Layout';
import { spring } from '../parts/motion';
import { getCardInfo } from '../state/getCatalogue';
import { isListed } from '../state/selectors';
import { Heading, StepButton } from './stepParts';
import type { NewCard } from './whatToShow';

/** The part of the free height that is above the card. */
const ABOVE = 0.55;
/** The room that must stay free above the card, for the system's bar and the longest heading. */
const HEADING = insets.top + rel(170);
/**
 * The free height is `height` less the card's, and `ABOVE` of it must be at least `HEADING`. With
 * a height of 800 and a heading of 220, 220 / 0.55 = 400, so the card may be 400 high.
 */
const HIGHEST = height - HEADING / ABOVE;
/**
 * The smaller of two widths: the one that fits the screen's width, and the one at which the card
 * is `HIGHEST` high.
 */
const CARD = Math.min((width - 80) / (isPhone ? 1 : 2), HIGHEST / heightOf(1));
/**
 * The fading and the timer before `clear` share this, so the card is gone from sight when the next
 * step comes.
 */
const FADE_OUT = 100;

/**
 * Each triangle gets its own band of directions, so chance can't bunch them: number 3 gets 30 to
 * 39. The reach is 0.225 to 0.5 of the screen's height.
 */
const triangleFlights = (): Flight[] =>
  range(0, 35).map((at) => ({
    start: rnd(250, 450),
    life: 1550,
    from: { x: width / 2, y: height / 2 },
    reach: rnd(45, 100) * (height / 200),
    direction: at * 10 + rnd(0, 9),
    fall: height / 8,
    spin: rnd(-540, 540),
  }));

/**
 * The view has no content, only borders. The clear ones at the sides cut the coloured one at the
 * bottom to a triangle. Number 9 has size 7 + 1 * 3 = 10, so it is 20 wide and 17 high, in theme
 * 3.
 */
function drawTriangle(at: number) {
  const size = 7 + (at % 4) * 3;
  const shape = { borderLeftWidth: size, borderRightWidth: size, borderBottomWidth: size * 1.7 };
  return (
    <View style={[styles.triangle, shape, { borderBottomColor: themes[(at % 7) + 1].main }]} />
  );
}

/** The card whirls in, too large at first. It fades out when `isLeaving` is set. */
function useWhirl(isLeaving: boolean) {
  const [tilt] = useState(() => rnd(-180, 180));
  const opacity = useSharedValue(0);
  const landed = useSharedValue(0);
  useEffect(() => landed.set(withSpring(1, spring(3))), [landed]);
  // Apart from the spring, so that leaving changes only the opacity and doesn't start the whirl
  // again.
  useEffect(() => {
    const fadeOut = { duration: FADE_OUT, easing: Easing.out(Easing.ease) };
    opacity.set(
      isLeaving ? withTiming(0, fadeOut) : withDelay(200, withTiming(1, { duration: 500 })),
    );
  }, [isLeaving, opacity]);
  // The scale goes from -5 through 0 to 1, and a negative scale shows the card upside down. With a
  // tilt of 90, halfway gives a scale of -2 and 45 degrees. At 1 the card is upright and in its
  // true size.
  return useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: 6 * landed.get() - 5 }, { rotate: `${tilt * (1 - landed.get())}deg` }],
  }));
}

interface Props {
  card: NewCard;
  isBonus: boolean;
  /**
   * Called with the id without serial number, once the card has faded out.
   */
  clear: (cardId: string) => void;
}

/**
 * A card whose title and picture couldn't be loaded is shown without them, so that the viewer isn't
 * stuck here.
 */
export function GetCardView({ card, isBonus, clear }: Props) {
  const t = useTexts('cards.new_card_modal');
  const dispatch = useDispatch();
  const reconnections = useReconnections('rezeduzi', 'rezeduziFiles');
  const [isLeaving, setLeaving] = useState(false);
  const whirl = useWhirl(isLeaving);
  const { cardId } = card;

  // Load a missing title and picture again only if an album lists the card. Otherwise `getCardInfo`
  // would load all albums again, which the app has just done in vain.
  const mayBeDescribed = useAppSelector((state) => !card.id && isListed(state, cardId));
  // `reconnections` isn't read here, but a change of it tries the loading again while the title is
  // missing. A failure is dropped, as the card can be shown without it.
  useEffect(() => {
    if (mayBeDescribed) dispatch(getCardInfo([cardId])).catch(() => {});
  }, [mayBeDescribed, cardId, dispatch, reconnections]);

  useSay(titleOf(card));

  useTimeout(() => clear(cardId), isLeaving ? FADE_OUT : null);

  // Built again in each render. `StepButton` remembers only an index, so the order must stay the
  // same.
  const cheers = [
    t('btn_ok_11', 'Wow!'),
    t('btn_ok_4', 'Oj då!'),
    t('btn_ok_1', 'Äntligen!'),
    t('btn_ok_3', 'Vajjert!'),
    t('btn_ok_10', 'Wohoo!'),
    t('btn_ok_9', 'Jaaa!'),
    t('btn_ok_8', 'Hurra!'),
    t('btn_ok_5', 'Nämen!'),
  ];

  return (
    <View style={styles.screen}>
      <View style={styles.header}>
        <View style={styles.heading}>
          {isBonus ? (
            <Heading
              text={t('bonus_header', 'Ditt bonuskort!')}
              detail={t(
                'bonus_desc',
                'Du har fått det här bonuskortet för att du\nhämtat kort 7 dagar på raken! Bra jobbat!',
              )}
            />
          ) : (
            <Heading text={t('header', 'Nytt kort!')} />
          )}
        </View>
      </View>
      <Animated.View style={[styles.card, whirl]}>
        <FlipCard card={card} width={CARD} sn={card.sn} />
      </Animated.View>
      <View style={styles.footer}>
        <View style={styles.button}>
          <StepButton texts={cheers} onPress={() => setLeaving(true)} />
        </View>
      </View>
      <Burst flights={triangleFlights} draw={drawTriangle} />
    </View>
  );
}

/**
 * The header and footer share the free height as 0.55 to 0.45. The heading and button are placed
 * absolutely, so a long text grows upwards and doesn't move the card.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { flex: ABOVE },
  heading: { position: 'absolute', left: 0, right: 0, bottom: rel(isPhone ? 44 : 84) },
  card: { alignSelf: 'center' },
  footer: { flex: 1 - ABOVE },
  button: { position: 'absolute', left: 0, right: 0, top: 40 },
  triangle: { borderLeftColor: 'transparent', borderRightColor: 'transparent' },
});
