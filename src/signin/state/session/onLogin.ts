import { saveUserData } from '@/backend/accounts/sharedLogin';
import { handedDown } from '@/backend/handedDown';
import { newestPair } from '@/backend/http/tokenPairs';
import { currentUser } from '@/backend/user/currentUser';
import { personMembers, withoutMissing } from '@/backend/user/receivedUser';
import { userLoggedIn } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { onTopics } from '@/core/contest/appActions';
import { hideLoader, setAppReady } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import { CLEAN_UP, type Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { wait } from '@/core/values/wait';
import { preloadPicture } from '@/device/screen/preloadPicture';
import { prefetchFeed } from '@/feed/state/feedActions';
import { getUserPredictionsSuccess } from '@/predictions/state/predictionActions';
import { userPredictions } from '@/predictions/state/records';
import { takeLoginVotes } from '@/voting/state/takeLoginVotes';
import { receivedVote } from '@/voting/state/voteActions';
import { tmpCleanup, type SignInRecord } from '../tmpUserActions';
import { startByAge } from './startByAge';

export const loginAnswer = v.pipe(
  v.object({
    ...personMembers,
    /** The server's time, in milliseconds. */
    ts: v.maybe(v.numeric),
    /** The push topics that the user wants, with one bit for each. */
    pt: v.maybe(v.numeric),
    data: v.maybe(
      v.object({ votes: v.maybe(v.listOf(receivedVote)), predictions: v.maybe(userPredictions) }),
    ),
  }),
  v.transform((answer) => withoutMissing(answer)),
);

/**
 * A user's record, and more from the answer to the login: the viewer's votes and predictions
 * (`data`), and their push topics (`pt`).
 */
export type LoginRecord = SignInRecord &
  Pick<v.Infer<typeof loginAnswer>, 'data'> & { pt?: number | string };

// If the feed service doesn't answer, go on without it.
const LONGEST_WAIT_FOR_FEEDS = 5000;

/**
 * Whether the viewer uses the app already. That is so if the login at the start takes long, or is
 * repeated later.
 */
const isInUse = ({ user, life }: RootState, { userId }: LoginRecord) =>
  life.appReady && user.currentUserId === userId;

const storeLogin =
  ({ data, pt, ...record }: LoginRecord): Thunk<Promise<UserRecord>> =>
  async (dispatch, getState) => {
    // The login itself may have renewed the tokens. Then those in `record` are old.
    const user = { ...record, ...newestPair(record) } as UserRecord;
    // `CLEAN_UP` removes the stored votes and predictions, so it must come before the login's own
    // are stored. If the viewer uses the app already, keep the old ones: a screen may show them.
    if (!isInUse(getState(), record)) dispatch(CLEAN_UP());
    dispatch(takeLoginVotes(user.userId, data?.votes));
    if (data?.predictions) dispatch(getUserPredictionsSuccess(user.userId, data.predictions));
    // If the viewer's choice of push topics couldn't be sent yet, it is newer than the service's.
    const keepsTopics =
      getState().app.areTopicsUnsent && getState().user.currentUserId === user.userId;
    if (!keepsTopics) dispatch(onTopics(pt ?? 1));
    // Wait until the device has stored the viewer: the app may be closed a moment later, and the
    // next start must know who is signed in.
    await handedDown.dispatchKept(userLoggedIn(user), tmpCleanup());
    return currentUser(getState()) ?? user;
  };

const startServices =
  (user: UserRecord): Thunk =>
  async (dispatch) => {
    dispatch(startByAge());
    void saveUserData(user);
    await Promise.race([prefetchFeed(user), wait(LONGEST_WAIT_FOR_FEEDS)]);
  };

/**
 * The id of a viewer who has signed in during lockdown. Their `startServices` waits until lockdown
 * is over, so that the services are free for the votes.
 */
let waiting: string | undefined;

/** Starts what a login during lockdown has left out. */
export const afterLockdown = (): Thunk<void> => (dispatch, getState) => {
  const user = currentUser(getState());
  if (user && user.userId === waiting) void dispatch(startServices(user));
  waiting = undefined;
};

/** Everything after a login or a registration, until the app is ready. */
export const onLogin =
  (record: LoginRecord): Thunk =>
  async (dispatch, getState) => {
    // If the viewer uses the app already, the loader is there for something else, so leave it.
    if (!isInUse(getState(), record)) dispatch(hideLoader());
    const user = await dispatch(storeLogin(record));
    preloadPicture(user.profileImage);
    if (getState().app.lockdown) waiting = user.userId;
    else await dispatch(startServices(user));
    dispatch(setAppReady(true));
  };
