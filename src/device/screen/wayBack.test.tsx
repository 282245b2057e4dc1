/*
 * Presses Android's Back again and again, and checks who takes it: the open layer, then the page,
 * then the history, and at last nobody. `left` records whose `leave` ran. Neither `leave` closes
 * anything here, so the test itself takes the layer and the page away with `rerender`.
 */
import { render } from '@testing-library/react-native';
import { useRef } from 'react';

import { pressBack } from '@/app/testing/phone/backButton';
import { createHistory } from '@/core/navigation/history';
import { BehindLayers } from './BehindLayers';
import { useModality } from './useModality';
import { useWayBack, wayBack } from './wayBack';

test('the back button closes what is on top, then the page, and at last the app', () => {
  const history = createHistory();
  wayBack.leadThrough(history);
  history.push('/account');
  history.push('/faq');

  const left: string[] = [];
  function Page() {
    useWayBack(true, () => void left.push('page'));
    return null;
  }
  function Layer({ isOpen }: { isOpen: boolean }) {
    useModality(useRef(null), isOpen, () => void left.push('layer'));
    return null;
  }
  const app = (hasPage: boolean, hasLayer: boolean) => (
    <>
      <BehindLayers>{hasPage && <Page />}</BehindLayers>
      <Layer isOpen={hasLayer} />
    </>
  );
  // The layer is open before the page under it has loaded. Back must still close the layer first.
  const { rerender } = render(app(false, true));
  rerender(app(true, true));
  expect([pressBack(), history.index, left]).toEqual([true, 2, ['layer']]);
  rerender(app(true, false));
  expect([pressBack(), history.index, left]).toEqual([true, 2, ['layer', 'page']]);
  rerender(app(false, false));
  // The history stands at 2, so two presses lead to 1 and 0. At 0 its listener returns false,
  // which leaves Back to the system.
  expect([pressBack(), pressBack(), history.index, pressBack()]).toEqual([true, true, 0, false]);
});
