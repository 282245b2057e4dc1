/*
 * Checks which rows `List` draws again when its rows or its `draw` function change.
 */
import { act, render, screen } from '@testing-library/react-native';

import { AppRouter } from '@/app/AppRouter';
import { openEyes } from '@/app/walk/eyes';
import { Text } from '../text/Text';
import { List } from './List';

interface Row {
  key: string;
}

const keyOf = ({ key }: Row) => key;
/**
 * Defined outside the test, so that the function stays the same between drawings.
 */
const drawn = jest.fn(({ key }: Row) => <Text>{key}</Text>);
const rows = [{ key: 'a' }, { key: 'b' }, { key: 'c' }];

test('only a row that is new is drawn, until the way to draw them changes', async () => {
  const { look } = await openEyes();
  jest.useFakeTimers();
  render(<List rows={rows} keyOf={keyOf} draw={drawn} />, { wrapper: AppRouter });
  act(() => void look(screen.UNSAFE_root));
  expect(screen.getByText('c')).toBeTruthy();
  drawn.mockClear();

  // `b` keeps its key but is a new object, so it is drawn again like `above`. The objects of `a`
  // and `c` are reused.
  const next = [{ key: 'above' }, rows[0], { key: 'b' }, rows[2]];
  screen.rerender(<List rows={next} keyOf={keyOf} draw={drawn} />);
  expect(drawn.mock.calls.map(([{ key }]) => key).sort()).toEqual(['above', 'b']);

  // A new `draw` function redraws even unchanged rows, such as `c`.
  screen.rerender(<List rows={next} keyOf={keyOf} draw={({ key }) => <Text>{key}!</Text>} />);
  expect(screen.getByText('c!')).toBeTruthy();
  jest.useRealTimers();
});
