/*
 * Checks that a page and a row inside it return to their scroll positions when the viewer goes
 * back. The history consists of plain location objects, in whose `state` the positions are kept,
 * so a test can read that state and put it back. Time is driven by fake timers, in turns with
 * `look`, until the layout has come to rest.
 */
import { act, render, screen } from '@testing-library/react-native/pure';
import type { ReactElement } from 'react';
import { ScrollView, View } from 'react-native';
import { Router, type Location } from 'react-router';
import type { ReactTestInstance } from 'react-test-renderer';

import { openEyes } from '@/app/walk/eyes';
import { hostOf, offsetOf } from '@/app/walk/layout/hosts';
import { height, width } from '@/core/deviceMetrics';
import { setHistory } from '@/core/navigation/globalHistory';
import { useKept } from '@/core/navigation/useKept';
import { unchecked } from '@/core/values/unchecked';
import { KeptScrollView } from './KeptScrollView';
import { useStartAt } from './useStartAt';

/**
 * Keeps its position under a name of its own, so that it doesn't overwrite the position of the
 * page around it.
 */
function Row({ length }: { length: number }) {
  const [start, keep] = useKept('row', 0);
  return (
    <ScrollView
      horizontal
      {...useStartAt(start)}
      onScroll={({ nativeEvent }) => keep(nativeEvent.contentOffset.x)}
    >
      <View style={{ width: length, height: 100 }} />
    </ScrollView>
  );
}

/** A page whose content is `length` high, with a row that is `length` wide. */
const Page = ({ length }: { length: number }) => (
  <View style={{ width, height }}>
    <KeptScrollView>
      <Row length={length} />
      <View style={{ height: length - 100 }} />
    </KeptScrollView>
  </View>
);

const entryOf = (key: string): Location => ({
  pathname: '/',
  search: '',
  hash: '',
  state: null,
  key,
});

/**
 * The navigator can be empty, because the tests change the place by passing another location.
 */
const at = (location: Location, page: ReactElement) => (
  <Router location={location} navigator={unchecked({})}>
    {page}
  </Router>
);

/**
 * Three rounds of 500 ms outlast the time in which `useKeptScroll` still corrects the position
 * after the content has grown.
 */
async function comesToRest(look: (root: ReactTestInstance) => unknown) {
  for (let times = 0; times < 3; times++) {
    act(() => void look(screen.UNSAFE_root));
    await act(() => jest.advanceTimersByTimeAsync(500));
  }
}

test('going back leads to the same place, or to the end of what has become shorter', async () => {
  const { look } = await openEyes();
  jest.useFakeTimers();
  const left = entryOf('left');
  const entries = [left, entryOf('new')];

  // With a `drawingTime`, time passes before the first `look`, as on a slow phone.
  async function visit(location: Location, length: number, drawingTime = 0) {
    setHistory(unchecked({ entries, location }));
    render(at(location, <Page length={length} />));
    await act(() => jest.advanceTimersByTimeAsync(drawingTime));
    await comesToRest(look);
    const [page, row] = screen.UNSAFE_getAllByType(ScrollView).map(({ instance }) => instance);
    const places = () => [offsetOf(hostOf(page)!).y, offsetOf(hostOf(row)!).x].map(Math.round);
    return { page, row, places };
  }

  const { page, row } = await visit(left, 3000);
  page.scrollTo({ y: 2000, animated: false });
  row.scrollTo({ x: 1500, animated: false });
  await act(() => jest.advanceTimersByTimeAsync(500));
  const scrolls = screen.UNSAFE_getAllByType(ScrollView).map(({ props }) => props.onScroll);
  // The history moves on before the page unmounts, as it does when a viewer leaves. What the old
  // page still tries to store must then not reach the entry `left`.
  setHistory(unchecked({ entries, location: entries[1] }));
  screen.unmount();
  // A browser may report a scroll only after the page has gone. That mustn't change the kept
  // positions.
  for (const tell of scrolls) tell({ nativeEvent: { contentOffset: { x: 0, y: 0 } } });
  const kept = left.state;
  // Kept are 2000 down and 1500 across. At a length of 1600 both lie beyond the end, so each stops
  // at 1600 less the size of the screen. At 100 everything fits and both are 0, as they are for
  // the new entry, which has kept nothing.
  for (const [location, length, places, drawingTime] of [
    [left, 3000, [2000, 1500]],
    [left, 3000, [2000, 1500], 2000],
    [left, 1600, [1600 - height, 1600 - width]],
    [left, 100, [0, 0]],
    [entries[1], 3000, [0, 0]],
  ] as const) {
    // A visit can store positions again, so each case starts from the same kept state.
    left.state = kept;
    expect((await visit(location, length, drawingTime)).places()).toEqual(places);
    screen.unmount();
  }
  jest.useRealTimers();
});

test('a page that stays open follows each visit, and what closes on it begins anew', async () => {
  const { look } = await openEyes();
  jest.useFakeTimers();
  const entries = [entryOf('first'), entryOf('second')];
  const [first, second] = entries;
  render(at(first, <View />));
  const page = () => screen.UNSAFE_getAllByType(ScrollView)[0].instance;

  async function placeAt(location: Location, isOpen = true) {
    // This comes before the new drawing: when the old visit closes and calls `forget`, the current
    // entry is already another one, and the kept position survives.
    setHistory(unchecked({ entries, location }));
    screen.rerender(at(location, isOpen ? <Page length={3000} /> : <View />));
    await comesToRest(look);
    return isOpen && Math.round(offsetOf(hostOf(page())!).y);
  }
  async function scrollsTo(y: number) {
    page().scrollTo({ y, animated: false });
    await act(() => jest.advanceTimersByTimeAsync(500));
  }

  await placeAt(first);
  for (const y of [2000, 1000]) {
    await scrollsTo(y);
    expect([await placeAt(second), await placeAt(first)]).toEqual([0, y]);
  }
  // Here the page closes while its entry is still the current one, so `forget` stores 0 and the
  // page opens at its top.
  expect([await placeAt(first, false), await placeAt(first)]).toEqual([false, 0]);
  jest.useRealTimers();
});
