/*
 * Checks that the viewer can leave the question although the request to save never gets a reply.
 * Fake timers stand in for the waiting.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { StoreProvider } from '@/core/store/StoreProvider';
import { AboveBarHost } from '@/ui/modal/AboveBar';
import { YearQuestion } from './YearQuestion';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a silent service holds nobody in the question', async () => {
  // A promise that never settles keeps the save pending for the whole test.
  startFakeServices(() => new Promise(() => {}));
  signIn('lo');
  const goBack = jest.fn();
  render(
    <StoreProvider>
      <YearQuestion year={1990} jury={4} onBack={goBack} />
      <AboveBarHost />
    </StoreProvider>,
  );
  // Looked up anew at each use, so that the current button is tested.
  const back = () => screen.getByRole('button', { name: 'Gå tillbaka och ändra' });
  await act(() => pass(1000));
  fireEvent.press(screen.getByRole('button', { name: 'Det stämmer!' }));
  // Nine seconds after the press the way back is still closed. One second later it must be open,
  // so a longer LONGEST_LOADER breaks this test.
  await act(() => pass(9000));
  expect(back()).toBeDisabled();
  await act(() => pass(1000));
  fireEvent.press(back());
  expect(goBack).toHaveBeenCalledTimes(1);
});
