/*
 * Checks what becomes of the approval view when the account service answers late or not at all.
 * `press` opens the view while the reply is held back; a test may then change the path, and it
 * either releases the reply or lets the time limit pass. The outcome is read from the overlay in
 * the store, the headline on screen and the callbacks that ran.
 */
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
async function press(path = '/feed/init') {
  const { answer, release } = heldBack<object>();
  startFakeServices(async () => ({ body: await answer }));
  // With a known birth year, the view starts invisible and reads the approval at once instead of
  // asking for the year.
  signIn('milo', { birthYear: new Date().getFullYear() - 10 });
  // This has to come before the view opens, because the view remembers the path it was opened at.
  goTo(path);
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
  // The tests share this mock, so calls from an earlier test would spoil the counts.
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
  // Both values must agree at the end: a view left open but invisible would give `[true, false]`.
  expect([isOpen(), isAsked()]).toEqual([asks, asks]);
  expect(onApproved).toHaveBeenCalledTimes(opened);
});

// Each flag in the second column is one more opening on top of the one in `press`; `true` means
// that the view replaces a screen. The latest callback wins, but one `true` is enough for an
// explanation: `[true, false]` expects "second" after a yes, and the question after silence.
test.each([
  ['after a press', [false], 'first', false],
  ['after a link to a closed screen', [true], 'first', true],
  ['after a press, then such a link', [false, true], 'second', true],
  ['after such a link, then a press', [true, false], 'second', true],
])(
  '%s, a yes opens the latest, and silence is explained if need be',
  async (_, links, last, told) => {
    for (const isSilent of [false, true]) {
      const opened: string[] = [];
      const answer = await press();
      await act(async () => {
        links.forEach((isLink, at) =>
          globalStore.dispatch(openMinorView(() => opened.push(['first', 'second'][at]), isLink)),
        );
      });
      if (isSilent) await act(() => pass(10_000));
      else await answer('approved');
      expect([opened, isAsked()]).toEqual(isSilent ? [[], told] : [[last], false]);
      // The second round renders again within the same test, before any automatic cleanup.
      screen.unmount();
    }
  },
);

// Here the path never changes, so the view doesn't count as left for the vote. Only the check of
// the current path holds `onApproved` back.
test('a late yes leads nobody away from the vote, also if the press was there', async () => {
  const answer = await press('/vote');
  await answer('approved');
  expect([isOpen(), onApproved.mock.calls]).toEqual([false, []]);
});

test('a silent service doesn’t keep the bar from a child who votes', async () => {
  await press();
  goTo('/vote');
  await act(() => pass(10_000));
  expect(isOpen()).toBe(false);
});
