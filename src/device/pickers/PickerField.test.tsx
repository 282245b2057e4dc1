/*
 * Taps the field twice before choosing a day, and expects `onPick` to tell that day once. Then it
 * closes one picker without a choice and chooses in another. `choose` hides how the systems
 * differ: Android's dialog gets an answer, while elsewhere the wheel is turned and a button
 * pressed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native/pure';
import { Text } from 'react-native';

import { isAndroid, phoneRests } from '@/app/testing/phone/phone';
import { answerDialog, spinWheel } from '@/app/testing/phone/pickers';
import { PickerField } from './PickerField';

/**
 * Months count from 0, so `noon(17)` is 17 May 2010.
 */
const noon = (day: number) => new Date(2010, 4, day, 12);

/** The viewer chooses a day, or closes the picker. */
async function choose(day?: number) {
  if (isAndroid()) {
    await phoneRests();
    answerDialog(day ? noon(day) : undefined);
    return phoneRests();
  }
  const wheel = screen.UNSAFE_root.find(({ type }) => String(type) === 'RNDateTimePicker');
  if (day) spinWheel(wheel, noon(day));
  fireEvent.press(screen.getByText(day ? 'Klar' : 'Avbryt'));
  // The field tells the chosen day only when the wheel has stopped, about a second later.
  await act(() => jest.advanceTimersByTime(1000));
  // Once the wheel has reported, the sheet sets a new timer with no wait left. That may happen
  // only as the step above ends, so this one lets it run.
  await act(() => jest.advanceTimersByTime(0));
}

test('the day that is chosen is told once, though the field was tapped twice', async () => {
  jest.useFakeTimers();
  const picked: string[] = [];
  render(
    <PickerField
      mode="date"
      value="2010-05-01"
      onPick={(value) => picked.push(value)}
      label="Födelsedag"
      texts={{ cancel: 'Avbryt', select: 'Klar' }}
    >
      <Text>1 maj</Text>
    </PickerField>,
  );
  const tap = () => fireEvent.press(screen.getByRole('button', { name: /Födelsedag/ }));
  tap();
  tap();
  await choose(17);
  expect(picked).toEqual(['2010-05-17']);
  tap();
  await choose();
  tap();
  await choose(18);
  // The picker that was closed has added nothing.
  expect(picked).toEqual(['2010-05-17', '2010-05-18']);
});
