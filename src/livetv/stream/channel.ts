import * as v from '@/core/shapes';
import { fromJson } from '@/core/values/fromJson';
import { onAir, type StreamItem } from '../state/schedule';

/**
 * `at` is the device's time in milliseconds, by which the timers run. `now` is the server's time in
 * seconds, by which the schedule counts.
 */
export interface Moment {
  at: number;
  now: number;
}

const logoShape = v.json(v.object({ f: v.string(), w: v.numeric, h: v.numeric }));
export type Logo = v.Infer<typeof logoShape>;

export interface Banner {
  kind: 'now' | 'soon';
  title?: string;
}

/** What the live TV shows at the moment. */
export interface Picture {
  /**
   * Rises at each switch to another programme, so that each one gets a player of its own, and a
   * bumper: a clip that covers the picture at first.
   */
  turn: number;
  item: StreamItem | null;
  hasBumper: boolean;
  logo: Logo | null;
  banner: Banner | null;
  /** The title of a live broadcast that hasn't begun. */
  awaited: string | null;
  isEmpty: boolean;
}

const SECOND = 1000;
/** How long after a switch the new programme's player opens. By then, the old one has stopped. */
const SWITCH = 500;
const BUMPER = 5000;
/**
 * How long the live TV stays black before it says that there is nothing to see. As long as the app
 * has no schedule, it waits longer: on a weak connection, the schedule comes late.
 */
const PATIENCE = { unread: 10_000, read: 3000 };
/**
 * The pause between two requests for the schedule while nothing is on air. Changes come as events,
 * but some phones get no events.
 */
const ASKING = 60_000;

/**
 * How long the channel waits before it checks again which programme of its schedule is on air.
 * `left` is how many seconds the current programme goes on.
 */
export const pollDelay = (left: number) => Math.max(100, Math.min(left * SECOND + 100, 10_000));

/** The current position in a recorded item, in milliseconds; false if it is over. */
export const positionIn = ({ startTime, endTime, startPoint = 0 }: StreamItem, now: number) =>
  now < endTime && (now - startTime + startPoint) * SECOND;

function logoOf({ bug }: StreamItem, before: Logo | null): Logo | null {
  // If `bug` (the logo) is missing or isn't JSON, `fromJson` returns it unchanged. The last logo
  // then stays.
  if (fromJson(bug) === bug) return before;
  const logo = v.tryRead(logoShape, bug);
  return logo?.f && logo.w > 0 && logo.h > 0 ? logo : null;
}

/**
 * Decides what the live TV shows. It has the five timers in `due`, but no real clock: its caller
 * passes the time, and gets back what to show and when to call again.
 */
export function createChannel(openedAt: number, askAgain: () => void) {
  let picture: Picture = {
    turn: 0,
    item: null,
    hasBumper: false,
    logo: null,
    banner: null,
    awaited: null,
    isEmpty: false,
  };
  let schedule: StreamItem[] = [];
  let chosen: StreamItem | undefined;
  let upcoming: StreamItem | undefined;
  let mayAskAt = 0;
  const due = {
    selection: openedAt + SECOND,
    patience: openedAt + PATIENCE.unread,
    player: Infinity,
    bumper: Infinity,
    countdown: Infinity,
  };

  const show = (change: Partial<Picture>) => void (picture = { ...picture, ...change });

  function switchTo(item: StreamItem, at: number) {
    chosen = item;
    Object.assign(due, { player: at + SWITCH, bumper: at + BUMPER });
    Object.assign(due, { patience: Infinity, countdown: Infinity });
    show({
      turn: picture.turn + 1,
      item: null,
      hasBumper: true,
      logo: logoOf(item, picture.logo),
      banner: null,
      awaited: null,
      isEmpty: false,
    });
  }

  /** Switches to the programme that is on air. Returns false if there is none. */
  function select({ at, now }: Moment): boolean {
    const { current, next } = onAir(schedule, now);
    upcoming = next?.videoId && next.title ? next : undefined;
    due.selection = at + (current ? pollDelay(current.endTime - now) : SECOND);
    if (!current) return false;
    mayAskAt = 0;
    if (current.videoId === chosen?.videoId && current.startTime === chosen?.startTime) {
      // It is still the same programme, but its end may have changed.
      chosen = current;
    } else switchTo(current, at);
    return true;
  }

  function countDown({ at, now }: Moment) {
    const left = (chosen?.endTime ?? now) - now;
    due.countdown = at + SECOND;
    if (picture.hasBumper || left <= 0) return;
    if (!picture.banner && left > 10) show({ banner: { kind: 'now', title: chosen?.title } });
    else if (picture.banner?.kind === 'now' && left < 30 && upcoming) {
      show({ banner: { kind: 'soon', title: upcoming.title } });
    }
  }

  const clocks: Record<keyof typeof due, (moment: Moment) => void> = {
    selection(moment) {
      if (select(moment) || moment.at < mayAskAt) return;
      mayAskAt = moment.at + ASKING;
      askAgain();
    },
    patience: () => show({ isEmpty: true }),
    player({ at }) {
      due.countdown = at + SECOND;
      show({ item: chosen });
    },
    bumper: () => show({ hasBumper: false }),
    countdown: countDown,
  };

  return {
    picture: () => picture,
    nextAt: () => Math.min(...Object.values(due)),

    pass(moment: Moment) {
      for (const name of Object.keys(clocks) as (keyof typeof due)[]) {
        if (moment.at < due[name]) continue;
        due[name] = Infinity;
        clocks[name](moment);
      }
    },

    take(told: StreamItem[], moment: Moment) {
      schedule = told;
      if (!chosen) due.patience = openedAt + PATIENCE.read;
      select(moment);
    },

    /**
     * Called while the live broadcast hasn't begun. Until `begin` is called, the broadcast's title
     * shows, and no new banner comes.
     */
    wait(programme?: string, episode?: string) {
      due.countdown = Infinity;
      const awaited = programme && episode ? `${programme}-${episode}` : picture.awaited;
      if (awaited !== picture.awaited) show({ awaited });
    },

    begin({ at }: Moment) {
      due.countdown = at + SECOND;
      if (picture.awaited) show({ awaited: null });
    },
  };
}
