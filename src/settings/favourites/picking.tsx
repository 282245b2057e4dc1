/*
 * Holds what the two favourite pickers share: their props, the closing after a choice, the mark at
 * the end of a row and the row styles.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { closeOverlay } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { baseColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { ThemeWidgetBackground } from '@/ui/theme/widgets/ThemeWidgetBackground';

export interface PickerProps<Value> {
  /**
   * Neither picker reads it itself; the row that opens the picker passes its heading.
   */
  overlayName: string;
  /** The current value, whose row is marked. */
  selected: unknown;
  /**
   * Also called for a removal, with the value that stands for no favourite, such as null for this
   * year's contestant.
   */
  onChange: (value: Value) => void;
}

/**
 * Returns the handler for a choice. It reports the value first and then closes the overlay, so a
 * picker needs no closing code of its own.
 */
export function usePick<Value>(onChange: (value: Value) => void) {
  const dispatch = useDispatch();
  return (value: Value) => {
    onChange(value);
    dispatch(closeOverlay());
  };
}

/**
 * The sign at the end of a row: a cross removes the current favourite, a tick chooses another one.
 */
export const ChoiceMark = ({ isChosen }: { isChosen: boolean }) =>
  isChosen ? (
    <View style={[styles.mark, styles.chosen]}>
      <RenderIcon name="cross" size={12} color="white" />
    </View>
  ) : (
    <ThemeWidgetBackground paint="border" style={styles.mark}>
      <RenderIcon name="checkmark" size={14} />
    </ThemeWidgetBackground>
  );

const styles = StyleSheet.create({
  mark: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  chosen: { backgroundColor: baseColors.black },
});

export const pickerStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(14),
    paddingHorizontal: rel(20),
    borderBottomWidth: 1,
    borderBottomColor: baseColors.lightgray,
    backgroundColor: 'white',
  },
  words: { flex: 1 },
});
