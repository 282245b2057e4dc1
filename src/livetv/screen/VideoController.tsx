import { useEffect, type Dispatch, type SetStateAction } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import type { IconName } from '@/assets/iconCodes';
import { TrackAction } from '@/backend/accounts/tracking';
import { rel } from '@/core/deviceMetrics';
import { stopAllVideos } from '@/core/life/appEvents';
import { useTexts } from '@/core/texts/texts';
import { notSelectable } from '@/device/touch/notSelectable';
import { centred } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import type { LiveBlogChat } from '../state/lrChatSlice';
import { StreamPlayer } from '../stream/StreamPlayer';
import {
  bannerRoomByControls,
  CONTROLS,
  type Edges,
  pictureIn,
  miniBannerRoom,
  type Size,
} from './frameLayout';
import { useControls } from './useControls';

const NO_EDGES: Edges = { left: 0, bottom: 0 };

export interface Sound {
  /** "refused" if the browser or a phone call has turned off the sound. */
  muted: boolean | 'refused';
  setMuted: Dispatch<SetStateAction<Sound['muted']>>;
}

interface Props extends Sound {
  frame: Size;
  /** Closes the live TV or, above a group's chat, hides the small player. */
  leave: () => void;
  isMiniView?: boolean;
  /** How much of the window's width the frame takes: 1 for all of it. */
  size?: number;
  edges?: Edges;
  /** Whether the live TV is closing. Its picture is black then, and its sound off. */
  isStopped?: boolean;
  /**
   * The panel beside or below the picture. Missing in the small player, and in the reduced app for
   * children.
   */
  chat?: { isOpen: boolean; toggle: () => void; offer: (chat: LiveBlogChat) => void };
}

/** The picture of the live TV, with controls that a touch shows. */
export function VideoController(props: Props) {
  const { frame, muted, setMuted, leave, isMiniView, size = 1, isStopped, chat } = props;
  const { edges = NO_EDGES } = props;
  const t = useTexts('kvinto_tv.controls');
  const { fading, show, hearTouch, wasBlind } = useControls();
  useEffect(() => stopAllVideos, []);

  function toggleSound() {
    TrackAction(muted ? 'klick_unmute_btn_daveviru' : 'klick_mute_btn_daveviru');
    setMuted(!muted);
  }

  function hearRefusal() {
    setMuted((before) => before || 'refused');
    // A phone call may turn off the sound in the middle of a programme, when the controls are
    // hidden. Show them, because the button for the sound is among them.
    show();
  }

  const control = (label: string, icon: IconName, act: () => void) => {
    const iconSize = isMiniView ? rel(40) : icon === 'shrink' ? 30 : 25;
    return (
      <Pressable
        role="button"
        aria-label={label}
        onFocus={show}
        onPress={() => (isMiniView && wasBlind()) || act()}
        hitSlop={5}
        style={[styles.control, isMiniView && styles.miniControl]}
      >
        <View>
          <RenderIcon name={icon} size={iconSize} color="black" style={styles.shadow} />
          <RenderIcon name={icon} size={iconSize} color="white" style={styles.sign} />
        </View>
      </Pressable>
    );
  };
  const sound = muted
    ? control(t('unmute', 'Ljud på'), 'muted', toggleSound)
    : control(t('mute', 'Ljud av'), 'unmuted', toggleSound);

  return (
    <View
      testID="tv-frame"
      onStartShouldSetResponderCapture={hearTouch}
      style={[styles.frame, notSelectable, frame]}
    >
      <View testID="tv-picture" style={[styles.picture, pictureIn(frame)]}>
        {!isStopped && (
          <StreamPlayer
            muted={!!muted}
            onSoundRefused={hearRefusal}
            size={size}
            bannerRoom={
              isMiniView ? miniBannerRoom(frame) : bannerRoomByControls(frame, size, edges)
            }
            openChatWithActiveLrChat={chat?.offer}
          />
        )}
      </View>
      {/*
       * Catches the touches before they reach the player, where a long press would open the
       * browser's own menu for videos.
       */}
      <View collapsable={false} style={StyleSheet.absoluteFill} />
      {isMiniView ? (
        <Animated.View testID="tv-controls" style={[styles.miniControls, fading]}>
          {sound}
          <View style={styles.bar} />
          {control(t('hide', 'Dölj tv'), 'shrink', leave)}
        </Animated.View>
      ) : (
        <Animated.View
          testID="tv-controls"
          style={[
            styles.controls,
            { left: CONTROLS.left + edges.left, bottom: CONTROLS.bottom + edges.bottom },
            fading,
          ]}
        >
          {control(t('leave', 'Stäng tv'), 'shrink', leave)}
          {sound}
          {!chat && <View style={styles.control} />}
          {chat &&
            (chat.isOpen
              ? control(t('hide_chat', 'Dölj chatten'), 'chatx', chat.toggle)
              : control(t('show_chat', 'Visa chatten'), 'chat', chat.toggle))}
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { ...centred, backgroundColor: 'black' },
  picture: { overflow: 'hidden' },
  controls: {
    position: 'absolute',
    ...CONTROLS,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  control: { ...centred, width: CONTROLS.height, height: CONTROLS.height },
  miniControls: {
    position: 'absolute',
    ...centred,
    flexDirection: 'row',
    width: '100%',
    height: 100,
  },
  miniControl: { width: rel(80), height: rel(80) },
  bar: {
    width: 4,
    height: rel(44),
    marginHorizontal: rel(40),
    borderRadius: 2,
    backgroundColor: 'white',
  },
  shadow: { position: 'absolute', left: 2, top: -3 },
  sign: { position: 'relative' },
});
