/*
 * Checks that a check box takes its `checked` prop only at the first render, and that a press
 * shows and reports the opposite state.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { CheckBox } from './CheckBox';

test('a check box follows the finger, not its holder', () => {
  const onChange = jest.fn();
  render(<CheckBox checked onChange={onChange} />);
  screen.rerender(<CheckBox checked={false} onChange={onChange} />);
  expect(screen.getByRole('checkbox')).toBeChecked();
  fireEvent.press(screen.getByRole('checkbox'));
  expect(onChange).toHaveBeenCalledWith(false);
  expect(screen.getByRole('checkbox')).not.toBeChecked();
});
