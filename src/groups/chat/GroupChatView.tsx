import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { belowPage, navigationHeight, navigationMargin } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useDispatch } from '@/core/store/useDispatch';
import { keyboard } from '@/device/keyboard/keyboard';
import { KeyboardRoom } from '@/device/keyboard/KeyboardRoom';
import { foreground } from '@/device/system/foreground';
import { checkForAchievements } from '@/rewards/state/achievements';
import { baseColors } from '@/ui/colorStyles';
import { useRunningParties } from '../parts/useRunningParties';
import { isJoined, type Membership } from '../state/membership';
import { listWatchParties } from '../state/parties/partyActions';
import { ChatBottom } from './ChatBottom';
import { ChatWindowView } from './ChatWindowView';
import { useTurning } from './useTurning';

/** While the keyboard leaves less height than this for the chat, the video is hidden. */
const COMPACT = 300;

interface Props {
  group: Membership;
  /** Whether the video is closed. Until the viewer opens or closes it, their settings decide. */
  isVideoHidden: boolean;
  /** Hides the video, to make space for the keyboard. */
  minimizeView: () => void;
  /** Shows the video again. */
  fullView: () => void;
}

function useAttendance({ groupId, role }: Membership) {
  const dispatch = useDispatch();
  const reconnections = useReconnections('groups');
  const mayAsk = isJoined({ role });
  // The group's start page reads the watch parties too, but a link may have led straight to the
  // chat.
  useEffect(() => {
    if (mayAsk) void dispatch(listWatchParties(groupId));
  }, [dispatch, groupId, mayAsk, reconnections]);
  const liveParty = useRunningParties().find((party) => party.groupId === groupId)?.wpId;
  useEffect(() => {
    if (liveParty) void dispatch(checkForAchievements({}, 'attended_party'));
  }, [dispatch, liveParty]);
}

const isActive = () => foreground.state() === 'active';

/**
 * The tab "Chatt". It is mounted only while it is open, so leaving it loses a text that the viewer
 * hasn't sent.
 */
export function GroupChatView({ group, isVideoHidden, minimizeView, fullView }: Props) {
  const { id, groupId } = group;
  const isLooking = useSyncExternalStore(foreground.subscribe, isActive);
  // Somebody who is only invited can neither read nor write.
  const mayTalk = isJoined(group);
  const height = useRef(0);
  const hasMadeRoom = useRef(false);
  const [barRests, setBarRests] = useState(true);
  useAttendance(group);
  useTurning();

  const makeRoom = useEffectEvent((keyboardHeight: number) => {
    const needsRoom = keyboardHeight > 0 && height.current + belowPage - keyboardHeight < COMPACT;
    if (hasMadeRoom.current ? keyboardHeight > 0 : !needsRoom || isVideoHidden) return;
    hasMadeRoom.current = needsRoom;
    setBarRests(!needsRoom);
    (needsRoom ? minimizeView : fullView)();
  });
  useEffect(() => keyboard.subscribe((height) => makeRoom(height)), []);

  return (
    // The space for the keyboard is inside this view, so it doesn't change the height that is
    // measured here.
    <View
      style={styles.tab}
      onLayout={({ nativeEvent: { layout } }) => void (height.current = layout.height)}
    >
      <View style={styles.messages} onTouchStart={() => keyboard.dismiss()}>
        {isLooking && mayTalk && <ChatWindowView groupId={groupId} membershipId={id} />}
      </View>
      {mayTalk && (
        <>
          <View style={styles.behindBar}>
            <ChatBottom groupId={groupId} style={!barRests && styles.lifted} />
          </View>
          <KeyboardRoom least={navigationHeight - navigationMargin} below={belowPage} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: 'white' },
  messages: { flex: 1, backgroundColor: baseColors.white },
  behindBar: { backgroundColor: baseColors.white },
  lifted: { paddingBottom: 16 },
});
