import { useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import type { GivenJury } from '../useJury';
import { ThemeButton } from './ThemeButton';

/**
 * Holds the pressed choice, so that it shows at once. When the parent redraws, it passes a new
 * `props` object, and its own value (`initial`) counts again.
 */
function useStateUntilRedraw<Value>(props: object, initial: Value) {
  const [held, hold] = useState({ props, value: initial });
  const value = held.props === props ? held.value : initial;
  return [value, (next: Value) => hold({ props, value: next })] as const;
}

interface Option<Value> {
  value: Value;
  /** The key of the title's translation. */
  key: string;
  title: string;
}

interface Props<Value> {
  options: Option<Value>[];
  value?: Value;
  onSelected?: (value: Value) => void;
  containerStyle?: StyleProp<ViewStyle>;
  jury?: GivenJury;
  'aria-label'?: string;
}

/** A row of buttons, one of which is chosen. */
export function ThemeButtonGroup<Value>(props: Props<Value>) {
  const { options, value, onSelected, containerStyle, jury } = props;
  const [selected, select] = useStateUntilRedraw(props, value);
  const t = useTexts('settings.user_data');
  return (
    <View role="radiogroup" aria-label={props['aria-label']} style={[styles.row, containerStyle]}>
      {options.map((option) => {
        const isSelected = option.value === selected;
        const press = () => {
          select(option.value);
          onSelected?.(option.value);
        };
        return (
          <ThemeButton
            key={option.key}
            type="slim"
            jury={jury}
            aria-checked={isSelected}
            style={isSelected ? styles.selected : styles.unselected}
            onPress={press}
          >
            {t(option.key, option.title)}
          </ThemeButton>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', justifyContent: 'space-around' },
  selected: { borderWidth: 4 },
  unselected: { backgroundColor: '#ffffff' },
});
