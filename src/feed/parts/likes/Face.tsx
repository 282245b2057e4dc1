/*
 * Draws one person's round picture with a ring in their group's colour, and a small reaction badge
 * if a code is given. A person without a picture gets the standard avatar.
 */
import { StyleSheet, View } from 'react-native';

import { pictureOf } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { reactionImages } from '@/friends/parts/reactionImages';
import { RingedPicture } from '@/ui/people/RingedPicture';
import { Picture } from '@/ui/pictures/Picture';

const nobody = require('@/assets/avatar/avatar.png');

interface Props {
  person: UserRecord & { picture?: string | null };
  size?: number;
  ring?: number;
  /** The code of the person's reaction. */
  reaction?: number;
}

/** A viewer's picture on a disc in the colour of their viewer group (`jury`). */
export function Face({ person, size = 40, ring = 1, reaction }: Props) {
  // The badge depends on `undefined` and not on truthiness, so leaving the code out is what hides
  // it.
  return (
    <View testID={`face-${person.userId}`}>
      <RingedPicture
        picture={pictureOf(person)}
        otherwise={nobody}
        jury={person.jury}
        {...{ size, ring }}
      />
      {reaction !== undefined && (
        <View style={styles.badge}>
          <Picture source={reactionImages[reaction]} style={styles.reaction} />
        </View>
      )}
    </View>
  );
}

/**
 * The picture of 16 and the padding of 2 on each side make the badge 20 wide, so a radius of 10
 * makes it a circle. The negative offsets let it hang over the corner of the face.
 */
const styles = StyleSheet.create({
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
