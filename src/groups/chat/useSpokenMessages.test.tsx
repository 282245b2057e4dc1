/*
 * Runs the hook through one long chat on a fake clock, and compares what reaches the screen
 * reader. The steps build on each other: each message is said at once or held back depending on
 * how long ago the last ones were said, so their order and the waits between them matter.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createRef } from 'react';
import { AccessibilityInfo, type View } from 'react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { openLayers } from '@/device/screen/openLayers';
import { BehindLayers } from '@/device/screen/BehindLayers';
import { screenReader } from '@/device/screen/screenReader';
import { useSpokenMessages } from './useSpokenMessages';

test('what others write is said, but neither a flood nor what a dialog covers', async () => {
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  signIn('lo', { friends: { vera: { userId: 'vera', username: 'Vera' } } });
  const said = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions);
  const { result, unmount } = renderHook(() => useSpokenMessages('g0', createRef<View>()), {
    wrapper: BehindLayers,
  });
  const write = (content: string, more = {}) =>
    result.current({ id: content, memberId: 'vera', createdAt: '', content, ...more });
  // Lets a whole rest go by, then expects exactly these announcements and forgets them, so that
  // the next check starts from nothing.
  const hears = async (...texts: string[]) => {
    await pass(5000);
    expect(said.mock.calls).toEqual(texts.map((text) => [text, { queue: true }]));
    said.mockClear();
  };

  write('Hej');
  await pass(1000);
  expect(said).toHaveBeenCalledTimes(1);
  write('Hallå?');
  write('Min egen', { memberId: 'lo' });
  write('{}', { messageType: 'SHARE_PREDICTION' });
  write('Programmet börjar', { memberId: 'BRAKKO' });
  write('Någon där?');
  await hears('Vera: Hej', 'Vera: Hallå?\nVera: Någon där?');
  for (const number of [1, 2, 3, 4]) write(`Nummer ${number}`);
  await hears('4 nya meddelanden');

  let close = () => {};
  act(() => void (close = openLayers.add([])));
  write('Under en dialog');
  await hears();
  act(() => close());
  write('Vem vann?');
  // This one doesn't wait its turn, and takes the message that was still waiting along in a single
  // announcement.
  screenReader.say('Slussarna är stängda');
  await hears();
  expect(AccessibilityInfo.announceForAccessibility).toHaveBeenCalledWith(
    'Vera: Vem vann?\nSlussarna är stängda',
  );
  // The rest is over, so the first is handed over at once. The second waits for a timer that
  // `unmount` clears.
  write('Kvar');
  write('Efter chatten');
  unmount();
  await hears('Vera: Kvar');
  jest.useRealTimers();
});
