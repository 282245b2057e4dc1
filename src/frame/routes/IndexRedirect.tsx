import { useStore } from 'react-redux';

import { currentUser } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';
import { Redirect } from './Redirect';

/** Where the app leads somebody who didn't ask for a certain screen. */
export function IndexRedirect() {
  const user = currentUser(useStore<RootState>().getState());
  const home = user?.hasSeenIntro ? '/feed/init' : '/intro';
  return <Redirect to={user ? home : '/signin'} />;
}
