import { useEffect, useState } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

import { insets, rel } from '@/core/deviceMetrics';
import { followLink } from '@/core/navigation/followLink';
import { closeChatOverlay } from '@/core/life/lifeActions';
import { useTexts } from '@/core/texts/texts';
import { useDispatch } from '@/core/store/useDispatch';
import { Pressable } from '@/ui/controls/Pressable';
import { Aloud } from '@/ui/text/Aloud';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { dismissNotice, type Notice } from '@/core/notices/notices';
import { DEFAULTS } from '@/core/settings/defaults';
import { useTimeoutBetweenTouches } from '@/ui/useTimeoutBetweenTouches';
import { pathOfAppLink } from './appLink';
import { BORDER, noticeLooks } from './noticeLooks';

/** A banner unfolds without overshoot, because there may be no room for more than its height. */
const ENTRANCE = { mass: 1, stiffness: 180, damping: 27 };

/**
 * For this many milliseconds, taps go through a new banner: they were meant for what it has
 * covered.
 */
const TOO_NEW = 500;

interface Props {
  item: Notice;
  /** The banner's height, not counting the space for the system's bar in the topmost banner. */
  height: number;
  isTopmost: boolean;
  onMeasure: (height: number) => void;
  onTimeUp: () => void;
}

/** One banner. A tap closes it, and follows its link if it has one. */
export function NoticeItem({ item, height, isTopmost, onMeasure, onTimeUp }: Props) {
  const t = useTexts('messages.general');
  const dispatch = useDispatch();
  const { Content, color, border } = noticeLooks[item.type];
  const headRoom = isTopmost ? insets.top : 0;
  const full = useSharedValue(height + headRoom);
  const shown = useSharedValue(0);
  const unfolded = useAnimatedStyle(() => ({
    height: full.value * shown.value,
    opacity: shown.value,
  }));

  const [isNew, setNew] = useState(true);

  useEffect(() => shown.set(withSpring(1, ENTRANCE)), [shown]);
  useTimeoutBetweenTouches(() => setNew(false), TOO_NEW);
  useTimeoutBetweenTouches(onTimeUp, (item.timed || DEFAULTS.timed.noticeDel10) * 1000);

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    full.set(nativeEvent.layout.height);
    onMeasure(nativeEvent.layout.height - headRoom);
  };
  const close = () => dispatch(dismissNotice(item.id));
  const path = pathOfAppLink(item.link);
  const follow = () => {
    close();
    // A tap on any banner closes the live TV. `followLink` does that too, but it needs a path: the
    // router would take an empty one for "/".
    if (path) followLink(path);
    else dispatch(closeChatOverlay());
  };

  return (
    <Animated.View style={[styles.fold, unfolded, isNew && styles.untouchable]}>
      <Aloud
        onLayout={measure}
        style={[styles.banner, { backgroundColor: color, borderColor: border }]}
      >
        <Pressable
          role={path ? 'link' : 'button'}
          onPress={follow}
          style={isTopmost && styles.topmost}
        >
          <Content item={item} />
        </Pressable>
        <View style={[styles.side, isTopmost && styles.besideTopmost, isNew && styles.untouchable]}>
          <Pressable
            role="button"
            aria-label={t('btn_close', 'Stäng')}
            hitSlop={{ top: 12, bottom: 12, left: 20, right: 20 }}
            onPress={close}
            style={({ pressed }) => [styles.close, pressed && styles.pressed]}
          >
            <RenderIcon name="cross" size={10} color={color} />
          </Pressable>
        </View>
      </Aloud>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fold: { overflow: 'hidden' },
  untouchable: { pointerEvents: 'none' },
  // Absolute, because a phone measures a child in the flow as 0 while its parent has no height.
  banner: { position: 'absolute', top: 0, left: 0, right: 0, borderBottomWidth: BORDER },
  topmost: { paddingTop: insets.top },
  besideTopmost: { top: insets.top },
  side: {
    position: 'absolute',
    top: 0,
    right: rel(20),
    bottom: 0,
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  close: {
    width: rel(25),
    height: rel(25),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: rel(25),
    backgroundColor: 'white',
  },
  pressed: { opacity: 0.8 },
});
