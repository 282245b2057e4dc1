import { act, render, screen } from '@testing-library/react-native/pure';
import { ScrollView, View } from 'react-native';
import type { Location } from 'react-router';

import { openEyes } from '@/app/walk/eyes';
import { hostOf, offsetOf } from '@/app/walk/layout/hosts';
import { height, width } from '@/core/deviceMetrics';
import { setHistory } from '@/core/navigation/globalHistory';
import { unchecked } from '@/core/values/unchecked';
import { List } from './List';

const ROW = 100;
const HEADER = 70;
const top = <View style={{ height: HEADER }} />;
const keys = Array.from({ length: 40 }, (_, at) => `row ${at}`);
const without = (...gone: number[]) => keys.filter((key) => !gone.includes(keys.indexOf(key)));
const keyOf = (key: string) => key;
const draw = () => <View style={{ height: ROW }} />;

const page = (rows: string[], isFilling = false) => (
  <View style={{ width, height }}>
    <List name="rows" usualHeight={ROW} header={top} {...{ rows, keyOf, draw, isFilling }} />
  </View>
);
const scroller = () => screen.UNSAFE_getByType(ScrollView).instance;

test('the nearest row above stands in for one that has gone, but not for one that comes late', async () => {
  const { look } = await openEyes();
  jest.useFakeTimers();
  // The test draws so few frames that the package behind `List` gives up measuring, and warns.
  jest.spyOn(console, 'warn').mockImplementation();
  const [left, next] = ['left', 'next'].map((key) => unchecked<Location>({ key, state: null }));
  const goTo = (location: Location) => setHistory(unchecked({ entries: [left, next], location }));
  async function settles() {
    for (let times = 0; times < 20; times++) {
      act(() => void look(screen.UNSAFE_root));
      await act(() => jest.advanceTimersByTimeAsync(16));
    }
  }
  const place = () => (offsetOf(hostOf(scroller())!).y - HEADER) / ROW;

  for (const [read, comes, expected] of [
    [15, [keys], 14.5],
    [15, [without(15)], 14],
    [15, [without(13, 14, 15)], 12],
    [1, [without(1)], 0],
    [15, [[keys[0], keys[10], ...keys.slice(30)], keys], 14.5],
  ] as const) {
    left.state = null;
    goTo(left);
    render(page(keys));
    await settles();
    scroller().scrollTo({ y: HEADER + (read - 0.5) * ROW, animated: false });
    await settles();
    screen.unmount();
    goTo(next);
    await act(() => jest.advanceTimersByTimeAsync(5000));

    goTo(left);
    render(<View />);
    for (const rows of comes) {
      screen.rerender(page([...rows], rows !== comes.at(-1)));
      await settles();
    }
    expect(place()).toBeCloseTo(expected, 1);
    screen.unmount();
  }
  jest.restoreAllMocks();
  jest.useRealTimers();
});
