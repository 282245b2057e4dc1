/*
 * Checks how `WatchPartyList` scrolls when its parties change, by comparing the real scroll offset
 * with the current page dot after each render.
 */
import { act, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { openEyes } from '@/app/walk/eyes';
import { hostOf, offsetOf } from '@/app/walk/layout/hosts';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { PageDots } from '@/ui/pages/PageDots';
import { CARD_GAP, CARD_WIDTH } from './partyCards';
import { WatchPartyList } from './WatchPartyList';

test('the list goes to a new party that comes first, and stays where it is for others', async () => {
  const { look } = await openEyes();
  startFakeServices(() => ({ body: [] }));
  signIn();
  jest.useFakeTimers();
  // Builds the list from party ids alone. Each call gives the same tree of components, so
  // `rerender` updates the mounted list, and its refs and page survive from step to step.
  const listOf = (...ids: string[]) => (
    <StoreProvider>
      <WatchPartyList
        group={unchecked({ groupId: 'soffan', watchParties: ids.map((wpId) => ({ wpId })) })}
        openChat={() => {}}
      />
    </StoreProvider>
  );
  const list = () => screen.UNSAFE_getByType(ScrollView).instance;
  // Returns the card index from the scroll offset and the index of the current dot. An offset of
  // one card and one gap gives 1. The timers run on first, so that a scroll can end and be
  // reported.
  async function place() {
    look(screen.UNSAFE_root);
    await act(() => jest.advanceTimersByTimeAsync(500));
    const { current } = screen.UNSAFE_getByType(PageDots).props;
    return [Math.round(offsetOf(hostOf(list())!).x / (CARD_WIDTH + CARD_GAP)), current];
  }

  render(listOf('second', 'third'));
  await place();
  list().scrollTo({ x: CARD_WIDTH + CARD_GAP });
  expect(await place()).toEqual([1, 1]);
  // A party at the end leaves the first id as it was, so the list must stay at index 1. Only the
  // next render, with a new first id, may move it to 0.
  screen.rerender(listOf('second', 'third', 'fourth'));
  expect(await place()).toEqual([1, 1]);
  screen.rerender(listOf('first', 'second', 'third', 'fourth'));
  expect(await place()).toEqual([0, 0]);
  jest.useRealTimers();
});
