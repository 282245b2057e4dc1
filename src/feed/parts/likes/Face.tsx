import { StyleSheet, View } from 'react-native';

import type { UserRecord } from '@/backend/user/userRecord';
import { reactionImages } from '@/friends/parts/reactionImages';
import { juryColors } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';
import { Picture } from '@/ui/pictures/Picture';

const nobody = require('@/assets/avatar/avatar.png');

interface Props {
  person: UserRecord & { picture?: string | null };
  size?: number;
  ring?: number;
  /** The code of a picture at its lower right. */
  reaction?: number;
}

/** A viewer's picture over a disc of their group's colour. */
export function Face({ person, size = 40, ring = 1, reaction }: Props) {
  const { main } = juryColors(person.jury);
  const picture = person.profileImage || person.picture;
  const round = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View testID={`face-${person.userId}`}>
      <View style={[round, styles.disc, { backgroundColor: main }]} />
      <View style={[round, styles.ring, { borderWidth: ring, borderColor: main }]}>
        <Image source={picture || nobody} recyclingKey={person.userId} style={styles.picture} />
      </View>
      {reaction !== undefined && (
        <View style={styles.badge}>
          <Picture source={reactionImages[reaction]} style={styles.reaction} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { position: 'absolute', top: 4 },
  ring: { overflow: 'hidden', backgroundColor: 'white' },
  picture: { flex: 1 },
  badge: {
    position: 'absolute',
    right: -5,
    bottom: -5,
    padding: 2,
    borderRadius: 10,
    backgroundColor: 'white',
  },
  reaction: { width: 16, height: 16 },
});
