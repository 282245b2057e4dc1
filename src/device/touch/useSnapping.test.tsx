/*
 * Leads a snapping list around under fake time and checks which stops reach `settle`. `leadTo` is
 * renewed at each render, so it uses the latest `lead`, and only `wait` moves the clock.
 */
import { act, render, screen } from '@testing-library/react-native';
import { useRef } from 'react';
import { ScrollView, View } from 'react-native';

import { openEyes } from '@/app/walk/eyes';
import { holdList } from '@/app/walk/layout/views';
import { useSnapping } from './useSnapping';

const ITEM = 100;

test('a list that is caught or led elsewhere on its way reports only where it stops', async () => {
  const { look } = await openEyes();
  const settle = jest.fn();
  let leadTo = (_index: number) => {};
  function Row() {
    const scroller = useRef<ScrollView>(null);
    const { list, lead } = useSnapping(ITEM, settle);
    leadTo = (index) => lead(scroller.current, index);
    return (
      <ScrollView ref={scroller} horizontal {...list}>
        <View style={{ width: 20 * ITEM, height: ITEM }} />
      </ScrollView>
    );
  }
  render(<Row />);
  look(screen.UNSAFE_root);
  jest.useFakeTimers();
  const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

  leadTo(4);
  wait(100);
  leadTo(8);
  wait(1000);
  // Item 8 lies at x = 800, and 800 / 100 gives 8 again. Stops on the abandoned way to 4 must not
  // add a call.
  expect(settle.mock.calls).toEqual([[8]]);
  leadTo(2);
  wait(100);
  holdList(screen.UNSAFE_getByType(ScrollView).instance);
  wait(1000);
  // Still the one call for item 8: a list held on its way to 2 reports nothing.
  expect(settle).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
