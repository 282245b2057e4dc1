/*
 * Turns each tracking call into one event with a `kind` and passes it, with the list `events`, to
 * `keepRecent`. All clients from `create` and all their playback trackers share that list and one
 * flag for the active user, so a second client doesn't start afresh.
 */
import { keepRecent } from '../keepRecent';

export interface TrackingConfiguration {
  product: { name: string; family: string };
  config: { env: 'prod' | 'stage'; useCookies: boolean; cookieApiUrl: string };
}

type Position = { currentPosition: number };

export interface PlaybackTracker {
  start(): void;
  play(at: Position): void;
  pause(at: Position): void;
  positionUpdate(at: Position): void;
  end(at: Position): void;
  error(at: Position): void;
  exit(at: Position): void;
}

export interface TrackedEvent {
  kind: 'click' | 'custom' | 'view' | 'playback';
  [field: string]: unknown;
}

const events: TrackedEvent[] = [];
let hasActiveUser = false;

/**
 * `kind` comes after the spread, so a field of the same name in the caller's event can't replace
 * it.
 */
const track = (kind: TrackedEvent['kind'], fields: object) =>
  keepRecent(events, { ...fields, kind });

function followPlayback(playback: object): PlaybackTracker {
  // `start` gives no position, and spreading undefined adds nothing. `play({ currentPosition: 12
  // })` adds `action: 'play'` and `currentPosition: 12` to the fields of the playback.
  const step = (action: string) => (at?: Position) =>
    track('playback', { ...playback, action, ...at });
  return {
    start: step('start'),
    play: step('play'),
    pause: step('pause'),
    positionUpdate: step('positionUpdate'),
    end: step('end'),
    error: step('error'),
    exit: step('exit'),
  };
}

/**
 * Stands in for the maker's tracking client, whose code isn't public. It keeps its events in memory
 * and sends them nowhere.
 */
export const trackingClient = {
  create: (configuration: TrackingConfiguration) => ({
    configuration,
    trackClickEvent: (event: { name: string }) => track('click', event),
    trackCustomEvent: (event: { type: string; name: string }) => track('custom', event),
    trackViewEvent: (event: { product: { viewId: string; viewType: string } }) =>
      track('view', event),
    startVideoPlayback: (playback: { playbackId: number; contentId: string | number }) =>
      followPlayback(playback),
    // Keeps only the fact that a token was set, not the token.
    setActiveUserToken(_token: string) {
      hasActiveUser = true;
    },
    clearActiveUserToken() {
      hasActiveUser = false;
    },
  }),
  events,
  // A function, because a plain property would stay at the false of the moment when the module
  // loaded.
  hasActiveUser: () => hasActiveUser,
};
