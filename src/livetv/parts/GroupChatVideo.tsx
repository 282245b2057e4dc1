/*
 * Draws the strip that heads a group's chat and, while the video is open, the live TV player
 * beneath it. The parent owns the open or closed state: the logo in the strip asks to open, the
 * player's `leave` asks to close, and both go through `setIsVideoHidden`. Closing, the live TV
 * overlay and the background each unmount the player, whereas `hidden` moves it out of sight and
 * leaves it mounted.
 */
import { useMemo, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { headRoom, rel, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { outOfReach } from '@/device/screen/outOfReach';
import { foreground } from '@/device/system/foreground';
import { GroupIcon } from '@/groups/parts/GroupIcon';
import type { Membership } from '@/groups/state/membership';
import { isRunning } from '@/groups/state/parties/findCurrentWatchParties';
import { Pressable } from '@/ui/controls/Pressable';
import { lateView } from '@/ui/lateView';
import { Picture } from '@/ui/pictures/Picture';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import type { Sound } from '../screen/VideoController';

/**
 * The module comes in through a dynamic import. `Sound` above is a type-only import, which is
 * erased, so it doesn't load the player early.
 */
const VideoController = lateView(() => import('../screen/views'), 'VideoController', {
  meanwhile: null,
  prefetch: false,
});

/**
 * A width of 390 gives 390 / 1.778 = 219.35, so a height of 219. The player and the black box
 * behind it share this size, so the box keeps its room while the player is unmounted.
 */
const FRAME = { width, height: Math.round(width / 1.778) };

interface Props {
  group: Membership;
  /** Whether the player is closed. */
  isVideoHidden: boolean;
  setIsVideoHidden: (isHidden: boolean) => void;
  /** Whether the open player is out of sight, because the keyboard needs the room. It plays on. */
  hidden: boolean;
}

/** Stands above a group's chat: a black strip with the group's name, and below it the live TV. */
export function GroupChatVideo({ group, isVideoHidden, setIsVideoHidden, hidden }: Props) {
  const t = useTexts('kvinto_tv');
  // Kept here and not in the player, so that the choice outlives each unmounting.
  const [muted, setMuted] = useState<Sound['muted']>(false);
  // A group without `watchParties` gives false. The parties are checked again when `group` is
  // another object.
  const hasParty = useMemo(() => !!group.watchParties?.some(isRunning), [group]);
  // `chatoverlay` can be an object, as `ChatView` expects, so it is reduced to a yes or no. The
  // overlay has a player of its own, and this one makes room for it.
  const isCovered = useAppSelector(({ life }) => !!life.chatoverlay);
  const isAway = useSyncExternalStore(foreground.subscribe, foreground.state) === 'background';

  return (
    <>
      <View testID="chat-strip" style={[styles.strip, isVideoHidden && styles.withLogo]}>
        <GroupIcon group={group} size="small" type="border" style={styles.icon} />
        {hasParty && <Text style={styles.party}>{t('general.watchparty', 'Watchparty:')}</Text>}
        <B
          role="heading"
          extra
          white
          numberOfLines={1}
          style={[styles.name, !hasParty && styles.alone]}
        >
          {group.group?.name}
        </B>
        {isVideoHidden && (
          <Pressable
            role="button"
            aria-label={t('controls.show', 'Visa tv')}
            onPress={() => setIsVideoHidden(false)}
            style={styles.open}
          >
            <Picture source={require('@/assets/img/feed/liveTv.png')} style={styles.logo} />
          </Pressable>
        )}
      </View>
      {!isVideoHidden && (
        <View {...(hidden && outOfReach)} style={[styles.place, hidden && styles.outOfSight]}>
          {!isCovered && !isAway && (
            <VideoController
              isMiniView
              frame={FRAME}
              muted={muted}
              setMuted={setMuted}
              leave={() => setIsVideoHidden(true)}
            />
          )}
        </View>
      )}
    </>
  );
}

/**
 * `strip` adds `headRoom` to both its height and its padding, which leaves `rel(82)` for the
 * content. Absolute children ignore that padding, so `icon` and `open` add `headRoom` themselves.
 * `outOfSight` is absolute too, so the hidden player takes no height from the chat.
 */
const styles = StyleSheet.create({
  strip: {
    height: rel(82) + headRoom,
    justifyContent: 'center',
    paddingTop: headRoom,
    paddingHorizontal: rel(70),
    backgroundColor: 'black',
  },
  withLogo: { paddingHorizontal: rel(116) },
  icon: { position: 'absolute', left: rel(20), top: rel(20) + headRoom },
  party: { color: 'white', fontSize: rel(12), textAlign: 'center' },
  name: { fontSize: rel(16), textAlign: 'center' },
  alone: { marginBottom: rel(10) },
  open: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: rel(10),
    paddingTop: rel(20) + headRoom,
    paddingLeft: rel(20),
    paddingRight: rel(50),
  },
  logo: { width: rel(50), height: rel(47) },
  place: { ...FRAME, alignSelf: 'center', backgroundColor: 'black' },
  outOfSight: { position: 'absolute', top: -1000, opacity: 0 },
});
