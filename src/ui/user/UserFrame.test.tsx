/*
 * Checks which frame picture `UserFrame` draws for a profile style, and whether it tells its child
 * to hide the ring. The style's first number selects the frame, and the style may come as a list
 * or as text.
 */
import { render, screen } from '@testing-library/react-native';
import { View } from 'react-native';

import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { UserFrame } from './UserFrame';

const onDevice = (name: string, theme: string) => ({
  theme,
  assets: { fr: `${name}.png` },
  local: { fr: `file:///${name}.png` },
});
const jury = { id: '4', theme: '0', local: { bg: 'file:///4.jpg' } };
/**
 * Number 2 stands first, so a lookup by position would find the wrong frame. 'half' has no frame
 * on the device, so its address is remote; 'far' has nothing there and gets no frame.
 */
const themes = [
  onDevice('B', '2'),
  onDevice('A', '1'),
  { ...onDevice('half', '3'), local: { bg: 'file:///half.jpg' } },
  { ...onDevice('far', '4'), local: undefined },
];
const state = {
  user: { users: {} },
  app: { settings: { themes: 'https://themes' } },
  pulse: { juryThemes: [jury], themes: { themes } },
};
const store = {
  getState: () => state,
  subscribe: () => () => undefined,
  dispatch: () => undefined,
};

/** Stands in for an avatar, and shows whether its ring is hidden. */
const Ring = ({ hideBorder }: { hideBorder?: boolean }) => <View testID={`${hideBorder}`} />;

// With 4 and 9 the ring is hidden although no frame is drawn: any first number other than 0 hides
// it.
test.each([
  [[2, 0, 1], 'file:///B.png', true],
  ['[2,0,1]', 'file:///B.png', true],
  [[3, 0, 0], 'https://themes/half.png', true],
  [[4, 0, 0], null, true],
  [[9, 0, 0], null, true],
  [[0, 0, 1], null, false],
  ['no [list', null, false],
  [[], null, false],
])('the profile style %j has the frame %s', (profileStyle, frame, isRingHidden) => {
  render(
    <StoreProvider store={unchecked(store)}>
      <UserFrame user={{ jury: 4 }} profileStyle={profileStyle}>
        <Ring />
      </UserFrame>
    </StoreProvider>,
  );
  const drawn = JSON.stringify(screen.toJSON());
  expect(/"source":"([^"]+)"/.exec(drawn)?.[1] ?? null).toBe(frame);
  expect(screen.getByTestId(`${isRingHidden}`)).toBeTruthy();
});
