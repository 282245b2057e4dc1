/*
 * Shows the viewer's friends in the order of `byUsername`, each in a row that leads to the
 * challenge for that friend. The rows are fixed when the list opens, but each row reads the store
 * itself, so it still turns pale and locked when a game with that friend begins.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { byUsername, knownName } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { Pressable } from '@/ui/controls/Pressable';
import { List } from '@/ui/list/List';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { shared } from '../kit/measures';
import { ProfileImage } from '../kit/ProfileImage';
import { Words } from '../kit/Words';
import { challengePath } from '../state/paths';
import { gamesOf, hasOpenGame } from '../state/selectors';

/**
 * Each row is a component of its own because it calls hooks, which a plain `draw` function
 * couldn't do for a changing number of rows.
 */
function FriendRow({ friend }: { friend: UserRecord }) {
  const navigate = useNavigate();
  const isTaken = useAppSelector((state) => hasOpenGame(gamesOf(state), friend.userId));
  return (
    <View style={shared.row}>
      <Pressable
        role="button"
        disabled={isTaken}
        onPress={() => navigate(challengePath(friend.userId))}
        style={[styles.friend, isTaken && styles.pale]}
      >
        <ProfileImage player={friend} size={60} />
        <View style={styles.names}>
          <Words size={21} face="Black" numberOfLines={1} style={styles.name}>
            {friend.username}
          </Words>
          <Words size={16} numberOfLines={1} style={styles.name}>
            {knownName(friend)}
          </Words>
        </View>
        {!isTaken && <RenderIcon name="angle-right" size={rel(30)} color="white" />}
      </Pressable>
    </View>
  );
}

/**
 * These two stand outside the component so that they stay the same functions at each render of the
 * list.
 */
const keyOf = ({ userId }: UserRecord) => userId;
const draw = (friend: UserRecord) => <FriendRow friend={friend} />;

/**
 * The viewer's friends, to challenge one of them. The list keeps the friends that it had when it
 * opened, so that no row moves under the finger.
 */
export function FindFriends({ user }: { user: UserRecord }) {
  const t = useTexts('quiz.friend');
  // The function runs only for the first render. `Object.values` makes a new array, so `sort`
  // leaves the user record as it is, and a user without `friends` gets an empty list.
  const [friends] = useState(() => Object.values(user.friends ?? {}).sort(byUsername));
  return (
    <List
      rows={friends}
      keyOf={keyOf}
      draw={draw}
      usualHeight={rel(90)}
      header={
        <View style={shared.head}>
          <Words role="heading" size={24} face="Bold">
            {t('choose_friend', 'Välj utmanare')}
          </Words>
        </View>
      }
      padding={{ bottom: rel(150) }}
      style={shared.column}
    />
  );
}

/**
 * The height of `friend` matches the list's `usualHeight`, so change both together.
 */
const styles = StyleSheet.create({
  friend: {
    height: rel(90),
    paddingHorizontal: rel(20),
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(16),
  },
  pale: { opacity: 0.5 },
  names: { flex: 1 },
  name: { textAlign: 'left' },
});
