/*
 * Draws the row that stands for the signed-in user, with data read straight from the store, so the
 * caller supplies only the press. One badge on the picture sums up two kinds of waiting items.
 * Without a user the row disappears entirely.
 */
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { knownName } from '@/backend/user/people';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getUserAttentions } from '@/settings/state/getUserAttentions';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import { AttentionBadge } from '@/ui/status/AttentionBadge';
import { baseColors } from '@/ui/colorStyles';
import { RenderTouchable } from '@/ui/controls/RenderTouchable';
import { B, P } from '@/ui/text/textStyles';

/**
 * The user's picture and name, and how many friend requests and invitations to groups wait for an
 * answer.
 */
export function ProfileRow({ onPress }: { onPress: () => void }) {
  const user = useAppSelector(currentUser);
  // The badge shows one total: 2 requests and 3 groups give 5. This hook has to run before the
  // return below, because React needs the same hooks in the same order at every render.
  const { requests, groups } = useAppSelector(getUserAttentions);
  if (!user) return null;
  const { username, firstName } = user;
  return (
    <RenderTouchable role="button" onPress={onPress} style={styles.row}>
      <View>
        <ProfileAvatarImage user={user} drawsOnce style={styles.avatar} />
        <AttentionBadge num={requests + groups} />
      </View>
      <View style={styles.names}>
        <B numberOfLines={1} style={styles.username}>
          {username}
        </B>
        {firstName && (
          <P numberOfLines={1} style={styles.name}>
            {knownName(user)}
          </P>
        )}
      </View>
    </RenderTouchable>
  );
}

/**
 * `names` takes the width that the picture leaves, which gives the single-line texts a limit at
 * which a long name is cut off.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: rel(20), paddingHorizontal: rel(30) },
  avatar: { width: rel(60), height: rel(60) },
  names: { flex: 1 },
  username: { fontSize: rel(21), lineHeight: rel(26), color: baseColors.black },
  name: { fontSize: rel(16), lineHeight: rel(22), textAlign: 'left' },
});
