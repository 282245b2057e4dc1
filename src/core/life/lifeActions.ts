import type { ReactElement } from 'react';

import type { LifeState, PromptButton, PromptRecord, StartLogin, TimerRef } from './lifeSlice';

export const APP_LOADING = 'appLoading';
export const APP_READY = 'appReady';
export const START_LOGIN_OVER = 'startLoginOver';
export const LANG_INIT_DONE = 'setLangInitDone';
export const SET_PROGRESS_STEP = 'setProgressStep';
export const CHANGE_CONNECTION_STATUS = 'connectionState';
export const START_STOP_LIFE = 'startStopLife';
export const OPEN_OVERLAY = 'openOverlay';
export const CLOSE_OVERLAY = 'closeOverlay';
export const OPEN_CHAT_OVERLAY = 'openChatOverlay';
export const CLOSE_CHAT_OVERLAY = 'closeChatOverlay';
export const SHOW_PROMPT = 'showPrompt';
export const HIDE_PROMPT = 'hidePrompt';
export const SHOW_LOADER = 'showLoader';
export const HIDE_LOADER = 'hideLoader';
export const SET_PUSH_PATH = 'setPushPath';
export const SET_TIMER = 'setTimer';
export const CLEAR_TIMER = 'clearTimer';
export const SET_REFRESHING = 'setIsRefreshing';
export const SET_REFRESHING_TRIES = 'setRefreshTries';
export const ON_JURY_LOCK = 'onCheckJuryLock';
export const SET_IN_GAMEROUND = 'setInGameRound';
export const SET_FULLSCREEN_VIDEO = 'setVideoFullscreen';
export const UPDATE_FORM = 'updateForm';
export const UPDATE_AVATAR = 'updateAvatar';
export const SET_VEXON_ID = 'setVexonId';
export const SET_FRIENDS_API_STATE = 'setFriendsApiState';
export const SET_PALVO_API_STATE = 'setPalvoApiState';
export const NEW_HOF_CARD = 'newHofCard';
export const GET_USER_PROFILE_DATA = 'getUserProfile';

export const setAppLoading = (data: boolean) => ({ type: APP_LOADING, data });
export const setAppReady = (data: boolean) => ({ type: APP_READY, data });
export const startLoginOver = (data: StartLogin) => ({ type: START_LOGIN_OVER, data });
export const setLangInitDone = (data: true | -1) => ({ type: LANG_INIT_DONE, data });
export const setProgressStep = (data: number) => ({ type: SET_PROGRESS_STEP, data });
export const connectionState = (data: boolean) => ({ type: CHANGE_CONNECTION_STATUS, data });
export const startStopLife = (data: boolean) => ({ type: START_STOP_LIFE, data });

export const openOverlay = (data: ReactElement) => ({ type: OPEN_OVERLAY, data });
export const closeOverlay = () => ({ type: CLOSE_OVERLAY });
export const openChatOverlay = (data: LifeState['chatoverlay'] = true) => ({
  type: OPEN_CHAT_OVERLAY,
  data,
});
export const closeChatOverlay = () => ({ type: CLOSE_CHAT_OVERLAY });

export function showPrompt(
  mess: string | ReactElement,
  children: PromptButton[] | false = false,
  type: PromptRecord['type'] = 'normal',
  closeable = true,
  timed: number | false = false,
  logout = false,
  code: string | false = false,
  title: string | false = false,
  layout: 1 | 2 = 1,
) {
  const data: PromptRecord = {
    mess,
    children,
    type,
    closeable,
    timed,
    logout,
    code,
    title,
    layout,
  };
  return { type: SHOW_PROMPT, data };
}
export const hidePrompt = () => ({ type: HIDE_PROMPT });
export const showLoader = () => ({ type: SHOW_LOADER });
export const hideLoader = () => ({ type: HIDE_LOADER });

export const setPushPath = (data: string | false) => ({ type: SET_PUSH_PATH, data });
export const setTimer = (data: TimerRef) => ({ type: SET_TIMER, data });
export const clearTimer = (data: TimerRef) => ({ type: CLEAR_TIMER, data });
export const setIsRefreshing = (data: boolean) => ({ type: SET_REFRESHING, data });
export const setRefreshTries = (data: number) => ({ type: SET_REFRESHING_TRIES, data });
export const onCheckJuryLock = (data: { juryLock: boolean }) => ({ type: ON_JURY_LOCK, data });
export const setInGameRound = (data: boolean) => ({ type: SET_IN_GAMEROUND, data });
export const setVideoFullscreen = (data: boolean) => ({ type: SET_FULLSCREEN_VIDEO, data });
export const setVexonId = (data: string | false) => ({ type: SET_VEXON_ID, data });

export const updateForm = (id: string, value: unknown) => ({
  type: UPDATE_FORM,
  data: { id, value },
});
export const updateAvatar = (section: string, item: number, variant = 'default') => ({
  type: UPDATE_AVATAR,
  data: { section, item, variant },
});
export const resetAvatar = () => ({ type: UPDATE_AVATAR });
