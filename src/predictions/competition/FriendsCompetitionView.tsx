import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Pressable } from '@/ui/controls/Pressable';
import { Names } from '@/ui/people/Names';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import { HandleFriendsInfo } from '@/ui/status/HandleFriendsInfo';
import { PredictionLine } from '../parts/PredictionLine';
import { Score } from '../parts/Score';
import { getPredictingFriends } from '../state/tables';

/** Friends who have predicted a competition. A press on one of them shows the prediction. */
export function FriendsCompetitionView({ cid }: { cid: number }) {
  const friends = useAppSelector((state) => getPredictingFriends(state, cid));
  const [opened, open] = useState<string>();
  if (!friends.length) return <HandleFriendsInfo />;

  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.list}>
      {friends.map(({ friend, score }) => {
        const isOpen = friend.userId === opened;
        return (
          <View key={friend.userId} style={styles.friend}>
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
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: rel(16), paddingBottom: 160 },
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
