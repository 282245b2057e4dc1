/*
 * Stacks two texts about a user, each cut off at one line. The record may be partial, so the
 * username can be missing.
 */
import { StyleSheet, View } from 'react-native';

import { fullName } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';

/** A viewer's username over their name. It gives way to what stands beside it. */
export const Names = ({ user }: { user: Partial<UserRecord> }) => (
  <View style={styles.names}>
    <B numberOfLines={1} style={styles.username}>
      {user.username}
    </B>
    <Text numberOfLines={1} style={styles.name}>
      {fullName(user)}
    </Text>
  </View>
);

/**
 * `flex: 1` takes the width left over in a row. The font sizes scale with `rel`, but stop
 * shrinking at 14 and 12.
 */
const styles = StyleSheet.create({
  names: { flex: 1 },
  username: { fontSize: Math.max(14, rel(16)), color: baseColors.black },
  name: { fontSize: Math.max(12, rel(14)), color: baseColors.darkgray },
});
