import { act, render, screen } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { setHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { KeyboardRoot } from '@/device/keyboard/KeyboardRoot';
import { Overlay } from '@/frame/overlay/Overlay';
import { openMinorView } from '../parts/openMinorView';

const goTo = (pathname: string) => setHistory(unchecked({ location: { pathname } }));
const onApproved = jest.fn();
const isAsked = () => !!screen.queryByText('Vi behöver ett godkännande!');
const isOpen = () => !!globalStore.getState().life.overlay;

/**
 * A child presses something that needs an approval, and the account service takes its time. Returns
 * a function that lets the service answer.
 */
async function press() {
  const { answer, release } = heldBack<object>();
  startFakeServices(async () => ({ body: await answer }));
  signIn('milo', { birthYear: new Date().getFullYear() - 10 });
  goTo('/feed/init');
  render(
    <StoreProvider>
      <Overlay />
    </StoreProvider>,
    { wrapper: KeyboardRoot },
  );
  await act(async () => void globalStore.dispatch(openMinorView(onApproved)));
  return (state: string) =>
    act(async () => {
      release({ state });
      await pass(100);
    });
}

beforeEach(() => {
  jest.useFakeTimers();
  onApproved.mockClear();
});
afterEach(() => jest.useRealTimers());

test.each([
  ['needed', '/feed/init', true, 0],
  ['approved', '/feed/init', false, 1],
  ['needed', '/vote', false, 0],
  ['approved', '/vote', false, 0],
])('a late "%s" finds a child at %s', async (state, path, asks, opened) => {
  const answer = await press();
  expect([isOpen(), isAsked()]).toEqual([true, false]);
  goTo(path);
  await answer(state);
  expect([isOpen(), isAsked()]).toEqual([asks, asks]);
  expect(onApproved).toHaveBeenCalledTimes(opened);
});

test('a silent service doesn’t keep the bar from a child who votes', async () => {
  await press();
  goTo('/vote');
  await act(() => pass(10_000));
  expect(isOpen()).toBe(false);
});
