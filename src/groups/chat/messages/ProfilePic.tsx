import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { juryColors } from '@/ui/colorStyles';
import { OnCrescent } from '@/ui/people/OnCrescent';
import { Picture } from '@/ui/pictures/Picture';
import type { Sender } from './useSender';

const defaultAvatar = require('@/assets/avatar/avatar.png');

export const PICTURE = rel(32);

/** A sender's picture, on a crescent in the colour of their viewer group. */
export const ProfilePic = ({ sender: { picture, jury } }: { sender: Sender }) => (
  <OnCrescent
    testID="sender-picture"
    size={PICTURE}
    ring={1}
    drop={3}
    color={juryColors(jury).main}
  >
    <Picture
      // The list uses its rows again for other messages. A new key removes the last sender's
      // picture, which would otherwise show until the new one is loaded.
      key={picture}
      source={picture || defaultAvatar}
      otherwise={defaultAvatar}
      style={styles.picture}
    />
  </OnCrescent>
);

const styles = StyleSheet.create({ picture: { width: PICTURE - 2, height: PICTURE - 2 } });
