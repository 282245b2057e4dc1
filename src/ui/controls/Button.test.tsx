import { render, screen } from '@testing-library/react-native';

import { Button } from './Button';

test('Android calls a button by its name again when the button is no longer busy', () => {
  const button = (isBusy: boolean) => (
    <Button isBusy={isBusy} onPress={() => undefined}>
      Logga in
    </Button>
  );
  render(button(true));
  screen.rerender(button(false));
  const { accessibilityLabel, accessibilityState } = screen.getByRole('button').props;
  // React Native makes the description of these two, and keeps the old one if the new one is empty.
  expect([accessibilityLabel, accessibilityState.busy]).toEqual(['Logga in', false]);
});
