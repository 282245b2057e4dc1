/*
 * Mounts the overlay with the global store and drives it as the app does: by dispatching actions,
 * pressing, and letting fake time pass. The tests cover who may close a view, when, and whether
 * its `onClose` hears of it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Pressable, Text } from 'react-native';

import { startFakeServices } from '@/app/testing/fakeServices';
import { closeOverlay, openOverlay } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { Overlay } from './Overlay';

interface Props {
  name: string;
  overlayCloseButton?: boolean;
  onClose?: () => void;
  closeOverlay?: () => void;
}

/**
 * `closeOverlay` isn't passed by the tests: the layer adds it when it clones the view. A press on
 * the text therefore closes the view from within.
 */
const View = ({ name, closeOverlay: close }: Props) => (
  <Pressable onPress={close}>
    <Text>{name}</Text>
  </Pressable>
);

beforeEach(() => {
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  render(
    <StoreProvider>
      <Overlay />
    </StoreProvider>,
  );
});
afterEach(() => jest.useRealTimers());

const open = (props: Props) => act(() => globalStore.dispatch(openOverlay(<View {...props} />)));
/**
 * The async variant lets promises settle between timers. It also moves the faked `Date.now`, which
 * the layer uses to measure how long it has been shown.
 */
const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
const back = () => screen.queryByLabelText('Gå tillbaka');

test('it closes once, and not before it has slid in', async () => {
  const onClose = jest.fn();
  await open({ name: 'one', onClose });
  const button = back()!;
  // No time has passed since the view opened, so the layer ignores this press. After 250 ms the
  // same button works.
  fireEvent.press(button);
  expect(screen.queryByText('one')).toBeTruthy();
  await pass(250);
  // Both presses fall into one `act`, before the button can go away. The first clears the overlay
  // in the store; the second finds that its view is no longer there and stops before `onClose`.
  act(() => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  expect(screen.queryByText('one')).toBeNull();
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a view that has done its work closes at once, and not the next one', async () => {
  let closeFirst: (() => void) | undefined;
  const Quick = ({ closeOverlay: close }: Props) => {
    closeFirst = close;
    return null;
  };
  await act(() => globalStore.dispatch(openOverlay(<Quick name="quick" />)));
  // The function handed to the view skips the wait of 250 ms, which applies only to the cross and
  // the layer's own closing.
  act(() => closeFirst!());
  expect(globalStore.getState().life.overlay).toBeNull();
  await open({ name: 'next' });
  // The old function compares its own view with the one in the store. They differ now, so the call
  // does nothing.
  act(() => closeFirst!());
  expect(screen.queryByText('next')).toBeTruthy();
});

test('a view over another takes its place and can be closed at once', async () => {
  await open({ name: 'one' });
  await pass(250);
  await open({ name: 'two', overlayCloseButton: false });
  expect(screen.queryByText('one')).toBeNull();
  // Without a cross, the view's own `closeOverlay` is the way out that the test uses next.
  expect(back()).toBeNull();
  fireEvent.press(screen.getByText('two'));
  expect(screen.queryByText('two')).toBeNull();
});

test('closing it from outside asks nobody', async () => {
  const onClose = jest.fn();
  await open({ name: 'one', onClose });
  await act(() => globalStore.dispatch(closeOverlay()));
  expect(screen.queryByText('one')).toBeNull();
  // `onClose` is called by the layer's own closing function, which a direct dispatch goes around.
  expect(onClose).not.toHaveBeenCalled();
});
