import * as accountClient from '@/backend/accountClient';
import * as graphqlClient from '@/backend/graphql/createClient';
import { errorHandler } from '@/backend/graphql/errorHandler';
import * as profileClient from '@/backend/profileClient';
import * as tracking from '@/backend/tracking';
import * as userActions from '@/backend/userActions';
import * as userEvents from '@/backend/userEvents';
import { device } from '@/device';
import * as feedActions from '@/feed/feedActions';
import * as groupActions from '@/groups/groupActions';
import { acceptedNewTerms } from '@/signin/acceptedNewTerms';
import * as appleSignIn from '@/signin/appleSignIn';
import { backgroundLogin } from '@/signin/backgroundLogin';
import * as emailSignIn from '@/signin/emailSignIn';
import * as googleSignIn from '@/signin/googleSignIn';
import { login } from '@/signin/login';
import { loginShared } from '@/signin/loginShared';
import { logout } from '@/signin/logout';
import { onLogin } from '@/signin/onLogin';
import * as phoneSignIn from '@/signin/phoneSignIn';
import { register } from '@/signin/register';
import { requestPalvoProfile } from '@/signin/requestPalvoProfile';
import * as sharedLogin from '@/signin/sharedLogin';
import { tavoLogin } from '@/signin/tavoLogin';
import * as tmpUserActions from '@/signin/tmpUserActions';
import { getHistory } from './globalHistory';
import { globalStore } from './globalStore';
import { migrate } from './migrations';

/** What can be dispatched to sign in, to sign out, and to change an account. */
const actions = {
  ...userEvents,
  ...userActions,
  ...tmpUserActions,
  ...emailSignIn,
  ...phoneSignIn,
  ...googleSignIn,
  ...appleSignIn,
  ...feedActions,
  ...groupActions,
  acceptedNewTerms,
  backgroundLogin,
  login,
  loginShared,
  logout,
  onLogin,
  register,
  requestPalvoProfile,
  tavoLogin,
};

/** What can be called as it stands: it changes nothing in the store by itself. */
const services = {
  ...accountClient,
  ...profileClient,
  ...graphqlClient,
  ...tracking,
  ...sharedLogin,
  errorHandler,
};

/** Lets a test, or a person at the browser's console, read the state and play the outside world. */
export function publishApp(): void {
  const app = {
    store: globalStore,
    navigate: (path: string) => getHistory().navigate?.(path),
    path: () => getHistory().location?.pathname,
    openLink: device.links.deliver,
    device,
    actions,
    services,
    migrate,
  };
  Object.assign(window, { app });
}
