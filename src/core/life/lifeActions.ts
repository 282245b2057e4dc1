import type { ReactElement } from 'react';

import { action } from '../store/actions';

export interface PromptButton {
  text: string;
  call?: () => void;
  /** Most buttons have it. It changes their font size and margins (`CardButtons`). */
  special?: boolean;
  style?: object;
}

export interface PromptRecord {
  mess: string | ReactElement;
  children: PromptButton[] | false;
  type: 'normal' | 'error' | 'terms' | 'terms_special';
  closeable: boolean;
  /** Seconds until it closes by itself. */
  timed: number | false;
  /**
   * Whether the user is put in the nether state if the prompt closes by itself. It counts only if
   * `type` is 'error'.
   */
  logout: boolean;
  code: string | false;
  title: string | false;
  layout: 1 | 2;
}

export type ListTimer = 'friendPredictions' | 'palvoFriends' | 'hof';
export type TimerRef = { timer: ListTimer; id?: undefined } | { timer: 'friendVotes'; id: number };

/** The login at the start of the app. */
export interface StartLogin {
  /**
   * Whether the app must log in again, because the login has failed, or because the app needs
   * something that only a login brings.
   */
  isOwed: boolean;
  /** Whether the login got no answer at all. Then other calls won't get one either. */
  isCutOff: boolean;
  /** The prompt that says why the login was refused. While it is open, nothing else shows. */
  refusal: PromptRecord | null;
}

export type ApiState = 'idle' | 'requesting';
export type ChatOverlay = boolean | Record<string, unknown>;

export const setAppLoading = action<boolean>('appLoading');
export const setAppReady = action<boolean>('appReady');
export const startLoginOver = action<StartLogin>('startLoginOver');
/** Whether the viewer's own profile couldn't be read, so that it must be asked for again. */
export const profileOwed = action<boolean>('profileOwed');
export const setLangInitDone = action<true | -1>('setLangInitDone');
export const setProgressStep = action<number>('setProgressStep');
export const connectionState = action<boolean>('connectionState');
export const startStopLife = action<boolean>('startStopLife');

export const openOverlay = action<ReactElement>('openOverlay');
export const closeOverlay = action('closeOverlay');
export const openChatOverlay = action('openChatOverlay', (chat: ChatOverlay = true) => chat);
export const closeChatOverlay = action('closeChatOverlay');

export const showPrompt = action(
  'showPrompt',
  (
    mess: string | ReactElement,
    children: PromptButton[] | false = false,
    type: PromptRecord['type'] = 'normal',
    closeable: boolean = true,
    timed: number | false = false,
    logout: boolean = false,
    code: string | false = false,
    title: string | false = false,
    layout: 1 | 2 = 1,
  ): PromptRecord => ({ mess, children, type, closeable, timed, logout, code, title, layout }),
);
export const hidePrompt = action('hidePrompt');
export const showLoader = action('showLoader');
export const hideLoader = action('hideLoader');
export const wayBegun = action<string[]>('wayBegun');
export const wayEnded = action<string[]>('wayEnded');

export const setPushPath = action<string | false>('setPushPath');
export const setTimer = action<TimerRef>('setTimer');
export const clearTimer = action<TimerRef>('clearTimer');
/**
 * @public For a screen that shows renewals of the token. The renewal itself
 * (`backend/http/renewal.ts`) doesn't use it.
 */
export const setIsRefreshing = action<boolean>('setIsRefreshing');
/** @public See `setIsRefreshing`. */
export const setRefreshTries = action<number>('setRefreshTries');
export const onCheckJuryLock = action<{ juryLock: boolean }>('onCheckJuryLock');
export const setInGameRound = action<boolean>('setInGameRound');
export const setVideoFullscreen = action<boolean>('setVideoFullscreen');
export const setVexonId = action<string | false>('setVexonId');
export const setPalvoApiState = action<ApiState>('setPalvoApiState');
/**
 * @public Stores a socket of the groups service. Nothing opens one today: the app hears of changes
 * in groups over GraphQL.
 */
export const setStatusSubscription = action<unknown>('setStatusSubscription');
export const userProfileReceived = action<Record<string, unknown>>('getUserProfile');

/**
 * Changes the list of new cards that the viewer hasn't seen yet. An array replaces it, `rem`
 * removes one card, `all` removes all, and `{}` removes the first.
 */
export const newHofCard = action<string[] | { rem?: number | string; all?: boolean }>('newHofCard');

export const updateForm = action('updateForm', (id: string, value: unknown) => ({ id, value }));
/** Drops what the viewer has typed into these fields, so that they show the stored values again. */
export const resetForm = action<readonly string[]>('resetForm');
/**
 * Remembers a choice in the avatar editor that isn't saved yet. Without a section, forgets all such
 * choices.
 */
export const updateAvatar = action(
  'updateAvatar',
  (section?: string, item: number = 0, variant: string = 'default') =>
    section === undefined ? undefined : { section, item, variant },
);
export const resetAvatar = () => updateAvatar();
