/*
 * Shows the chosen friends as a strip of chips that scrolls sideways. The strip holds no choice
 * itself: a cross passes its friend to `setSelected`, and the chip goes away when the caller
 * leaves that friend out of `friends`.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { pictureOf } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { PICTURE_SIDE, RingedPicture } from '@/ui/people/RingedPicture';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';

interface ChipProps {
  friend: UserRecord;
  /**
   * Says which friend was pressed, not whether they are now selected. `AddFriendsView` passes its
   * `toggle`, which removes a friend who is already chosen.
   */
  setSelected: (friend: UserRecord) => void;
}

/**
 * The chip shows the first name, or the username if that is missing or empty. The label of the
 * cross always uses the username.
 */
function SelectedFriendItem({ friend, setSelected }: ChipProps) {
  const t = useTexts('profile.friends');
  return (
    <View testID="chosen-friend" style={styles.chip}>
      <RingedPicture picture={pictureOf(friend)} jury={friend.jury} />
      <Text numberOfLines={1} style={styles.name}>
        {friend.firstName || friend.username}
      </Text>
      <Pressable
        role="button"
        aria-label={t('remove', 'Ta bort {{name}}', { name: friend.username })}
        hitSlop={10}
        onPress={() => setSelected(friend)}
        style={styles.cross}
      >
        <RenderIcon name="cross" size={10} color="white" />
      </Pressable>
    </View>
  );
}

/**
 * Keeps the height of the row while nobody is chosen. Otherwise the first choice would push down
 * the list of friends below, and the next press could choose the wrong one.
 */
const Room = () => (
  <View aria-hidden style={styles.chip}>
    <View style={styles.picture} />
    <Text style={styles.name}>{'\u00a0'}</Text>
  </View>
);

export function ChosenFriends(props: { friends: UserRecord[] } & Pick<ChipProps, 'setSelected'>) {
  // Needed to scroll to the end whenever the width of the chips changes. New friends are added
  // last, so the latest choice would otherwise be out of sight in a full strip.
  const strip = useRef<ScrollView>(null);
  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={() => strip.current?.scrollToEnd()}
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      {!props.friends.length && <Room />}
      {props.friends.map((friend) => (
        <SelectedFriendItem key={friend.userId} friend={friend} setSelected={props.setSelected} />
      ))}
    </ScrollView>
  );
}

/**
 * `Room` has the same height as a chip because it shares `chip` and `name` and its empty `picture`
 * is `PICTURE_SIDE` high. The cross is 24 wide, and its `hitSlop` of 10 on each side makes 44 to
 * press.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: 6, paddingHorizontal: 16, paddingBottom: 6 },
  chip: { alignItems: 'center', gap: 6, width: PICTURE_SIDE + 12, paddingTop: 4 },
  picture: { height: PICTURE_SIDE },
  name: { fontSize: 13, color: baseColors.black },
  cross: {
    position: 'absolute',
    top: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: '#8C8C8C',
  },
});
