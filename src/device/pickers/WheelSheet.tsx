import DateTimePicker from '@react-native-community/datetimepicker';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
// eslint-disable-next-line no-restricted-imports -- the system's picker, in the system's own sheet
import { Button, Modal, StyleSheet, View } from 'react-native';

import type { PickerFieldProps } from './PickerField.types';

/** After a touch, the wheel turns for this long at most. By then it has reported its date. */
const SPIN = 2500;

interface Props extends Pick<PickerFieldProps, 'mode' | 'texts'> {
  start: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  onSelect: (date: Date) => void;
  onClose: () => void;
}

/**
 * The wheel for a date or a time on an iPhone. It reports its value only once it stands still. So
 * after a press on the button that selects, the sheet waits for the wheel.
 */
export function WheelSheet({ texts, start, onSelect, onClose, ...limits }: Props) {
  const [date, turnTo] = useState(start);
  const [isChosen, choose] = useState(false);
  /** When the viewer last touched the wheel; 0 once it has stopped and reported its date. */
  const touched = useRef(0);
  const noteTouch = () => void (touched.current = Date.now());

  const select = useEffectEvent(() => onSelect(date));
  useEffect(() => {
    if (!isChosen) return;
    const timer = setTimeout(() => select(), touched.current + SPIN - Date.now());
    return () => clearTimeout(timer);
  }, [isChosen, date]);

  return (
    <Modal transparent animationType="fade" onRequestClose={onClose}>
      <View style={styles.veil}>
        <View style={styles.sheet}>
          <View style={styles.buttons}>
            <Button title={texts.cancel} onPress={onClose} />
            <Button title={texts.select} disabled={isChosen} onPress={() => choose(true)} />
          </View>
          <DateTimePicker
            {...limits}
            value={date}
            display="spinner"
            locale="sv_SE"
            themeVariant="light"
            onTouchStart={noteTouch}
            onTouchEnd={noteTouch}
            onValueChange={(_, shown) => {
              touched.current = 0;
              turnTo(shown);
            }}
          />
        </View>
      </View>
    </Modal>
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
