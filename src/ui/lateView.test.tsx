/*
 * Checks when `lateView` imports a module and where a failed import ends up.
 */
import { render, screen } from '@testing-library/react-native';
import { Component, type ReactNode } from 'react';
import { Text } from 'react-native';

import { PATIENCE } from '@/app/testing/waiting';
import { lateView } from './lateView';

/**
 * Shows the message of a fault thrown below it, so that a test can find it as text.
 */
class Boundary extends Component<{ children: ReactNode }, { fault?: Error }> {
  state: { fault?: Error } = {};
  static getDerivedStateFromError = (fault: Error) => ({ fault });
  render = () => (this.state.fault ? <Text>{this.state.fault.message}</Text> : this.props.children);
}

// `getByText` doesn't wait, so the view must be there in the first drawing.
test('on a phone a view runs when it is first shown, and stands in that very drawing', () => {
  const importIt = jest.fn(() => import('./text/Text'));
  const Late = lateView(importIt, 'Text');
  expect(importIt).not.toHaveBeenCalled();
  render(<Late>Hej</Late>);
  expect(screen.getByText('Hej')).toBeTruthy();
});

test('a module that throws is a fault of its view, not a wait without end', async () => {
  // React logs faults that a boundary catches, and this keeps them out of the test's output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const Late = lateView<{ View: () => null }, 'View'>(
    () => Promise.reject(new Error('Broken')),
    'View',
    { meanwhile: null },
  );
  render(
    <Boundary>
      <Late />
    </Boundary>,
  );
  // The fault arrives only after the promise is rejected and the view redrawn, so this has to
  // wait.
  expect(await screen.findByText('Broken', {}, PATIENCE)).toBeTruthy();
});
