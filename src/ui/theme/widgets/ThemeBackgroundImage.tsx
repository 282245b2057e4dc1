import type { ImageStyle } from 'expo-image';
import { StyleSheet, type StyleProp } from 'react-native';

import { useJuryNow, type GivenJury } from '../useJury';
import { GroupPicture } from './GroupPicture';
import { juryBackgrounds } from '../juryBackgrounds';

interface Props {
  jury?: GivenJury;
  type?: 'half';
  dark?: boolean;
  style?: StyleProp<ImageStyle>;
  /** Unlike `style`, this can set a width or a height. */
  extraStyle?: StyleProp<ImageStyle>;
}

/** Fills its parent with the background of the viewer group. */
export function ThemeBackgroundImage({ jury, type = 'half', dark, style, extraStyle }: Props) {
  const group = useJuryNow(jury) ?? 0;
  const known = juryBackgrounds[group] ? group : 0;
  const picture = juryBackgrounds[dark ? `${known}_dark` : known][type];
  return (
    <GroupPicture source={picture} style={[styles.picture, style, styles.unsized, extraStyle]} />
  );
}

const styles = StyleSheet.create({
  picture: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, flex: 1 },
  unsized: { width: 'auto', height: 'auto' },
});
