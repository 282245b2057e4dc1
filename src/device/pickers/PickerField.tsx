import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useState } from 'react';
// eslint-disable-next-line no-restricted-imports -- the system's picker, in the system's own sheet
import { Button, Modal, Platform, Pressable, StyleSheet, View } from 'react-native';

import { useArrival } from '../touch/arrivals';
import { presses } from '../touch/presses';
import type { PickerFieldProps } from './PickerField.types';

type Mode = PickerFieldProps['mode'];

const two = (number: number) => String(number).padStart(2, '0');

/*
 * The pickers use dates in the phone's time zone. Only the day or the time that they show matters.
 */

function toPicker(mode: Mode, value: string): Date {
  const [first, second, third] = value.split(/\D/).map(Number);
  // For a time, take a day on which no clock is changed.
  return mode === 'date'
    ? new Date(first, second - 1, third, 12)
    : new Date(2020, 0, 15, first, second);
}

const fromPicker = (mode: Mode, date: Date): string =>
  mode === 'date'
    ? `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
    : `${two(date.getHours())}:${two(date.getMinutes())}`;

export function PickerField(props: PickerFieldProps) {
  const { mode, value, min, max, onPick, label, texts, style, children } = props;
  const [turnedTo, turnTo] = useState<Date>();
  const field = useArrival<View>();
  const limits = {
    minimumDate: min ? toPicker(mode, min) : undefined,
    maximumDate: max ? toPicker(mode, max) : undefined,
  };
  const close = () => turnTo(undefined);
  const pick = (date: Date) => {
    close();
    onPick(fromPicker(mode, date));
  };

  function open() {
    if (Platform.OS !== 'android') return turnTo(toPicker(mode, value));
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
        onPress={presses.inTime(open)}
        style={style}
      >
        {children}
      </Pressable>
      {turnedTo && (
        <Modal transparent animationType="fade" onRequestClose={close}>
          <View style={styles.veil}>
            <View style={styles.sheet}>
              <View style={styles.buttons}>
                <Button title={texts.cancel} onPress={close} />
                <Button title={texts.select} onPress={() => pick(turnedTo)} />
              </View>
              <DateTimePicker
                {...{ mode, ...limits }}
                value={turnedTo}
                display="spinner"
                locale="sv_SE"
                themeVariant="light"
                onValueChange={(_, date) => turnTo(date)}
              />
            </View>
          </View>
        </Modal>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  veil: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  sheet: { alignItems: 'center', paddingBottom: 30, backgroundColor: 'white' },
  buttons: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    justifyContent: 'space-between',
    padding: 10,
  },
});
