import type { Service } from '@/core/contest/appFiles';
import { ios } from '@/core/platform';
import type { Shape } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import type { UserRecord } from '../user/userRecord';
import { get, getStatic, post } from './http';
import type { SendOptions } from './send';

/**
 * The calls to the contest's own services. If a call names no shape for its answer, an encrypted
 * answer isn't read: only its status counts.
 */

type Id = string | number;
type User = Partial<UserRecord>;

/**
 * For the state file and the ping. The app repeats these calls by itself, so it gives up a slow one
 * early.
 */
const BRIEFLY = { limit: 10_000, isForScreen: false };

const path = (...parts: Id[]) => parts.map(encodeURIComponent).join('/');

const seasonFile =
  (name: string) =>
  <Of extends Shape = Shape>(shape?: Of) =>
    getStatic('static', path(globalStore.getState().app.state.current.seasonId ?? '', name), shape);

const file =
  (name: string) =>
  <Of extends Shape = Shape>(shape?: Of) =>
    getStatic('static', name, shape);

const submit =
  (service: Service, name: string) =>
  <Of extends Shape = Shape>(payload: object, shape?: Of) =>
    post(service, name, payload, shape);

/** Asks for something that a screen shows. */
const ask =
  (service: Service, name: string, isForScreen: SendOptions['isForScreen'] = true) =>
  <Of extends Shape = Shape>(payload: object, shape?: Of) =>
    post(service, name, payload, shape, { isForScreen });

const withPlatform = (payload: object) => ({ ...payload, platform: ios ? 'ios' : 'android' });

export const requestSettings = file('settings');
export const requestState = <Of extends Shape = Shape>(shape?: Of) =>
  getStatic('static', 'state', shape, BRIEFLY);
export const requestFeatures = file('features');
export const requestLineup = seasonFile('lineup');
export const requestResults = seasonFile('results');
export const requestCombined = seasonFile('combined');
export const requestOffseasonLineups = <Of extends Shape = Shape>(seasonIds: Id[], shape?: Of) =>
  getStatic('static', `offseason/${seasonIds.map(encodeURIComponent).join(',')}`, shape);
export const requestKvintoTerms = file('terms');
export const requestRankData = file('rankdata');
export const requestThemes = file('themes');
export const requestPredictionScoreboard = file('predictionscoreboard');
export const requestLocationScoreboard = <Of extends Shape = Shape>(
  kind: 'county' | 'city',
  value: Id,
  shape?: Of,
) => getStatic('static', path('scoreboard', kind, value), shape);
export const requestGeoRestriction = <Of extends Shape = Shape>(shape?: Of) =>
  getStatic('vote', 'ping', shape, BRIEFLY);

export const requestUserPrediction = <Of extends Shape = Shape>(shape?: Of) =>
  get('prediction', 'get', shape);
export const requestUserHistory = <Of extends Shape = Shape>(shape?: Of) =>
  get('prediction', 'history', shape);
export const requestUserProfileData = <Of extends Shape = Shape>(userId: Id, shape?: Of) =>
  get('friends', path('profile', userId), shape);
export const reportRankScore = <Of extends Shape = Shape>(kind: string, shape?: Of) =>
  get('account', path('rank', kind), shape);

export const submitLogin = submit('login', 'login');
export const submitRegister = submit('login', 'register');

export const submitKvintoTermsAccepted = (
  { userId, accessToken }: User,
  termsKvintoVersion: number,
) => post('account', 'verifyterms', { userId, accessToken, termsKvintoVersion });
export const submitCheckJuryLock = ask('account', 'checkjurylock');
export const submitBirthYear = submit('account', 'birthdate');
export const submitProfileData = submit('account', 'set-profiledata');
/**
 * @public Subscribes to push topics without the phone's token. Today `submitSnsRegister` sends both
 * together.
 */
export const submitSubscribeToTopics = submit('account', 'subscribe');
/** @public See `submitSubscribeToTopics`. */
export const submitUnsubscribeFromTopics = submit('account', 'unsubscribe');
export const submitSnsRegister = (payload: object) =>
  post('account', 'subscribe', withPlatform(payload));
export const submitSnsUnregister = (payload: object) =>
  post('account', 'unsubscribe', withPlatform(payload));

/** @public Sends friends a push message. Today the services do that by themselves. */
export const submitSendPush = submit('friends', 'notify');
/** Once the viewer has signed in on another device, the service may refuse this call every time. */
export const requestFriendsDetails = ask('friends', 'get', 'untilRefused');
export const requestFriendsPredictions = ask('friends', 'predictions');
export const requestFriendsVotes = ask('friends', 'votes');
export const requestGroupVotes = ask('friends', 'groupvotes');
export const requestGroupPredictionTable = ask('friends', 'predtable');

export const submitPrediction = (payload: object, options?: SendOptions) =>
  post('prediction', 'set', payload, undefined, options);
/**
 * @public The app deletes no prediction today: a registered one stays until a new one is complete.
 */
export const deletePrediction = submit('prediction', 'delete');

export const submitVotes = (payload: object, options?: SendOptions) =>
  post('vote', 'set', payload, undefined, options);
export const submitHeroVotes = submit('vote', 'hero');
