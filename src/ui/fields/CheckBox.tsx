/*
 * A check box that keeps its own state: the `checked` prop only sets the start, and each press
 * flips the state, redraws the icon and tells the parent the new value.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Pressable } from '../controls/Pressable';
import { RenderIcon } from '../pictures/RenderIcon';

interface Props {
  /** Whether it is checked at first. Later changes of this prop don't count. */
  checked?: boolean;
  color?: string;
  size?: number;
  onChange?: (checked: boolean) => void;
  'aria-label'?: string;
}

export function CheckBox({
  checked = false,
  color = '#957ad6',
  size = 34,
  onChange,
  'aria-label': label,
}: Props) {
  const [isChecked, setChecked] = useState(checked);
  const flip = () => {
    // `isChecked` keeps its value until the next render, so both lines work out the same result:
    // from true, false is stored and false is reported.
    setChecked(!isChecked);
    onChange?.(!isChecked);
  };
  return (
    <Pressable
      role="checkbox"
      aria-label={label}
      aria-checked={isChecked}
      onPress={flip}
      style={styles.area}
    >
      <RenderIcon name={isChecked ? 'checked' : 'unchecked'} color={color} size={size} />
    </Pressable>
  );
}

const styles = StyleSheet.create({ area: { paddingTop: 4 } });
