import { playedLife } from '@/app/testing/phone/life';
import { endCode, isAndroid, takeNewPhone } from '@/app/testing/phone/phone';
import { hold, playedScreen } from '@/app/testing/phone/screen';
import { pass } from '@/app/testing/waiting';

const isHeld = (side: string) => Object.assign(playedScreen, { held: side, shown: side });

/** Starts the app's code. */
function start() {
  endCode();
  jest.resetModules();
  const library = jest.requireActual<typeof import('@testing-library/react-native/pure')>(
    '@testing-library/react-native/pure',
  );
  return {
    ...library,
    ...jest.requireActual<typeof import('./ScreenRoot')>('./ScreenRoot'),
    ...jest.requireActual<typeof import('./column')>('./column'),
    Text: jest.requireActual<typeof import('react-native')>('react-native').Text,
    settle: (time: number) => library.act(() => pass(time)),
  };
}

beforeEach(() => {
  takeNewPhone();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

test.each(['portrait', 'landscape'])(
  'an app that a message has started takes its sizes from the first upright screen, held in %s',
  async (side) => {
    isHeld(side);
    playedLife.hasWindow = false;
    const { ScreenRoot, Text, render, settle } = start();
    playedLife.hasWindow = true;
    /** Reads the sizes as the views do when their code loads. */
    function Sizes() {
      const { width, height, insets } =
        jest.requireActual<typeof import('@/core/deviceMetrics')>('@/core/deviceMetrics');
      return <Text>{[width, height, insets.bottom].join()}</Text>;
    }
    const screen = render(<ScreenRoot draw={() => <Sizes />} />);
    await settle(100 + playedScreen.turnsAfter);
    const { width, height, bottom } = playedScreen.device;
    expect(screen.getByText([width, height, bottom].join())).toBeTruthy();
  },
);

test('a phone that stays on its side gets an app all the same', async () => {
  isHeld('landscape');
  playedScreen.ignoresLocks = true;
  const { ScreenRoot, Text, render, settle } = start();
  const screen = render(<ScreenRoot draw={() => <Text>app</Text>} />);
  await settle(1000);
  expect(screen.getByText('app')).toBeTruthy();
});

test('the app knows the size that it has after a turn, whatever the system reports', async () => {
  // An iPhone may not report the turn. Android reports a width that includes the three buttons at
  // the side, where the app has no room.
  Object.assign(playedScreen, { tellsTurns: false, buttons: 48 });
  const { ScreenRoot, column, render, settle } = start();
  render(<ScreenRoot draw={() => null} />);
  await settle(100);
  const { width, height } = playedScreen.device;
  const told = jest.fn();
  column.subscribe(told);
  hold('landscape');
  await settle(playedScreen.turnsAfter);
  const margin = isAndroid() ? 48 : 0;
  expect(column.size()).toMatchObject({ width: height - margin, height: width });
  expect(told).toHaveBeenCalledTimes(isAndroid() ? 2 : 1);
  hold('portrait');
  await settle(playedScreen.turnsAfter);
  expect(column.size()).toMatchObject({ width, height });
});
