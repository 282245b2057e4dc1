/*
 * Gathers the app's store, history, device layer and many of its functions in one object, through
 * which a test or a console can drive the app without touching its screens. A typical use
 * dispatches something from `actions` to `store`, then reads the outcome from the store's state or
 * from `path()`. Both collections are made by spreading whole modules, so a new export of such a
 * module appears in them without a change here. If two modules export the same name, the later
 * spread silently wins, and the entries named singly win over the spreads before them.
 */
import * as accountClient from '@/backend/accounts/accountClient';
import * as profileClient from '@/backend/accounts/profileClient';
import * as sharedLogin from '@/backend/accounts/sharedLogin';
import * as tracking from '@/backend/accounts/tracking';
import * as graphqlClient from '@/backend/graphql/createClient';
import { errorHandler } from '@/backend/graphql/errorHandler';
import * as userEvents from '@/backend/user/userEvents';
import { getCardTrades } from '@/cards/state/getCardTrades';
import { newVideoStarting } from '@/core/life/appEvents';
import { getHistory } from '@/core/navigation/globalHistory';
import { read } from '@/core/shapes';
import { resetAll } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { device } from '@/device';
import * as feedActions from '@/feed/state/feedActions';
import * as followActions from '@/feed/state/followActions';
import * as groupActions from '@/groups/state/groupActions';
import { setActiveGroup, setPresence, setUnreadMessages } from '@/groups/state/groupEvents';
import { combinedFile } from '@/lineup/state/compactFiles';
import { checkForAchievements } from '@/rewards/state/achievements';
import { updateProfile } from '@/settings/state/updateProfile';
import * as userActions from '@/settings/state/userActions';
import { requestPalvoProfile } from '@/signin/state/requestPalvoProfile';
import { backgroundLogin } from '@/signin/state/session/backgroundLogin';
import { login } from '@/signin/state/session/login';
import { loginShared } from '@/signin/state/session/loginShared';
import { logout } from '@/signin/state/session/logout';
import { onLogin } from '@/signin/state/session/onLogin';
import { register } from '@/signin/state/session/register';
import { tavoLogin } from '@/signin/state/session/tavoLogin';
import { acceptedNewTerms } from '@/signin/state/terms/acceptedNewTerms';
import * as tmpUserActions from '@/signin/state/tmpUserActions';
import * as appleSignIn from '@/signin/state/ways/appleSignIn';
import * as emailSignIn from '@/signin/state/ways/emailSignIn';
import * as googleSignIn from '@/signin/state/ways/googleSignIn';
import * as phoneSignIn from '@/signin/state/ways/phoneSignIn';
import { STATIC_getState } from './start/staticActions';
import { migrate } from './store/migrations';

/** Pass these to `store.dispatch`. */
const actions = {
  ...userEvents,
  ...userActions,
  ...tmpUserActions,
  ...emailSignIn,
  ...phoneSignIn,
  ...googleSignIn,
  ...appleSignIn,
  ...feedActions,
  ...followActions,
  ...groupActions,
  acceptedNewTerms,
  backgroundLogin,
  checkForAchievements,
  getCardTrades,
  login,
  loginShared,
  logout,
  onLogin,
  register,
  requestPalvoProfile,
  resetAll,
  setActiveGroup,
  setPresence,
  setUnreadMessages,
  STATIC_getState,
  tavoLogin,
  updateProfile,
};

/** Call these directly. */
const services = {
  ...accountClient,
  ...profileClient,
  ...graphqlClient,
  ...tracking,
  ...sharedLogin,
  errorHandler,
};

/** For tests and the browser's console. */
export const appHandle = {
  store: globalStore,
  // The history is looked up at each call, not when this module loads, so the handle keeps working
  // if the history is set or replaced later. While it has no `navigate`, the call does nothing and
  // returns undefined.
  navigate: (path: string) => getHistory().navigate?.(path),
  // Undefined while the history has no location, so a test that waits for a page must allow for
  // that.
  path: () => getHistory().location?.pathname,
  openLink: device.links.deliver,
  device,
  actions,
  services,
  migrate,
  /** Each open player has one of these listeners, so a test finds a player that wasn't closed. */
  videoListeners: newVideoStarting.count,
  // The parameter is `unknown`, so the compiler accepts whatever a test passes. Only the shape
  // `combinedFile` says what is expected of it.
  readSeasonFiles: (file: unknown) => read(combinedFile, file),
};
