import { act, renderHook } from '@testing-library/react-native';
import { createRef } from 'react';
import { AccessibilityInfo, type View } from 'react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { openLayers } from '@/device/screen/openLayers';
import { BehindLayers } from '@/device/screen/BehindLayers';
import { useSpokenMessages } from './useSpokenMessages';

test('what others write is said, but neither a flood nor what a dialog covers', async () => {
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  signIn('lo', { friends: { vera: { userId: 'vera', username: 'Vera' } } });
  const said = jest.mocked(AccessibilityInfo.announceForAccessibility);
  const { result, unmount } = renderHook(() => useSpokenMessages('g0', createRef<View>()), {
    wrapper: BehindLayers,
  });
  const write = (content: string, more = {}) =>
    result.current({ id: content, memberId: 'vera', createdAt: '', content, ...more });
  const hears = async (...texts: string[]) => {
    await pass(5000);
    expect(said.mock.calls.flat()).toEqual(texts);
    said.mockClear();
  };

  write('Hej');
  await pass(1000);
  expect(said).toHaveBeenCalledWith('Vera: Hej');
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
  write('Kvar');
  write('Efter chatten');
  unmount();
  await hears('Vera: Kvar');
  jest.useRealTimers();
});
