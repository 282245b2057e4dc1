import type { FeaturesFile, Service, SettingsFile, TermsDoc } from '@/core/contest/appFiles';
import type { StateFile } from '@/core/contest/contestState';
import { ios } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import type { UserRecord } from '../user/userRecord';
import { get, getStatic, post } from './http';

/**
 * Every request to the app's own backend. They resolve with the answer and change nothing.
 * An answer is `unknown`, unless its shape is named here or by the feature that asks.
 */

type Id = string | number;
type User = Partial<UserRecord>;

const path = (...parts: Id[]) => parts.map(encodeURIComponent).join('/');

const seasonFile =
  (name: string) =>
  <File = unknown>() =>
    getStatic<File>('static', path(globalStore.getState().app.state.current.seasonId ?? '', name));

const submit =
  (service: Service, name: string) =>
  <Answer = unknown>(payload: object) =>
    post<Answer>(service, name, payload);

const withPlatform = (payload: object) => ({ ...payload, platform: ios ? 'ios' : 'android' });

export const requestSettings = () => getStatic<SettingsFile>('static', 'settings');
export const requestState = () => getStatic<StateFile>('static', 'state');
export const requestFeatures = () => getStatic<FeaturesFile>('static', 'features');
export const requestLineup = seasonFile('lineup');
export const requestResults = seasonFile('results');
export const requestCombined = seasonFile('combined');
export const requestOffseasonLineups = <File = unknown>(seasonIds: Id[]) =>
  getStatic<File>('static', `offseason/${seasonIds.map(encodeURIComponent).join(',')}`);
export const requestKvintoTerms = () =>
  getStatic<{ kvinto?: TermsDoc; tavo?: TermsDoc } | null>('static', 'terms');
export const requestRankData = <File = unknown>() => getStatic<File>('static', 'rankdata');
export const requestThemes = <File = unknown>() => getStatic<File>('static', 'themes');
export const requestPredictionScoreboard = () => getStatic('static', 'predictionscoreboard');
export const requestLocationScoreboard = (kind: 'county' | 'city', value: Id) =>
  getStatic('static', path('scoreboard', kind, value));
export const requestGeoRestriction = () => getStatic<{ status?: unknown } | null>('vote', 'ping');

export const requestUserPrediction = () => get('prediction', 'get');
export const requestUserHistory = () => get('prediction', 'history');
export const requestUserProfileData = (userId: Id) => get('friends', path('profile', userId));
export const reportRankScore = (kind: string) => get('account', path('rank', kind));

export const submitLogin = submit('login', 'login');
export const submitRegister = submit('login', 'register');

export const submitKvintoTermsAccepted = (
  { userId, accessToken }: User,
  termsKvintoVersion: number,
) => post('account', 'verifyterms', { userId, accessToken, termsKvintoVersion });
export const submitCheckJuryLock = submit('account', 'checkjurylock');
export const submitBirthYear = submit('account', 'birthdate');
export const submitProfileData = submit('account', 'set-profiledata');
export const submitSubscribeToTopics = submit('account', 'subscribe');
export const submitUnsubscribeFromTopics = submit('account', 'unsubscribe');
export const submitSnsRegister = (payload: object) =>
  post('account', 'subscribe', withPlatform(payload));
export const submitSnsUnregister = (payload: object) =>
  post('account', 'unsubscribe', withPlatform(payload));

export const submitSendPush = submit('friends', 'notify');
export const requestFriendsDetails = submit('friends', 'get');
export const requestFriendsPredictions = submit('friends', 'predictions');
export const requestFriendsVotes = submit('friends', 'votes');
export const requestGroupVotes = submit('friends', 'groupvotes');
export const requestGroupPredictionTable = submit('friends', 'predtable');

export const submitPrediction = submit('prediction', 'set');
export const deletePrediction = submit('prediction', 'delete');

export const submitVotes = (payload: object, options?: RequestInit) =>
  post('vote', 'set', payload, true, options);
export const submitHeroVotes = submit('vote', 'hero');
