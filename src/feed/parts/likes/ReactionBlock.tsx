/*
 * Lets the viewer react to a post, with one tap or by choosing from a drawer. Opening first
 * measures where the button is, and the drawer is then laid over it in a layer above the page.
 * Both ways of choosing end in `choose`, which reports the code to the parent and starts the
 * countdown that closes the drawer.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { inColumn, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { isByHand } from '@/device/touch/isByHand';
import { reactionImages } from '@/friends/parts/reactionImages';
import { reactionName } from '@/friends/parts/reactionNames';
import { Pressable } from '@/ui/controls/Pressable';
import { useHoldsPlace } from '@/ui/list/useHoldsPlace';
import { AboveBar } from '@/ui/modal/AboveBar';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { Picture } from '@/ui/pictures/Picture';
import { useJuryColors } from '@/ui/theme/useJury';
import { PLAIN_LIKE, REACTION_CODES } from '../../state/posts';

/**
 * Eight pictures share the width after 100 is set aside. A width of 375 gives 275 / 8, about 34,
 * and from 420 the limit of 40 applies.
 */
const SIZE = Math.min(40, (width - 100) / 8);
/** How long the drawer stays open after a choice, so that the viewer sees what they have chosen. */
const LINGER = 1000;

function Growing({ code, opening }: { code: number; opening: SharedValue<number> }) {
  const growing = useAnimatedStyle(() => {
    // A higher code starts to grow later. Code 5 starts at 5/9 of the opening, is half grown at
    // 7/9 and full at 1. Codes must stay below 9, where the divisor would be 0. The elastic easing
    // goes slightly past 1, so the pictures briefly do too.
    const from = code / 9;
    return {
      transform: [{ scale: code === 1 ? 1 : Math.max(0, (opening.get() - from) / (1 - from)) }],
    };
  });
  return (
    <Animated.View style={growing}>
      <Picture source={reactionImages[code]} style={styles.picture} />
    </Animated.View>
  );
}

interface DrawerProps {
  corner: { top: number; right: number };
  color: string;
  chosen?: number;
  onChoose: (code: number) => void;
  onClose: () => void;
}

function Drawer({ corner, color, chosen, onChoose, onClose }: DrawerProps) {
  const t = useTexts('startpage.feed_content');
  const opening = useSharedValue(0);
  // The drawer is mounted anew each time it opens, so the animation starts from 0 again.
  useEffect(
    () => opening.set(withTiming(1, { duration: 250, easing: Easing.elastic(1) })),
    [opening],
  );

  // The full-screen `Pressable` closes the drawer on a tap beside it. It comes before the drawer,
  // and so lies beneath it and gets no taps meant for a picture.
  return (
    <ModalLayer
      name={t('choose_reaction', 'Välj en reaktion')}
      onClose={onClose}
      style={StyleSheet.absoluteFill}
    >
      <Pressable aria-hidden tabIndex={-1} onPress={onClose} style={StyleSheet.absoluteFill} />
      <View style={[styles.drawer, corner, { borderColor: color }]}>
        {REACTION_CODES.map((code) => (
          <Pressable
            key={code}
            role="button"
            aria-label={reactionName(code)}
            onPress={() => onChoose(code)}
            style={[styles.choice, chosen !== undefined && chosen !== code && styles.faded]}
          >
            <Growing code={code} opening={opening} />
          </Pressable>
        ))}
      </View>
    </ModalLayer>
  );
}

/**
 * A tap is a like. A long press opens a drawer with all eight pictures, and so does a key, which
 * can't press long.
 */
export function ReactionBlock({ onReaction }: { onReaction: (code: number) => void }) {
  const t = useTexts('startpage.feed_content');
  const { main } = useJuryColors();
  const button = useRef<View>(null);
  // Also tells whether the drawer is open: undefined means closed.
  const [corner, setCorner] = useState<DrawerProps['corner']>();
  // An object and not a bare number, so that choosing the same picture again is still a change and
  // starts the countdown over.
  const [choice, setChoice] = useState<{ code: number }>();
  useHoldsPlace(!!corner);

  useEffect(() => {
    if (!choice) return;
    const timer = setTimeout(() => setCorner(undefined), LINGER);
    // Stops the old countdown when a new choice comes or the block goes away.
    return () => clearTimeout(timer);
  }, [choice]);

  function choose(code: number) {
    setChoice({ code });
    onReaction(code);
  }
  // The measuring answers later, through the callback, so the drawer opens only when its place is
  // known.
  const open = () =>
    button.current?.measureInWindow((left, top, buttonWidth) => {
      const { x, y } = inColumn({ x: left, y: top });
      // Turns the left edge into a distance from the right. With a width of 375, a button at 315
      // that is 42 wide gives 18, and the drawer's right edge meets the button's.
      setCorner({ top: y, right: width - x - buttonWidth });
    });

  return (
    <>
      <Pressable
        ref={button}
        role="button"
        aria-label={t('react', 'Reagera')}
        accessibilityActions={[
          { name: 'longpress', label: t('choose_reaction', 'Välj en reaktion') },
        ]}
        onAccessibilityAction={open}
        hitSlop={8}
        onPress={(press) => (isByHand(press) ? choose(PLAIN_LIKE) : open())}
        onLongPress={open}
        style={[styles.choice, styles.button, { borderColor: main }]}
      >
        <Picture source={reactionImages[choice?.code ?? PLAIN_LIKE]} style={styles.plain} />
      </Pressable>
      {corner && (
        <AboveBar>
          <Drawer
            corner={corner}
            color={main}
            chosen={choice?.code}
            onChoose={choose}
            onClose={() => setCorner(undefined)}
          />
        </AboveBar>
      )}
    </>
  );
}

/**
 * The choices are 40 high, and the drawer's two borders make 42, the height of the button it
 * covers. The reversed row puts the first code at the right, over the button, and the rest to its
 * left.
 */
const styles = StyleSheet.create({
  choice: { width: SIZE + 2, height: 40, alignItems: 'center', justifyContent: 'center' },
  button: { width: 42, height: 42, borderWidth: 1, borderRadius: 21 },
  picture: { width: SIZE, height: SIZE },
  plain: { width: 26, height: 26 },
  faded: { opacity: 0.2 },
  drawer: {
    position: 'absolute',
    flexDirection: 'row-reverse',
    paddingHorizontal: 3,
    borderWidth: 1,
    borderRadius: SIZE,
    backgroundColor: 'white',
    boxShadow: '0 4px 14px rgba(14, 19, 64, 0.2)',
  },
});
