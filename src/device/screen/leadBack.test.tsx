import { click, drawOnPhone, isRead } from '@/app/testing/phoneTouches';

import { act, useState } from 'react';

import { Pressable } from '@/ui/controls/Pressable';
import { ModalLayer } from '@/ui/modal/ModalLayer';

/** A list of places. Each opens a dialog, and that may open another one in its place. */
function Places() {
  const [dialog, setDialog] = useState<'choice' | 'details' | null>(null);
  return (
    <>
      <Pressable testID="first" onPress={() => setDialog('choice')} />
      <Pressable testID="second" onPress={() => setDialog('choice')} />
      {dialog && (
        <ModalLayer key={dialog} name={dialog}>
          <Pressable testID="more" onPress={() => setDialog('details')} />
          <Pressable testID="close" onPress={() => setDialog(null)} />
        </ModalLayer>
      )}
    </>
  );
}

test('after a dialog, the screen reader is back at the control that opened it', async () => {
  jest.useFakeTimers();
  await drawOnPhone(<Places />);
  for (const [opener, ...presses] of [
    ['second', 'close'],
    ['first', 'more', 'close'],
  ]) {
    await click(opener);
    for (const press of presses) {
      expect(isRead(opener)).toBe(false);
      await click(press);
      await act(() => jest.advanceTimersByTimeAsync(1000));
    }
    expect(isRead(opener)).toBe(true);
  }
  jest.useRealTimers();
});
