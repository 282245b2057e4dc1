import { CLEAN_UP as CLEAN_UP_TYPE } from '../store/actions';
import type { FeaturesFile, SettingsFile, TermsDoc } from './appSlice';
import type { StateFile } from './contestState';

export const GET_SETTINGS_SUCCESS = 'getSettingsSuccess';
export const GET_STATE_SUCCESS = 'getStateSuccess';
export const GET_FEATURES_SUCCESS = 'getFeaturesSuccess';
export const SET_NEXT_STATE_AS_CURRENT = 'setNextStateAsCurrent';
export const UPDATE_TS = 'updateTS';
export const SET_TERMS = 'setTerms';
export const SET_KVINTO_TERMS = 'setKvintoTerms';
export const SET_TOPICS = 'setTopics';
export const SET_PUSH_TOKEN = 'setPushToken';
export const GET_GEORESTRICTION = 'getGeoRestriction';

/** Kinds of sign-in; the first two also name a user's e-mail and phone accounts. */
export const TYPE_EMAIL = 'email';
export const TYPE_PHONE = 'phone';
export const TYPE_GO = 'go';
export const TYPE_AP = 'ap';

export const getSettingsSuccess = (data: SettingsFile) => ({ type: GET_SETTINGS_SUCCESS, data });
export const getStateSuccess = (data: StateFile) => ({ type: GET_STATE_SUCCESS, data });
export const getFeaturesSuccess = (data: FeaturesFile) => ({ type: GET_FEATURES_SUCCESS, data });
export const setNextStateAsCurrent = () => ({ type: SET_NEXT_STATE_AS_CURRENT });
export const updateTS = (data: number) => ({ type: UPDATE_TS, data });
export const setTerms = (data: { tavo?: TermsDoc }) => ({ type: SET_TERMS, data });
export const setKvintoTerms = (data: { kvinto?: TermsDoc; tavo?: TermsDoc }) => ({
  type: SET_KVINTO_TERMS,
  data,
});
export const onTopics = (data: number | string) => ({ type: SET_TOPICS, data });
export const setPushToken = (data: string) => ({ type: SET_PUSH_TOKEN, data });
export const getGeoRestriction = (data: boolean) => ({ type: GET_GEORESTRICTION, data });
export const CLEAN_UP = () => ({ type: CLEAN_UP_TYPE });
