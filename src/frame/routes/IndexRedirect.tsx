/*
 * Sends a viewer to the sign-in, the intro or the feed, depending on the user record.
 */
import { useStore } from 'react-redux';

import { currentUser } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Redirect } from './Redirect';
import { SignInView } from './screens';

/** Where the app leads somebody who didn't ask for a certain screen. */
export function IndexRedirect() {
  const user = currentUser(useStore<RootState>().getState());
  const home = user?.hasSeenIntro ? '/feed/init' : '/intro';
  return <Redirect to={user ? home : '/signin'} />;
}

export const SignInOnce = () => {
  // `!!` keeps this a boolean, so a changed record redraws nothing; signing in swaps the view for
  // the redirect.
  const isSignedIn = useAppSelector((state) => !!currentUser(state));
  return isSignedIn ? <IndexRedirect /> : <SignInView />;
};
