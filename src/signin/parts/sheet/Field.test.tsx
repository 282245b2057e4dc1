/*
 * Tests that fields which open with the focus bring up the played Android keyboard, and that they
 * don't do so once they are gone. Time is faked: after each step, `rest` lets a second pass, so
 * that delayed work can finish.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { pressBack } from '@/app/testing/phone/backButton';
import { playedKeyboard, playFields } from '@/app/testing/phone/keyboard';
import { CodeInput } from '@/ui/fields/CodeInput';
import { Field } from './Field';

beforeAll(() => {
  playFields();
  jest.useFakeTimers();
});
afterAll(() => jest.useRealTimers());

const rest = () => act(() => jest.advanceTimersByTimeAsync(1000));

test.each([
  ['a field', () => <Field open label="E-post" isWrong={false} />],
  ['a code', () => <CodeInput open nr={6} />],
])("%s opens Android's keyboard once the system has it", async (_, field) => {
  const { unmount } = render(field());
  await rest();
  expect(playedKeyboard.height).toBeGreaterThan(0);
  unmount();
  await rest();
  expect(playedKeyboard.height).toBe(0);

  // Unmounts at once, before any time has passed. A focus that was still waiting must not open the
  // keyboard afterwards.
  render(field()).unmount();
  await rest();
  expect(playedKeyboard.height).toBe(0);
});

test("a press on a code brings back the keyboard that Android's back button has closed", async () => {
  render(<CodeInput open nr={6} aria-label="Kod" />);
  await rest();
  pressBack();
  await rest();
  fireEvent.press(screen.getByLabelText('Kod'));
  await rest();
  expect(playedKeyboard.height).toBeGreaterThan(0);
});
