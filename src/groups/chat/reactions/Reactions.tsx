/*
 * Holds the state of the two layers about reactions: the picker around a pressed bubble, and the
 * list of who has reacted. The list of messages opens them through the handle in `ref`. To pick,
 * this view first measures itself, then works out where the shades and the drawer go, and keeps
 * that until a choice or a tap elsewhere closes the picker. A choice is dispatched for the message
 * that was pressed.
 */
import { memo, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

import { inColumn } from '@/core/deviceMetrics';
import { useDispatch } from '@/core/store/useDispatch';
import { AboveBar } from '@/ui/modal/AboveBar';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { setReaction } from '../chatActions';
import type { PressedBubble } from '../messages/surroundings';
import { MessageReactionsList } from './MessageReactionsList';
import { FADE, placesAround } from './picker';
import { DRAWER_HEIGHT, ReactionPickerModal } from './ReactionPickerModal';

export interface ReactionsHandle {
  /** Lets the viewer choose a reaction to the message in this bubble. */
  pick(bubble: PressedBubble): void;
  /** Shows who has reacted to a message. */
  show(messageId: string): void;
}

/**
 * The places around the bubble, together with the message they belong to. `isChosen` is set in the
 * short time between the choice and the closing.
 */
interface Picking extends ReturnType<typeof placesAround> {
  messageId: string;
  isChosen?: boolean;
}

interface Props {
  groupId: string;
  /**
   * Gets true when the drawer opens and false when it closes, for whatever reason.
   */
  onPicking: (isPicking: boolean) => void;
  ref: Ref<ReactionsHandle>;
}

/**
 * Lies over the list of messages, and shows the picker for a reaction, or who has reacted. The rows
 * can't do that, because the list reuses them for other messages.
 */
export const Reactions = memo(function Reactions({ groupId, onPicking, ref }: Props) {
  const dispatch = useDispatch();
  // Measured to learn where the list is in the window. `collapsable={false}` keeps the native
  // view, which could otherwise be optimized away and leave nothing to measure.
  const holder = useRef<View>(null);
  const progress = useSharedValue(0);
  const [picking, setPicking] = useState<Picking>();
  const [shownId, show] = useState<string>();

  useImperativeHandle(ref, () => ({
    show,
    pick: (bubble) =>
      holder.current?.measureInWindow((x, top, _width, height) => {
        // A bubble at 300 with a height of 60 and no reactions, in a list at 100 with a height of
        // 600, gives a `y` of 200. So `above` is 170, `below` is 600 - 200 - 60 - 30 = 310, and
        // `drawer` is 190.
        const places = placesAround(bubble, { top, height }, DRAWER_HEIGHT);
        // `placesAround` counts from the top of the list, so `top` is added to get back to a place
        // in the window, which `inColumn` then converts.
        const drawer = inColumn({ x, y: top + places.drawer }).y;
        setPicking({ ...places, drawer, messageId: bubble.messageId });
        onPicking(true);
        progress.set(withTiming(1, { duration: 250, easing: Easing.elastic(1) }));
      }),
  }));

  function close() {
    setPicking(undefined);
    onPicking(false);
  }
  function react(code: number) {
    // The drawer stays for a moment after a choice, and a second tap in that time must not send
    // another reaction.
    if (!picking || picking.isChosen) return;
    // Doesn't wait for the service: the drawer closes whatever becomes of the call.
    void dispatch(setReaction(picking.messageId, code));
    // Heights of 0 take the shades away at once, while the drawer remains for another 100 ms.
    setPicking({ ...picking, above: 0, below: 0, isChosen: true });
    setTimeout(close, 100);
  }

  // The `!!` matters: a bare 0 would be rendered as text outside a `Text`, which React Native
  // refuses. A shade with a height of 0 is left out altogether, along with its fading strip.
  return (
    <View ref={holder} collapsable={false} style={styles.holder}>
      {!!picking?.above && (
        <View style={styles.above} testID="shade">
          <View style={[styles.dark, { height: picking.above }]} />
          <Fade from={DARKNESS} to={0} />
        </View>
      )}
      {!!picking?.below && (
        <View style={styles.below} testID="shade">
          <Fade from={0} to={DARKNESS} />
          <View style={[styles.dark, { height: picking.below }]} />
        </View>
      )}
      {picking && (
        <AboveBar>
          <ReactionPickerModal
            top={picking.drawer}
            progress={progress}
            onReaction={react}
            onClose={close}
          />
        </AboveBar>
      )}
      {shownId !== undefined && (
        <AboveBar>
          <MessageReactionsList
            groupId={groupId}
            messageId={shownId}
            onPressClose={() => show(undefined)}
          />
        </AboveBar>
      )}
    </View>
  );
});

/**
 * Used both for the solid areas and for the dark end of the fading strips, so that no edge shows
 * where they meet.
 */
const DARKNESS = 0.5;

const Fade = (opacities: { from: number; to: number }) => (
  <View style={styles.fade}>
    <VerticalGradient color="black" {...opacities} />
  </View>
);

const across = { position: 'absolute', left: 0, right: 0 } as const;

/**
 * The holder covers the messages all the time, so it has to let touches through. `fade` must be as
 * high as the `FADE` that `placesAround` subtracts, or the shades would overlap the bubble or stop
 * short of it.
 */
const styles = StyleSheet.create({
  holder: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  above: { ...across, top: 0 },
  below: { ...across, bottom: 0 },
  dark: { backgroundColor: `rgba(0, 0, 0, ${DARKNESS})` },
  fade: { height: FADE },
});
