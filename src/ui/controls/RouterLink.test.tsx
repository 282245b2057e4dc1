/*
 * Presses links inside a router that keeps its path in memory, and reads from the screen where
 * each press has led.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { MemoryRouter, useLocation } from 'react-router';

import { RouterLink } from './RouterLink';

const Path = () => <Text>{useLocation().pathname}</Text>;

test('it leads on by itself, and nowhere while disabled', () => {
  // Spread into the link below, because its props leave out `onPress` and the compiler would
  // reject it if written directly.
  const own = { onPress: jest.fn() };
  render(
    <MemoryRouter>
      <RouterLink to="/nowhere" disabled>
        <Text>Stängt</Text>
      </RouterLink>
      <RouterLink to="/faq" {...own}>
        <Text>Frågor</Text>
      </RouterLink>
      <Path />
    </MemoryRouter>,
  );
  fireEvent.press(screen.getByText('Stängt'));
  expect(screen.getByText('/')).toBeTruthy();
  fireEvent.press(screen.getByText('Frågor'));
  expect(screen.getByText('/faq')).toBeTruthy();
  expect(own.onPress).not.toHaveBeenCalled();
});
