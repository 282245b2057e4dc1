/*
 * Tests the two ways in which `Button` works: as a plain button, which reports presses to its
 * caller, and as a checkbox, which keeps its own mark.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { Button } from './Button';

/**
 * Looks for the accessible label, since the visible text is gone while the button loads.
 */
const press = () => fireEvent.press(screen.getByLabelText('Vidare'));

test('while busy it shows nothing but the loader, and still takes a press', () => {
  const onPress = jest.fn();
  const { rerender } = render(<Button label="Vidare" onPress={onPress} angleRight loading />);
  expect(screen.queryByText('Vidare')).toBeNull();
  press();
  rerender(<Button label="Vidare" onPress={onPress} angleRight />);
  expect(screen.getByText('Vidare')).toBeTruthy();
  rerender(<Button label="Vidare" onPress={onPress} disabled />);
  press();
  // The press while loading counts and the one while disabled doesn't, which makes one call.
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('as a checkbox it only turns its mark, which the caller can set', () => {
  const onPress = jest.fn();
  const box = (checked: boolean) => (
    <Button label="Vidare" onPress={onPress} checkbox checked={checked} />
  );
  const { rerender } = render(box(false));
  const isChecked = () => screen.getByRole('checkbox').props.accessibilityState.checked;
  press();
  expect(isChecked()).toBe(true);
  press();
  expect(isChecked()).toBe(false);
  // The mark is off by now, and the prop goes from false to true, so the mark must follow.
  rerender(box(true));
  expect(isChecked()).toBe(true);
  expect(onPress).not.toHaveBeenCalled();
});
