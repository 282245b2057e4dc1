import { act, cleanup, render, screen } from '@testing-library/react-native/pure';
import { Text } from 'react-native';

import { playedLife } from '@/app/testing/phone/life';
import { isAndroid, phoneRests } from '@/app/testing/phone/phone';
import { hold, playedScreen } from '@/app/testing/phone/screen';
import { column } from './column';

// A message has started the app, which has no window yet.
playedLife.hasWindow = false;
const { ScreenRoot } = jest.requireActual<typeof import('./ScreenRoot')>('./ScreenRoot');
const { SafeAreaListener } = jest.requireMock<typeof import('react-native-safe-area-context')>(
  'react-native-safe-area-context',
);

const UPRIGHT = { x: 0, y: 0, width: 412, height: 892 };
const LYING = { x: 0, y: 0, width: 892, height: 412 };
const insets = { top: 24, right: 0, bottom: 48, left: 0 };

/** What the views would find when they are loaded. */
function Sizes() {
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- loaded when the screen is known
  const metrics = require('@/core/deviceMetrics') as typeof import('@/core/deviceMetrics');
  return <Text>{[metrics.width, metrics.height, metrics.insets.bottom].join()}</Text>;
}
const told = (frame: typeof UPRIGHT) =>
  act(() => screen.UNSAFE_getByType(SafeAreaListener).props.onChange({ frame, insets }));

beforeEach(() => jest.useFakeTimers());
afterEach(async () => {
  cleanup();
  jest.useRealTimers();
  await phoneRests();
});

test('an app that a message has started takes its sizes from the first upright screen', () => {
  const draw = jest.fn(() => <Sizes />);
  render(<ScreenRoot draw={draw} />);
  told(LYING);
  expect(draw).not.toHaveBeenCalled();
  told(UPRIGHT);
  expect(screen.getByText('412,892,48')).toBeTruthy();
});

test('a phone that stays on its side gets an app all the same', () => {
  jest.resetModules();
  Object.assign(playedScreen, { held: 'landscape', shown: 'landscape', ignoresLocks: true });
  render(<ScreenRoot draw={() => <Text>app</Text>} />);
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.getByText('app')).toBeTruthy();
});

if (isAndroid())
  test('the buttons at the side of an Android phone take some of its width, until it is turned back', () => {
    const upright = { held: 'portrait', shown: 'portrait', ignoresLocks: false, buttons: 48 };
    Object.assign(playedScreen, upright);
    const { width, height } = playedScreen.device;
    const turn = (side: 'portrait' | 'landscape') =>
      act(() => {
        hold(side);
        jest.advanceTimersByTime(playedScreen.turnsAfter);
      });
    render(<ScreenRoot draw={() => null} />);
    turn('landscape');
    expect(column.size()).toMatchObject({ width: height - 48, height: width });
    turn('portrait');
    expect(column.size()).toMatchObject({ width, height });
  });

if (!isAndroid())
  test('an iPad knows that it has turned, although the system reports nothing', () => {
    const turn = jest.fn();
    const stop = column.subscribe(turn);
    render(<ScreenRoot draw={() => null} />);
    told(UPRIGHT);
    expect(column.size()).toMatchObject({ width: 412, height: 892 });
    turn.mockClear();
    told(LYING);
    told(LYING);
    expect(column.size()).toMatchObject({ width: 892, height: 412 });
    expect(turn).toHaveBeenCalledTimes(1);
    stop();
  });
