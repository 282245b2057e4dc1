import { useEffect } from 'react';
import { Pressable, StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useNavigate } from 'react-router';

import { insets, rel } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import { closeChatOverlay } from '@/core/life/lifeActions';
import { useTexts } from '@/core/texts/texts';
import { useDispatch } from '@/core/store/useDispatch';
import { useAppSelector } from '@/core/store/useAppSelector';
import { findTrophy } from '@/rewards/state/trophyTree';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { dismissNotice, type Notice } from '@/core/notices/notices';
import { pathOfAppLink } from './appLink';
import { forms } from './forms';

const ENTRANCE = { mass: 1, stiffness: 180, damping: 22 };

interface Props {
  item: Notice;
  isTopmost: boolean;
}

/** One banner. It unfolds, closes after a while, and leads somewhere when it is tapped. */
export function NoticeItem({ item, isTopmost }: Props) {
  const t = useTexts('messages.general');
  const dispatch = useDispatch();
  const navigate = useNavigate();
  const { Form, color, border } = forms[item.type];
  const isEmpty = useAppSelector(
    ({ trophies }) => item.type === 'trophy' && !findTrophy(trophies.achievements, item.tID),
  );
  const full = useSharedValue(0);
  const shown = useSharedValue(0);
  const unfolded = useAnimatedStyle(() => ({
    height: full.value * shown.value,
    opacity: shown.value,
  }));

  useEffect(() => {
    if (!item.timed) return;
    const timer = setTimeout(() => dispatch(dismissNotice(item.id)), item.timed * 1000);
    return () => clearTimeout(timer);
  }, [item, dispatch]);

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    full.set(nativeEvent.layout.height);
    shown.set(withSpring(1, ENTRANCE));
  };
  const close = () => dispatch(dismissNotice(item.id));
  const follow = () => {
    close();
    if (globalStore.getState().life.chatoverlay) dispatch(closeChatOverlay());
    const path = pathOfAppLink(item.link);
    // The router would take an empty path for "/".
    if (path) navigate(path);
  };

  if (isEmpty) return null;
  return (
    <Animated.View style={[styles.fold, unfolded]}>
      <Pressable
        role="alert"
        onLayout={measure}
        onPress={follow}
        style={[
          styles.banner,
          { backgroundColor: color, borderColor: border },
          isTopmost && styles.topmost,
        ]}
      >
        <Form item={item} />
        <View style={[styles.side, isTopmost && styles.besideTopmost]}>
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
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fold: { overflow: 'hidden' },
  // On a phone, a child in the flow of a parent without height is measured as 0.
  banner: { position: 'absolute', top: 0, left: 0, right: 0, borderBottomWidth: 1 },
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
