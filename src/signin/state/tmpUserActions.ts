import type { TokenRecord } from '@/backend/user/userSlice';
import type { Thunk } from '@/core/store/actions';
import type { SignInRecord } from './slice';

export const UPDATE_USER = 'updateUser';
export const CLEAR = 'CLEAR';
export const SET_STEP = 'setStep';
export const REMOVE_EMAIL = 'removeEmail';
export const REMOVE_PHONE = 'removePhone';
export const UPDATE_TOKENS_LOGIN = 'setNewTokensTmp';

/** Lays fields over the record of whoever is signing in; a service's answer does as it comes. */
export const updateUser = <Fields extends object>(data: Fields) => ({ type: UPDATE_USER, data });
export const tmpCleanup = () => ({ type: CLEAR });
export const setStep = (data: number) => ({ type: SET_STEP, data });
export const removeEmail = () => ({ type: REMOVE_EMAIL });
export const removePhone = () => ({ type: REMOVE_PHONE });
export const setNewTokensTmp = (data: TokenRecord) => ({ type: UPDATE_TOKENS_LOGIN, data });

/** Swaps a renewed pair in, and gives the record that then holds it. */
export const newTokensTmp =
  (tokens: TokenRecord): Thunk<Promise<SignInRecord>> =>
  async (dispatch, getState) => {
    dispatch(setNewTokensTmp(tokens));
    return getState().tmpUser.user;
  };
