import * as v from '@/core/shapes';
import { fromJson } from '@/core/values/fromJson';
import { onAir, type StreamItem } from '../state/schedule';

/** `at` is the device's milliseconds, which time what is shown; `now` the server's seconds. */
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

/** What stands in the frame. */
export interface Picture {
  /** Counts the switches: each has a bumper and a player of its own. */
  turn: number;
  item: StreamItem | null;
  hasBumper: boolean;
  logo: Logo | null;
  banner: Banner | null;
  /** The titles of a live broadcast that hasn't begun. */
  awaited: string | null;
  isEmpty: boolean;
}

const SECOND = 1000;
/** The stop that a switch sends to every player has passed by then. */
const SWITCH = 500;
const BUMPER = 5000;
const PATIENCE = 3000;

/** Until the next look at the schedule, with so many seconds of the programme left. */
export const pollDelay = (left: number) => Math.max(100, Math.min(left * SECOND + 100, 10_000));

/** Where a recorded item stands, in milliseconds; false once it is over. */
export const positionIn = ({ startTime, endTime, startPoint = 0 }: StreamItem, now: number) =>
  now < endTime && (now - startTime + startPoint) * SECOND;

function logoOf({ bug }: StreamItem, before: Logo | null): Logo | null {
  // What is missing, or no JSON, comes back as it was.
  if (fromJson(bug) === bug) return before;
  const logo = v.tryRead(logoShape, bug);
  return logo?.f && logo.w > 0 && logo.h > 0 ? logo : null;
}

/**
 * The channel's five clocks: selection, switch, bumper, countdown and banner. It keeps no timer:
 * it is told the time, and tells what to show and when it wants to be told again.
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
  /** When each clock strikes next. */
  const due = {
    selection: openedAt + SECOND,
    patience: openedAt + PATIENCE,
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

  /** Tells whether something is on air. */
  function select({ at, now }: Moment): boolean {
    const { current, next } = onAir(schedule, now);
    upcoming = next?.videoId && next.title ? next : undefined;
    due.selection = at + (current ? pollDelay(current.endTime - now) : SECOND);
    if (!current) return false;
    if (current.videoId === chosen?.videoId && current.startTime === chosen?.startTime) {
      // Its end may have been moved.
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
    selection: (moment) => void (select(moment) || askAgain()),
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
      select(moment);
    },

    /** The live broadcast hasn't begun: no banner comes meanwhile. */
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
