import { useState } from 'react';
import { View } from 'react-native';

import { SMALLEST } from '../keyboard/fieldLetters.web';
import type { PickerFieldProps } from './PickerField.types';

const unseen = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  boxSizing: 'border-box',
  opacity: 0,
  cursor: 'pointer',
  fontSize: SMALLEST,
} as const;

const focused = { outlineStyle: 'solid', outlineWidth: 2, outlineOffset: 1 } as const;

function openPicker(field: HTMLInputElement) {
  try {
    field.showPicker();
  } catch {
    // Older browsers open the picker by themselves, or let the viewer type.
  }
}

/** The browser's own field lies invisibly over the children. */
export function PickerField(props: PickerFieldProps) {
  const { mode, value, min, max, onPick, label, style, children } = props;
  // While somebody types, the field has values that can't be used yet, such as the year 2.
  const [typed, setTyped] = useState<string>();
  const [hasFocus, setFocus] = useState(false);
  return (
    <View style={[style, hasFocus && focused]}>
      {children}
      <input
        type={mode}
        aria-label={label}
        required
        {...{ min, max }}
        value={typed ?? value}
        style={unseen}
        onClick={({ currentTarget }) => openPicker(currentTarget)}
        onChange={({ currentTarget: field }) => {
          setTyped(field.validity.valid ? undefined : field.value);
          if (field.validity.valid) onPick(field.value);
        }}
        onFocus={() => setFocus(true)}
        onBlur={() => {
          setFocus(false);
          setTyped(undefined);
        }}
      />
    </View>
  );
}
