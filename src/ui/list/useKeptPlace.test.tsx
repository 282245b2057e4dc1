/*
 * Scrolls a list of 40 rows, goes to another page and comes back, then measures where the list has
 * opened. Each case sets which rows are there on the return and whether more are still to come.
 * All cases share one history, so each goes back to `/` before it unmounts.
 */
import { act, render, screen } from '@testing-library/react-native/pure';
import { ScrollView, View } from 'react-native';
import { Route, Routes } from 'react-router';

import { AppRouter } from '@/app/AppRouter';
import { openEyes } from '@/app/walk/eyes';
import { hostOf, offsetOf } from '@/app/walk/layout/hosts';
import { height, width } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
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
/**
 * Other paths draw nothing, so leaving `/list` closes the list, and only then is its place kept.
 */
const app = (rows: string[], isFilling?: boolean, path = '/list') => (
  <AppRouter>
    <Routes>
      <Route path={path} element={page(rows, isFilling)} />
      <Route path="*" element={null} />
    </Routes>
  </AppRouter>
);
const goTo = (path: string) => act(() => getHistory().navigate?.(path));
const scroller = () => screen.UNSAFE_getByType(ScrollView).instance;

test('the nearest row above stands in for one that has gone, but not for one that comes late', async () => {
  const { look } = await openEyes();
  jest.useFakeTimers();
  // The test draws so few frames that the package behind `List` gives up measuring, and warns.
  jest.spyOn(console, 'warn').mockImplementation();
  async function settles() {
    for (let times = 0; times < 20; times++) {
      act(() => void look(screen.UNSAFE_root));
      await act(() => jest.advanceTimersByTimeAsync(16));
    }
  }
  const place = () => (offsetOf(hostOf(scroller())!).y - HEADER) / ROW;

  // Without row 15, row 14 opens at its upper edge: 14. Without row 1, the list opens two points
  // below the edge of row 0: 0.02, close enough to 0. In the fifth case row 10 could stand in at
  // first, but the list is still filling, so it waits for row 15.
  for (const [read, comes, expected, isNextSlow] of [
    [15, [keys], 14.5],
    [15, [without(15)], 14],
    [15, [without(13, 14, 15)], 12],
    [1, [without(1)], 0],
    [15, [[keys[0], keys[10], ...keys.slice(30)], keys], 14.5],
    [15, [keys], 14.5, true],
  ] as const) {
    render(app(keys));
    goTo('/list');
    await settles();
    // For 15 this is 70 + 14.5 * 100 = 1520. Half of row 14 is cut off, so row 15 is the one kept.
    scroller().scrollTo({ y: HEADER + (read - 0.5) * ROW, animated: false });
    await settles();
    // A link to the open page replaces its entry in the history.
    goTo('/list');
    // The list may stay on the screen until the next page has loaded.
    if (isNextSlow) screen.rerender(app(keys, false, '/:page'));
    goTo('/next');
    if (isNextSlow) screen.rerender(app(keys));
    await act(() => jest.advanceTimersByTimeAsync(5000));

    for (const rows of comes) {
      screen.rerender(app([...rows], rows !== comes.at(-1)));
      if (rows === comes[0]) act(() => getHistory().navigate?.(-1));
      await settles();
    }
    expect(place()).toBeCloseTo(expected, 1);
    goTo('/');
    screen.unmount();
  }
  jest.restoreAllMocks();
  jest.useRealTimers();
});
