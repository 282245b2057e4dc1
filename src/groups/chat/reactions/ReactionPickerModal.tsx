/*
 * Draws the drawer in which the viewer picks a reaction, and reports the choice or the wish to
 * close to its parent. It holds no state: the parent gives the place of the drawer and a shared
 * progress value, from which each picture works out its own size.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import { width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { notSelectable } from '@/device/touch/notSelectable';
import { reactionImages } from '@/friends/parts/reactionImages';
import { reactionName } from '@/friends/parts/reactionNames';
import { Pressable } from '@/ui/controls/Pressable';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { Picture } from '@/ui/pictures/Picture';
import { useJuryColors } from '@/ui/theme/useJury';
import { scaleAt, unitOf } from './picker';

/**
 * Worked out once, when the module loads. A width of 390 gives (390 - 70) / 9, about 35.6.
 */
const UNIT = unitOf(width);
/**
 * Keys of an object are strings, hence `Number`. Integer keys come in ascending order, so the
 * drawer is sorted by code.
 */
const CODES = Object.keys(reactionImages).map(Number);

/**
 * The picture, plus a padding of 2 and a border of 1 both above and below. It has to change
 * together with those styles, because the drawer is placed by this height.
 */
export const DRAWER_HEIGHT = UNIT + 6;

interface Props {
  /** The upper edge of the drawer. */
  top: number;
  /** From 0 to 1 while the pictures grow. */
  progress: SharedValue<number>;
  onReaction: (code: number) => void;
  onClose: () => void;
}

/**
 * Each picture needs an animated style of its own, so this can't be inlined in the loop over the
 * codes.
 */
function Choice({ code, progress, onReaction }: Omit<Props, 'top' | 'onClose'> & { code: number }) {
  // Runs on the UI thread, as `scaleAt` is a worklet. The picture with code 5 stays at 0 until the
  // progress is 5/9, and is at half its size at 7/9.
  const growing = useAnimatedStyle(() => ({
    transform: [{ scale: scaleAt(progress.get(), code) }],
  }));
  return (
    <Pressable
      role="button"
      aria-label={reactionName(code)}
      onPress={() => onReaction(code)}
      style={styles.choice}
    >
      <Animated.View style={[styles.untouchable, growing]}>
        <Picture source={reactionImages[code]} style={styles.picture} />
      </Animated.View>
    </Pressable>
  );
}

/** The drawer with the eight reactions, on a transparent layer. A tap anywhere else closes it. */
export function ReactionPickerModal({ top, progress, onReaction, onClose }: Props) {
  const t = useTexts('chat.reactions');
  const general = useTexts('messages.general');
  const { main } = useJuryColors();
  // The closing area comes before the drawer, so the drawer lies on top of it and gets the taps on
  // its pictures.
  return (
    <ModalLayer
      name={t('choose', 'Välj en reaktion')}
      onClose={onClose}
      style={[StyleSheet.absoluteFill, notSelectable]}
    >
      <Pressable
        role="button"
        aria-label={general('btn_close', 'Stäng')}
        tabIndex={-1}
        onPress={onClose}
        style={StyleSheet.absoluteFill}
      />
      <View style={[styles.drawer, { top, borderColor: main }]} testID="reaction-drawer">
        {CODES.map((code) => (
          <Choice key={code} code={code} progress={progress} onReaction={onReaction} />
        ))}
      </View>
    </ModalLayer>
  );
}

/**
 * With `row-reverse`, the lowest code is at the right. Eight choices of `UNIT` + 4, the padding of
 * 4 and the borders of 2 take 8 `UNIT` + 38. With the distance at the right that is the screen's
 * width less 32, so the row just fits. `box-none` lets a tap between the choices reach the closing
 * area.
 */
const styles = StyleSheet.create({
  drawer: {
    position: 'absolute',
    right: UNIT,
    flexDirection: 'row-reverse',
    paddingRight: 4,
    borderWidth: 1,
    borderRadius: UNIT,
    backgroundColor: 'white',
    boxShadow: '0 2px 6px rgba(14, 19, 64, 0.2)',
    pointerEvents: 'box-none',
  },
  choice: { padding: 2 },
  // Otherwise a browser would offer to save the picture under a finger that is still down.
  untouchable: { pointerEvents: 'none' },
  picture: { width: UNIT, height: UNIT },
});
