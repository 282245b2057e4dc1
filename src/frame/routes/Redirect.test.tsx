import { render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { Route, Routes } from 'react-router';

import { AppRouter } from '@/app/AppRouter';
import { getHistory } from '@/core/navigation/globalHistory';
import { Redirect } from './Redirect';

/**
 * Navigates right at the start, as the app does when a push message has opened it, or when it
 * reopens the last page after a restart.
 */
function LinkAtStart() {
  useEffect(() => getHistory().navigate?.('/'), []);
  return null;
}

test('a link that leads to a redirect before it has been drawn still leads on', () => {
  render(
    <AppRouter>
      <Routes>
        <Route path="/" element={<Redirect to="/feed" />} />
        <Route path="/feed" element={<Text>Feed</Text>} />
      </Routes>
      <LinkAtStart />
    </AppRouter>,
  );
  expect(screen.getByText('Feed')).toBeTruthy();
});
