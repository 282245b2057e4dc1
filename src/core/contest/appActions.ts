import { action } from '../store/actions';
import type { FeaturesFile, SettingsFile, TermsDoc, TermsFile } from './appFiles';
import type { StateFile } from './contestState';

/** Types of a user's `accounts`. `TYPE_EMAIL` is also a way to sign in. */
export const TYPE_EMAIL = 'email';
export const TYPE_PHONE = 'phone';
/** The other ways to sign in: with Google and with Apple. */
export const TYPE_GO = 'go';
export const TYPE_AP = 'ap';

export const getSettingsSuccess = action<SettingsFile>('getSettingsSuccess');
export const getStateSuccess = action<StateFile>('getStateSuccess');
export const getFeaturesSuccess = action<FeaturesFile>('getFeaturesSuccess');
export const setNextStateAsCurrent = action('setNextStateAsCurrent');
export const updateTS = action<number>('updateTS');
export const setTerms = action<{ tavo?: TermsDoc }>('setTerms');
export const setKvintoTerms = action<TermsFile>('setKvintoTerms');
/** The push topics as the service has them. */
export const onTopics = action<number | string>('setTopics');
/** The viewer has chosen other push topics, which the service doesn't know yet. */
export const topicsChosen = action<number | string>('topicsChosen');
/** The service has stored these topics. The viewer may have chosen others meanwhile. */
export const topicsRegistered = action<number | string>('topicsRegistered');
export const setPushToken = action<string>('setPushToken');
export const getGeoRestriction = action<boolean>('getGeoRestriction');
