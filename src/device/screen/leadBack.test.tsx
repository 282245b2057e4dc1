/*
 * Opens dialogs and a card from a list, some of them replacing one another, and checks that the
 * screen reader ends at the control that began the chain. One state names what is open, so a
 * replacement closes the old view and opens the new one in the same render.
 */
import { click, drawOnPhone, isRead } from '@/app/testing/phoneTouches';

import { act, useState } from 'react';

import { Pressable } from '@/ui/controls/Pressable';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { useWayToOpener } from './useModality';

/** A view over the places that leaves the rest in use. */
function Card(props: { onPress: () => void }) {
  // The card isn't inside a `ModalLayer`, so it calls the hook itself.
  useWayToOpener();
  return <Pressable testID="give" {...props} />;
}

/** A list of places. Each opens a dialog or a card, and that may open another one in its place. */
function Places() {
  const [dialog, setDialog] = useState<'choice' | 'details' | 'card' | null>(null);
  return (
    <>
      <Pressable testID="first" onPress={() => setDialog('choice')} />
      <Pressable testID="second" onPress={() => setDialog('choice')} />
      <Pressable testID="third" onPress={() => setDialog('card')} />
      <Pressable testID="held" onAccessibilityAction={() => setDialog('choice')} />
      {dialog === 'card' && <Card onPress={() => setDialog('details')} />}
      {dialog && dialog !== 'card' && (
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
  // The first name in a row is the opener, the others are pressed in turn. All rows use the same
  // drawn list, so each must end with everything closed.
  for (const [opener, ...presses] of [
    ['second', 'close'],
    ['first', 'more', 'close'],
    ['third', 'give', 'close'],
    ['held', 'close'],
  ]) {
    // This control has no `onPress`, only an accessibility action, so a click wouldn't open its
    // dialog.
    await click(opener, opener === 'held' ? 'topAccessibilityAction' : 'topClick');
    for (const press of presses) {
      // Without this check, a reader that had never left the opener would pass too.
      expect(isRead(opener)).toBe(false);
      await click(press);
      await act(() => jest.advanceTimersByTimeAsync(1000));
    }
    expect(isRead(opener)).toBe(true);
  }
  jest.useRealTimers();
});
