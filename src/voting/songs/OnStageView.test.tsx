/*
 * Renders one button through a series of stage and page changes and checks what the screen reader
 * says after each. The rows of the table build on each other, because the component compares every
 * update with the one before it. So a row can't be moved or left out without changing what the
 * next one tests.
 */
import { render, screen } from '@testing-library/react-native';

import { startFakeServices } from '@/app/testing/fakeServices';
import { playedReader } from '@/app/testing/phone/screenReader';
import { pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { OnStageView } from './OnStageView';

test('only who stays on a page hears that another song has come on stage', async () => {
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  const pages = { order: [1, 2, 3, 4], slot: 0, leaving: [], hasSlidIn: true };
  const said = ['Hoppa till liveartisten'];
  render(<></>, {
    wrapper: ({ children }) => <StoreProvider store={globalStore}>{children}</StoreProvider>,
  });
  // Compare two rows in which the button appears: at "turns away" `current` goes from 1 to 2, so
  // nothing is said. At "another song" it stays 1 while the stage goes from 1 to 2, so the text is
  // said.
  for (const [what, current, onStage, isOpen, hears] of [
    ['a page opens that is not on stage', 2, 1, true, []],
    ['the viewer turns to the stage', 1, 1, true, []],
    ['the viewer turns away', 2, 1, true, []],
    ['the viewer turns back', 1, 1, true, []],
    ['another song comes on stage', 1, 2, true, said],
    ['nobody is on stage', 1, 0, true, []],
    ['the next song comes on stage', 1, 3, true, said],
    ['the viewer jumps to it', 3, 3, true, []],
    ['the list opens', 3, 3, false, []],
    ['another song comes on stage, but the list shows', 3, 4, false, []],
    ['the page opens again', 3, 4, true, []],
  ] as const) {
    screen.rerender(
      <OnStageView onStage={onStage} pages={{ ...pages, isOpen, current }} onPress={() => {}} />,
    );
    await pass(1000);
    // `splice(0)` empties the list as it reads it, so a row sees just its own words. `what` is on
    // both sides so that a failure names its row.
    expect([what, playedReader.said.splice(0)]).toEqual([what, hears]);
  }
  jest.useRealTimers();
});
