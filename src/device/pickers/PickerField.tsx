/*
 * Turns the field's text into a `Date` for the system's picker, and the chosen `Date` back into
 * text of the same form. On Android, `open` calls up a dialog and keeps no state. Elsewhere it
 * sets `wheelFrom`, which mounts `WheelSheet`. Both ways end in `pick`, which clears that state
 * before it calls `onPick`.
 */
import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useState } from 'react';
// eslint-disable-next-line no-restricted-imports -- guarded by `presses.notTooSoon`, as in `ui`
import { Platform, Pressable, type View } from 'react-native';

import { useArrival } from '../touch/arrivals';
import { presses } from '../touch/presses';
import type { PickerFieldProps } from './PickerField.types';
import { WheelSheet } from './WheelSheet';

type Mode = PickerFieldProps['mode'];

const two = (number: number) => String(number).padStart(2, '0');

/*
 * The pickers use dates in the phone's time zone. Only the day or the time that they show matters.
 */

function toPicker(mode: Mode, value: string): Date {
  // Splits at hyphens and colons alike: "2027-02-06" gives 2027, 2 and 6, and "20:00" gives 20 and
  // 0, with `third` undefined. `Date` counts months from 0, hence `second - 1`.
  const [first, second, third] = value.split(/\D/).map(Number);
  // For a time, take a day on which no clock is changed.
  return mode === 'date'
    ? new Date(first, second - 1, third, 12)
    : new Date(2020, 0, 15, first, second);
}

/**
 * Reads the local parts, as `toPicker` has set them. `toISOString` would convert to UTC, and could
 * give another hour or day.
 */
const fromPicker = (mode: Mode, date: Date): string =>
  mode === 'date'
    ? `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
    : `${two(date.getHours())}:${two(date.getMinutes())}`;

export function PickerField(props: PickerFieldProps) {
  const { mode, value, min, max, onPick, label, texts, style, children } = props;
  // Where the wheel starts, or undefined while no sheet is open.
  const [wheelFrom, openWheel] = useState<Date>();
  const field = useArrival<View>();
  const limits = {
    minimumDate: min ? toPicker(mode, min) : undefined,
    maximumDate: max ? toPicker(mode, max) : undefined,
  };
  const close = () => openWheel(undefined);
  const pick = (date: Date) => {
    close();
    onPick(fromPicker(mode, date));
  };

  function open() {
    if (Platform.OS !== 'android') return openWheel(toPicker(mode, value));
    DateTimePickerAndroid.open({
      ...{ mode, ...limits },
      value: toPicker(mode, value),
      is24Hour: true,
      onValueChange: (_, date) => pick(date),
    });
  }

  return (
    <>
      <Pressable
        ref={field}
        role="button"
        aria-label={`${label} ${value}`}
        onPress={presses.notTooSoon(open)}
        style={style}
      >
        {children}
      </Pressable>
      {wheelFrom && (
        <WheelSheet
          {...{ mode, texts, ...limits }}
          start={wheelFrom}
          onSelect={pick}
          onClose={close}
        />
      )}
    </>
  );
}
