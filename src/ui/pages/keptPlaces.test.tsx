import { act, render, screen } from '@testing-library/react-native/pure';
import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { Router, type Location } from 'react-router';

import { openEyes } from '@/app/walk/eyes';
import { hostOf, offsetOf } from '@/app/walk/layout/hosts';
import { height, width } from '@/core/deviceMetrics';
import { setHistory } from '@/core/navigation/globalHistory';
import { useKept } from '@/core/navigation/useKept';
import { unchecked } from '@/core/values/unchecked';
import { useKeptScroll } from './useKeptScroll';
import { useStartAt } from './useStartAt';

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
function Page({ length }: { length: number }) {
  const scroller = useRef<ScrollView>(null);
  const { events } = useKeptScroll(scroller, true);
  return (
    <View style={{ width, height }}>
      <ScrollView ref={scroller} {...events}>
        <Row length={length} />
        <View style={{ height: length - 100 }} />
      </ScrollView>
    </View>
  );
}

const entryOf = (key: string): Location => ({
  pathname: '/',
  search: '',
  hash: '',
  state: null,
  key,
});

test('going back leads to the same place, or to the end of what has become shorter', async () => {
  const { look } = await openEyes();
  jest.useFakeTimers();
  const left = entryOf('left');
  const entries = [left, entryOf('new')];

  async function visit(location: Location, length: number) {
    setHistory(unchecked({ entries, location }));
    render(
      <Router location={location} navigator={unchecked({})}>
        <Page length={length} />
      </Router>,
    );
    for (let times = 0; times < 3; times++) {
      act(() => void look(screen.UNSAFE_root));
      await act(() => jest.advanceTimersByTimeAsync(500));
    }
    const [page, row] = screen.UNSAFE_getAllByType(ScrollView).map(({ instance }) => instance);
    const places = () => [offsetOf(hostOf(page)!).y, offsetOf(hostOf(row)!).x].map(Math.round);
    return { page, row, places };
  }

  const { page, row } = await visit(left, 3000);
  page.scrollTo({ y: 2000, animated: false });
  row.scrollTo({ x: 1500, animated: false });
  await act(() => jest.advanceTimersByTimeAsync(500));
  const scrolls = screen.UNSAFE_getAllByType(ScrollView).map(({ props }) => props.onScroll);
  setHistory(unchecked({ entries, location: entries[1] }));
  screen.unmount();
  // A browser may report a scroll only after the page has gone. That mustn't change the kept
  // positions.
  for (const tell of scrolls) tell({ nativeEvent: { contentOffset: { x: 0, y: 0 } } });
  const kept = left.state;
  for (const [location, length, places] of [
    [left, 3000, [2000, 1500]],
    [left, 1600, [1600 - height, 1600 - width]],
    [left, 100, [0, 0]],
    [entries[1], 3000, [0, 0]],
  ] as const) {
    left.state = kept;
    expect((await visit(location, length)).places()).toEqual(places);
    screen.unmount();
  }
  jest.useRealTimers();
});
