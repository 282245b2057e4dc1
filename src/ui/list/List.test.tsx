import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';

import { Text } from '../text/Text';
import { List } from './List';

interface Row {
  key: string;
}

const keyOf = ({ key }: Row) => key;
const drawn = jest.fn(({ key }: Row) => <Text>{key}</Text>);
const rows = [{ key: 'a' }, { key: 'b' }, { key: 'c' }];

const layOut = () =>
  fireEvent(screen.UNSAFE_getByType(ScrollView), 'layout', {
    nativeEvent: { layout: { x: 0, y: 0, width: 400, height: 800 } },
  });

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test('only a row that is new is drawn, until the way to draw them changes', () => {
  render(<List rows={rows} keyOf={keyOf} draw={drawn} />);
  layOut();
  expect(screen.getByText('c')).toBeTruthy();
  drawn.mockClear();

  const next = [{ key: 'above' }, rows[0], { key: 'b' }, rows[2]];
  screen.rerender(<List rows={next} keyOf={keyOf} draw={drawn} />);
  expect(drawn.mock.calls.map(([{ key }]) => key).sort()).toEqual(['above', 'b']);

  screen.rerender(<List rows={next} keyOf={keyOf} draw={({ key }) => <Text>{key}!</Text>} />);
  expect(screen.getByText('c!')).toBeTruthy();
});
