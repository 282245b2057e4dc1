import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import type { Somebody } from '@/backend/user/people';
import { Pressable } from '../controls/Pressable';
import { Names, type NamesLook } from './Names';

interface Props {
  person: Somebody;
  picture: ReactNode;
  /** Called by a press on the picture or the names. */
  onPress?: () => void;
  role?: 'link' | 'button';
  /** Styles: `row` for the whole row, `person` for the area with the picture and the names. */
  look: NamesLook & { row?: StyleProp<ViewStyle>; person?: StyleProp<ViewStyle> };
  /** Shown under the names. */
  below?: ReactNode;
  /** Buttons at the end of the row. */
  children?: ReactNode;
  testID?: string;
}

export function PersonRow({ person, picture, onPress, role = 'link', look, ...rest }: Props) {
  const Area = onPress ? Pressable : View;
  return (
    <View testID={rest.testID} style={[styles.row, look.row]}>
      <Area {...(onPress && { role, onPress })} style={[styles.row, styles.person, look.person]}>
        {picture}
        <Names person={person} look={look}>
          {rest.below}
        </Names>
      </Area>
      {rest.children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  person: { flex: 1 },
});
