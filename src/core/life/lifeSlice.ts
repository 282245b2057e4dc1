import type { ReactElement } from 'react';

import { RESET_ALL, type Action } from '../store/actions';
import { DEFAULTS } from '../settings/defaults';
import { fromJson } from '../values/fromJson';
import { reducerOf } from '../store/reducerOf';

export interface PromptButton {
  text: string;
  call?: () => void;
  /** The smaller, secondary look. */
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
  /** Sets the user aside when an error closes by itself. */
  logout: boolean;
  code: string | false;
  title: string | false;
  layout: 1 | 2;
}

type ListTimer = 'friendPredictions' | 'palvoFriends' | 'hof';
export type TimerRef = { timer: ListTimer; id?: undefined } | { timer: 'friendVotes'; id: number };

/** What became of the login that begins a run. */
export interface StartLogin {
  /** The service hasn't answered yet: it is asked again whenever it can be reached. */
  isOwed: boolean;
  /** The prompt that tells why the user was refused; the app waits for its end. */
  refusal: PromptRecord | null;
}

export interface LifeState {
  appLoading: boolean;
  appReady: boolean;
  startLogin: StartLogin;
  /** false: not yet; true: ready; -1: failed, the built-in Swedish texts serve. */
  langInitialized: boolean | -1;
  progress_step: number;
  isConnected: boolean;
  runLife: boolean;
  overlay: ReactElement | null;
  chatoverlay: boolean | Record<string, unknown>;
  prompt: PromptRecord | null;
  loader: boolean;
  /** The route that a tapped push message asks for. */
  pushPath: string | false;
  /** When a cached list is due again, in device milliseconds. */
  timers: Record<ListTimer, number> & { friendVotes: Record<number, number> };
  isRefreshing: boolean;
  refreshTries: number;
  juryLock: { lockChecked: boolean; isLocked: boolean };
  friendsApiState: 'idle' | 'requesting';
  palvoApiState: 'idle' | 'requesting';
  viewingUserProfile: Record<string, unknown> | null;
  inGameRound: boolean;
  videoFullscreen: boolean;
  form: Record<string, unknown> | null;
  avatar: Record<string, { item: number; variant: string }> | null;
  newHofCard: string[] | null;
  statusSubscription: unknown;
  vexonId: string | false;
}

const initial: LifeState = {
  appLoading: true,
  appReady: false,
  startLogin: { isOwed: false, refusal: null },
  langInitialized: false,
  progress_step: 0,
  isConnected: true,
  runLife: true,
  overlay: null,
  chatoverlay: false,
  prompt: null,
  loader: false,
  pushPath: false,
  timers: { friendVotes: {}, friendPredictions: 0, palvoFriends: 0, hof: 0 },
  isRefreshing: false,
  refreshTries: 0,
  juryLock: { lockChecked: false, isLocked: true },
  friendsApiState: 'idle',
  palvoApiState: 'idle',
  viewingUserProfile: null,
  inGameRound: false,
  videoFullscreen: false,
  form: null,
  avatar: null,
  newHofCard: null,
  statusSubscription: null,
  vexonId: false,
};

const set =
  <Field extends keyof LifeState>(field: Field) =>
  (life: LifeState, value: LifeState[Field]): LifeState =>
    life[field] === value ? life : { ...life, [field]: value };

const to =
  <Field extends keyof LifeState>(field: Field, value: LifeState[Field]) =>
  (life: LifeState): LifeState =>
    set(field)(life, value);

function withTimer(life: LifeState, { timer, id }: TimerRef, due: number): LifeState {
  const value = timer === 'friendVotes' ? { ...life.timers.friendVotes, [id]: due } : due;
  return { ...life, timers: { ...life.timers, [timer]: value } };
}

/** Only what may go away by itself, or what matters less than an error, gives up its place. */
function mayReplace(shown: PromptRecord | null, next: PromptRecord): boolean {
  if (!shown || shown.timed || shown.closeable) return true;
  return next.type === 'error' && shown.type !== 'error';
}

/** Cards are kept as "card:serial number". */
function newCards(cards: string[] | null, { data, rem, all }: Action<string[]>): string[] {
  if (data) return data;
  const list = cards ?? [];
  if (all && rem === undefined) return [];
  const index = rem === undefined ? 0 : list.findIndex((key) => key.startsWith(`${rem}:`));
  return list.filter((_, at) => at !== index);
}

export const lifeReducer = reducerOf(initial, {
  appLoading: set('appLoading'),
  appReady: set('appReady'),
  startLoginOver: set('startLogin'),
  setLangInitDone: set('langInitialized'),
  setProgressStep: set('progress_step'),
  connectionState: set('isConnected'),
  startStopLife: set('runLife'),
  openOverlay: set('overlay'),
  closeOverlay: to('overlay', null),
  openChatOverlay: (life, value: LifeState['chatoverlay']) => ({
    ...life,
    chatoverlay: value || true,
  }),
  closeChatOverlay: to('chatoverlay', false),
  showPrompt: (life, prompt: PromptRecord) =>
    mayReplace(life.prompt, prompt) ? { ...life, prompt } : life,
  hidePrompt: to('prompt', null),
  showLoader: to('loader', true),
  hideLoader: to('loader', false),
  setPushPath: set('pushPath'),
  setTimer: (life, ref: TimerRef) =>
    withTimer(life, ref, Date.now() + DEFAULTS.timed[ref.timer] * 1000),
  clearTimer: (life, ref: TimerRef) => withTimer(life, ref, 0),
  setIsRefreshing: set('isRefreshing'),
  setRefreshTries: set('refreshTries'),
  onCheckJuryLock: (life, { juryLock }: { juryLock: boolean }) => ({
    ...life,
    juryLock: { lockChecked: true, isLocked: juryLock },
  }),
  setInGameRound: set('inGameRound'),
  setVideoFullscreen: set('videoFullscreen'),
  updateForm: (life, { id, value }: { id: string; value: unknown }) => ({
    ...life,
    form: { ...life.form, [id]: value },
  }),
  updateAvatar: (life, choice?: { section: string; item: number; variant: string }) => ({
    ...life,
    avatar: choice
      ? {
          ...life.avatar,
          [choice.section]: { item: choice.item, variant: choice.variant || 'default' },
        }
      : null,
  }),
  setVexonId: set('vexonId'),
  setFriendsApiState: set('friendsApiState'),
  setPalvoApiState: set('palvoApiState'),
  newHofCard: (life, _data, action) => ({
    ...life,
    newHofCard: newCards(life.newHofCard, action),
  }),
  getUserProfile: (life, profile: Record<string, unknown>) => ({
    ...life,
    viewingUserProfile: Object.fromEntries(
      Object.entries(profile).map(([member, value]) => [member, fromJson(value)]),
    ),
  }),
  setStatusSubscription: (life, socket) => ({ ...life, statusSubscription: socket ?? null }),
  [RESET_ALL]: ({ langInitialized }) => ({
    ...initial,
    langInitialized,
    appLoading: false,
    appReady: true,
  }),
});
