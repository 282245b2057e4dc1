/*
 * Checks which text can be reached while two layers open and close over a page, and what the back
 * button does to an open layer. The first test keeps one tree mounted and changes only `open`, so
 * each step starts from the state the last one left.
 */
import { render, screen } from '@testing-library/react-native';
import { Text, View } from 'react-native';

import { pressBack } from '@/app/testing/phone/backButton';
import { BehindLayers } from '@/device/screen/BehindLayers';
import { ModalLayer } from './ModalLayer';

function App({ open }: { open: string[] }) {
  // The testing library hides the siblings of an open layer, as iOS does. So each layer has a
  // parent of its own: then only `BehindLayers` can hide the page.
  const layer = (name: string) => (
    <View>
      <ModalLayer name={name} isOpen={open.includes(name)}>
        {open.includes(name) && <Text>{name}</Text>}
      </ModalLayer>
    </View>
  );
  // `sheet` is inside the outer `BehindLayers` and `prompt` is outside both, so an open `prompt`
  // can hide the sheet as well as the page.
  return (
    <View>
      <BehindLayers>
        <BehindLayers>
          <Text>page</Text>
        </BehindLayers>
        {layer('sheet')}
      </BehindLayers>
      {layer('prompt')}
    </View>
  );
}

test('a screen reader reaches only the topmost layer, whichever was opened first', () => {
  // The fourth step opens `sheet` while `prompt` is already open, and `prompt` must still win.
  const steps: [string[], string][] = [
    [['sheet'], 'sheet'],
    [['sheet', 'prompt'], 'prompt'],
    [['prompt'], 'prompt'],
    [['sheet', 'prompt'], 'prompt'],
    [['sheet'], 'sheet'],
    [[], 'page'],
  ];
  render(<App open={[]} />);
  for (const [open, reached] of steps) {
    screen.rerender(<App open={open} />);
    expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual([reached]);
  }
});

test.each([
  [false, 1],
  [true, 0],
])('the back button never leaves the app (ignoresBack: %p, closes: %i)', (ignoresBack, closes) => {
  const onClose = jest.fn();
  render(<ModalLayer name="sheet" onClose={onClose} ignoresBack={ignoresBack} />);
  // The press counts as handled even when `onClose` isn't called.
  expect(pressBack()).toBe(true);
  expect(onClose).toHaveBeenCalledTimes(closes);
});
