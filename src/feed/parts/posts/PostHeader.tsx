/*
 * Draws the row at the top of a post: a picture beside up to two texts. The general header takes
 * ready values and decides from them what to draw and whether the row is a link. The friend's
 * header fills it from a user record, and passes a tap through the check for minors before the
 * profile opens.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { knownName, openProfile } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Face } from '../likes/Face';
import { INSET, looks } from '../looks';
import { useUnlessMinor } from '@/signin/parts/useUnlessMinor';

interface Props {
  picture: ReactNode;
  name?: string | null;
  line?: string;
  onPress?: () => void;
}

/** Who has written the post. */
export function PostHeader({ picture, name, line, onPress }: Props) {
  // Callers may pass false as the picture, as in `!!icon && ...`, so the test is for falsy values.
  // Returning null also drops the row's padding.
  if (!picture && !name && !line) return null;
  const content = (
    <>
      {picture}
      <View style={styles.texts}>
        {!!name && (
          <B numberOfLines={1} style={styles.name}>
            {name}
          </B>
        )}
        {!!line && (
          <Text numberOfLines={2} style={looks.quiet}>
            {line}
          </Text>
        )}
      </View>
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Pressable role="link" onPress={onPress} style={styles.row}>
      {content}
    </Pressable>
  );
}

export function FriendHeader({ friend }: { friend: UserRecord }) {
  const unlessMinor = useUnlessMinor();
  // Kept as a function because `unlessMinor` decides at the tap, from the user in the store at
  // that moment, whether to call it.
  const open = () => openProfile(friend.userId);
  return (
    <PostHeader
      picture={<Face person={friend} size={rel(60)} ring={2} />}
      name={friend.username}
      line={knownName(friend)}
      onPress={() => unlessMinor(open)}
    />
  );
}

/**
 * The name scales with the device but stays at 15 or more: if `rel(18)` gives 13, the size is 15.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: INSET,
    paddingTop: rel(16),
  },
  texts: { flex: 1, gap: 1 },
  name: { color: baseColors.darkgray, fontSize: Math.max(15, rel(18)) },
});
