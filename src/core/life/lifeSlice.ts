import type { ReactElement } from 'react';

import { getStateSuccess } from '../contest/appActions';
import { seasonChanged } from '../contest/seasonSlice';
import { DEFAULTS } from '../settings/defaults';
import { CLEAN_UP, resetAll, type DataOf } from '../store/actions';
import { reducerOf } from '../store/reducerOf';
import { fromJson } from '../values/fromJson';
import * as actions from './lifeActions';

export interface LifeState {
  appLoading: boolean;
  appReady: boolean;
  /**
   * Whether the state file was read since the start. Until then, the store has the contest's state
   * from an earlier run.
   */
  isStateRead: boolean;
  startLogin: actions.StartLogin;
  isProfileOwed: boolean;
  /**
   * Whether the texts are loaded. -1 means that this has failed: then the app uses the Swedish
   * texts that are built in.
   */
  langInitialized: boolean | -1;
  progress_step: number;
  isConnected: boolean;
  runLife: boolean;
  overlay: ReactElement | null;
  chatoverlay: actions.ChatOverlay;
  prompt: actions.PromptRecord | null;
  loader: boolean;
  /**
   * The viewer's changes that are on their way, by the names given to `underWay()`, such as "trade
   * 12".
   */
  underWay: string[];
  /**
   * The path that the app must still open: that of a tapped push message, or the page that was open
   * before the app restarted itself.
   */
  pushPath: string | false;
  /**
   * For each cached list: the time from which it may be fetched again, in milliseconds of the
   * device's clock.
   */
  timers: Record<actions.ListTimer, number> & { friendVotes: Record<number, number> };
  /** Whether a token is being renewed. Unused today: see `setIsRefreshing`. */
  isRefreshing: boolean;
  /** How many renewals have failed in a row. Unused today: see `setIsRefreshing`. */
  refreshTries: number;
  juryLock: { lockChecked: boolean; isLocked: boolean };
  palvoApiState: actions.ApiState;
  viewingUserProfile: Record<string, unknown> | null;
  inGameRound: boolean;
  videoFullscreen: boolean;
  /**
   * What the viewer has changed in the form of the settings, by field. The other fields show what
   * is saved.
   */
  form: Record<string, unknown> | null;
  avatar: Record<string, { item: number; variant: string }> | null;
  newHofCard: string[] | null;
  /** Unused today: see `setStatusSubscription`. */
  statusSubscription: unknown;
  vexonId: string | false;
}

const initial: LifeState = {
  appLoading: true,
  appReady: false,
  isStateRead: false,
  startLogin: { isOwed: false, isCutOff: false, refusal: null },
  isProfileOwed: false,
  langInitialized: false,
  progress_step: 0,
  isConnected: true,
  runLife: true,
  overlay: null,
  chatoverlay: false,
  prompt: null,
  loader: false,
  underWay: [],
  pushPath: false,
  timers: { friendVotes: {}, friendPredictions: 0, palvoFriends: 0, hof: 0 },
  isRefreshing: false,
  refreshTries: 0,
  juryLock: { lockChecked: false, isLocked: true },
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

function withTimer(life: LifeState, { timer, id }: actions.TimerRef, due: number): LifeState {
  const value = timer === 'friendVotes' ? { ...life.timers.friendVotes, [id]: due } : due;
  return { ...life, timers: { ...life.timers, [timer]: value } };
}

const withoutWaits = (life: LifeState): LifeState => ({
  ...life,
  timers: { ...life.timers, friendVotes: {}, friendPredictions: 0 },
});

/**
 * A prompt that can't be closed, and doesn't close by itself, stays. Only an error replaces such a
 * prompt, unless the shown one is an error too.
 */
function mayReplace(shown: actions.PromptRecord | null, next: actions.PromptRecord): boolean {
  if (!shown || shown.timed || shown.closeable) return true;
  return next.type === 'error' && shown.type !== 'error';
}

/** Applies the change that `newHofCard` describes. Each card is written as "card:serial number". */
function newCards(
  cards: string[] | null,
  change: DataOf<typeof actions.newHofCard> = {},
): string[] {
  if (Array.isArray(change)) return change;
  const { rem, all } = change;
  const list = cards ?? [];
  if (all && rem === undefined) return [];
  const index = rem === undefined ? 0 : list.findIndex((key) => key.startsWith(`${rem}:`));
  return list.filter((_, at) => at !== index);
}

export const lifeReducer = reducerOf(initial)
  .on(actions.setAppLoading, set('appLoading'))
  .on(actions.setAppReady, set('appReady'))
  .on(getStateSuccess, to('isStateRead', true))
  .on(actions.startLoginOver, set('startLogin'))
  .on(actions.profileOwed, set('isProfileOwed'))
  .on(actions.setLangInitDone, set('langInitialized'))
  .on(actions.setProgressStep, set('progress_step'))
  .on(actions.connectionState, set('isConnected'))
  .on(actions.startStopLife, set('runLife'))
  .on(actions.openOverlay, set('overlay'))
  .on(actions.closeOverlay, to('overlay', null))
  .on(actions.openChatOverlay, (life, value) => ({
    ...life,
    chatoverlay: value || true,
  }))
  .on(actions.closeChatOverlay, to('chatoverlay', false))
  .on(actions.showPrompt, (life, prompt) =>
    mayReplace(life.prompt, prompt) ? { ...life, prompt } : life,
  )
  .on(actions.hidePrompt, to('prompt', null))
  .on(actions.showLoader, to('loader', true))
  .on(actions.hideLoader, to('loader', false))
  .on(actions.wayBegun, (life, names) => ({ ...life, underWay: [...life.underWay, ...names] }))
  .on(actions.wayEnded, (life, names) => ({
    ...life,
    underWay: life.underWay.filter((name) => !names.includes(name)),
  }))
  .on(actions.setPushPath, set('pushPath'))
  .on(actions.setTimer, (life, ref) =>
    withTimer(life, ref, Date.now() + DEFAULTS.timed[ref.timer] * 1000),
  )
  .on(actions.clearTimer, (life, ref) => withTimer(life, ref, 0))
  // Both actions remove the friends' hearts and predictions from the store, so let the app fetch
  // them again at once.
  .on(CLEAN_UP, withoutWaits)
  .on(seasonChanged, withoutWaits)
  .on(actions.setIsRefreshing, set('isRefreshing'))
  .on(actions.setRefreshTries, set('refreshTries'))
  .on(actions.onCheckJuryLock, (life, { juryLock }) => ({
    ...life,
    juryLock: { lockChecked: true, isLocked: juryLock },
  }))
  .on(actions.setInGameRound, set('inGameRound'))
  .on(actions.setVideoFullscreen, set('videoFullscreen'))
  .on(actions.updateForm, (life, { id, value }) => ({
    ...life,
    form: { ...life.form, [id]: value },
  }))
  .on(actions.resetForm, (life, ids) => ({
    ...life,
    form: Object.fromEntries(Object.entries(life.form ?? {}).filter(([id]) => !ids.includes(id))),
  }))
  .on(actions.updateAvatar, (life, choice) => ({
    ...life,
    avatar: choice
      ? {
          ...life.avatar,
          [choice.section]: { item: choice.item, variant: choice.variant || 'default' },
        }
      : null,
  }))
  .on(actions.setVexonId, set('vexonId'))
  .on(actions.setPalvoApiState, set('palvoApiState'))
  .on(actions.newHofCard, (life, change) => ({
    ...life,
    newHofCard: newCards(life.newHofCard, change),
  }))
  .on(actions.userProfileReceived, (life, profile) => ({
    ...life,
    viewingUserProfile: Object.fromEntries(
      Object.entries(profile).map(([member, value]) => [member, fromJson(value)]),
    ),
  }))
  .on(actions.setStatusSubscription, (life, socket) => ({
    ...life,
    statusSubscription: socket ?? null,
  }))
  .on(resetAll, ({ langInitialized }) => ({
    ...initial,
    langInitialized,
    appLoading: false,
    appReady: true,
  }));

declare module '@/core/store/RootState' {
  interface RootState {
    life: LifeState;
  }
}
