/*
 * Lists the friends who have a prediction for one competition, and unfolds one of them at a time.
 * The friends come from the store; the id of the unfolded one is local state. Both are merged into
 * rows, and `draw` renders a row from that row alone. The prediction line is mounted only while
 * its row is unfolded.
 */
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Pressable } from '@/ui/controls/Pressable';
import { List } from '@/ui/list/List';
import { Names } from '@/ui/people/Names';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import { HandleFriendsInfo } from '@/ui/status/HandleFriendsInfo';
import { PredictionLine } from '../parts/PredictionLine';
import { Score } from '../parts/Score';
import { getPredictingFriends, type PredictingFriend } from '../state/tables';

type Row = PredictingFriend & { isOpen?: boolean };

const keyOf = ({ friend }: Row) => friend.userId;

/** Friends who have predicted a competition. A press on one of them shows the prediction. */
export function FriendsCompetitionView({ cid }: { cid: number }) {
  const friends = useAppSelector((state) => getPredictingFriends(state, cid));
  // Only an answer starts this timer.
  const isAnswered = useAppSelector(({ life }) => life.timers.friendPredictions > 0);
  // Holds the `userId` of the unfolded friend, or undefined when all are folded. Pressing a second
  // friend replaces the id, which folds the first.
  const [opened, open] = useState<string>();
  // Only the unfolded row becomes a new object; the others pass through as they are, so a press
  // doesn't change their identity.
  const rows = useMemo(
    () => friends.map((row): Row => (keyOf(row) === opened ? { ...row, isOpen: true } : row)),
    [friends, opened],
  );
  // Reads `isOpen` from the row, not `opened` from the state. So a press doesn't create a new
  // `draw`; only another `cid` does.
  const draw = useCallback(
    ({ friend, score, isOpen = false }: Row) => (
      <View style={styles.friend}>
        <Pressable
          role="button"
          aria-expanded={isOpen}
          onPress={() => open(isOpen ? undefined : friend.userId)}
          style={styles.header}
        >
          <ProfileAvatarImage
            user={friend}
            jury={0}
            style={styles.avatar}
            containerStyle={styles.disc}
          />
          <Names person={friend} />
          {score && <Score {...score} />}
        </Pressable>
        {isOpen && (
          <View style={styles.squares}>
            <PredictionLine cid={cid} userId={friend.userId} multiline />
          </View>
        )}
      </View>
    ),
    [cid],
  );

  // An empty list means two things: before an answer, nothing is shown; after one, the info about
  // friends appears.
  if (!friends.length) return isAnswered ? <HandleFriendsInfo /> : null;
  return <List usualHeight={74} padding={ROOM} {...{ rows, keyOf, draw }} />;
}

const ROOM = { sides: rel(16), bottom: 160 };

const styles = StyleSheet.create({
  friend: { marginTop: 10, borderRadius: 8, backgroundColor: 'white' },
  header: {
    height: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(12),
    paddingHorizontal: rel(14),
  },
  avatar: { width: 40, height: 40 },
  disc: { top: 3 },
  squares: { paddingLeft: rel(14), paddingTop: 4, paddingBottom: 14 },
});
