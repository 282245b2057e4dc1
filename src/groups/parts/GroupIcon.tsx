import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { groupIcons } from '@/assets/groupIcons';
import { rel } from '@/core/deviceMetrics';
import { rnd } from '@/core/values/numbers';
import { baseColors } from '@/ui/colorStyles';
import { OnCrescent } from '@/ui/people/OnCrescent';
import { Picture } from '@/ui/pictures/Picture';
import type { Group } from '../state/membership';
import { colorOf } from './groupTheme';

type Looks = Pick<Group, 'icon' | 'color'>;

const NO_ICON = require('@/assets/img/groups/icon-select.png');

const SIZES = {
  small: { side: rel(40), drop: 3, ring: 1 },
  medium: { side: rel(60), drop: 4, ring: 2 },
  large: { side: rel(100), drop: 5, ring: 2 },
};

interface Props {
  /** A group, or a membership of one. */
  group?: Looks & { group?: Looks };
  /** Replaces the group's own icon. */
  icon?: Group['icon'];
  /** The colour if the group has none. */
  color?: string;
  /** Replaces every other colour. */
  customColor?: string | false;
  size?: keyof typeof SIZES;
  /** "border" gives the white circle an edge in the colour of the disc. */
  type?: 'border';
  /** Turns the picture by a random angle each time it is drawn. */
  rotate?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A group's icon in a white circle, on a disc in the group's colour. */
export const GroupIcon = memo(function GroupIcon(props: Props) {
  const { group, icon, color = baseColors.lightgray, customColor, size = 'large' } = props;
  const number = icon || group?.icon || group?.group?.icon;
  const picture = number ? groupIcons[Number(number)] : NO_ICON;
  const own = group?.color || group?.group?.color;
  const tint = customColor || (own ? colorOf(own) : color);
  const { side, drop, ring } = SIZES[size];
  const turn = props.rotate && { transform: [{ rotate: `${rnd(-360, 360)}deg` }] };

  return (
    <View testID="group-icon" style={props.style}>
      <OnCrescent size={side} drop={drop} ring={props.type ? ring : 0} color={tint}>
        {picture !== undefined && <Picture source={picture} style={[styles.picture, turn]} />}
      </OnCrescent>
    </View>
  );
});

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%' },
});
