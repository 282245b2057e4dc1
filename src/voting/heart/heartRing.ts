import { delayAtMost } from '@/core/life/delayAtMost';
import type { Impact } from '@/device/touch/haptics.types';

/** The ring fills in steps, called ticks. After this many it is full, which is one vote. */
export const FULL = 14;

/** A touch that lasts this many milliseconds counts as holding the heart. */
const UNTIL_HOLD = 500;
const HOLD = 250;
const IDLE = 1000;
const DECAY = 250;
const REGISTER = 500;
const REOPEN = 500;

/** The length of half a beat in milliseconds. The heart beats faster while the ring fills. */
export const pulseAt = (ticks: number): number => 1000 - (ticks * 1000) / FULL;

/** What the ring calls when something changes. */
export interface RingHolder {
  show(ticks: number): void;
  /** "up" makes the heart larger, "back" makes it small again, and "bounce" does both in turn. */
  move(how: 'bounce' | 'up' | 'back'): void;
  knock(impact: Impact): void;
  /**
   * Called when the ring is full. Returns a function that counts the vote. The ring calls that
   * function half a second later, or at once if the viewer leaves the app. Until the ring calls
   * `open`, touches don't fill it again.
   */
  close(): () => void;
  open(): void;
}

/**
 * The logic of the ring around the heart. Taps and holding fill it, a pause empties it, and a full
 * ring is a vote.
 */
export function createHeartRing(holder: RingHolder) {
  let ticks = 0;
  let isOpen = true;
  let isGone = false;
  let resting: ReturnType<typeof setTimeout> | undefined;
  let hold: ReturnType<typeof setInterval> | undefined;
  /** Whether the finger has held the heart. The end of such a touch doesn't count as a tap. */
  let wasHeld = false;
  let idle: ReturnType<typeof setTimeout> | undefined;
  let decay: ReturnType<typeof setInterval> | undefined;
  let reopening: ReturnType<typeof setTimeout> | undefined;

  function show(count: number) {
    ticks = count;
    holder.show(count);
  }

  function stopDecay() {
    clearTimeout(idle);
    clearInterval(decay);
  }

  function drain() {
    holder.knock('impactLight');
    if (ticks > 0) show(ticks - 1);
    else clearInterval(decay);
  }

  function release() {
    if (!hold) return;
    clearInterval(hold);
    hold = undefined;
    holder.knock('impact');
    holder.move('back');
  }

  function reopen() {
    isOpen = true;
    show(0);
    holder.open();
  }

  function fill() {
    isOpen = false;
    release();
    const vote = holder.close();
    // The vote counts even if the viewer leaves the screen now, or locks the phone.
    delayAtMost(REGISTER, () => {
      vote();
      if (!isGone) reopening = setTimeout(reopen, REOPEN);
    });
  }

  function count() {
    stopDecay();
    show(ticks + 1);
    if (ticks === FULL) fill();
    else idle = setTimeout(() => (decay = setInterval(drain, DECAY)), IDLE);
  }

  function holdOn() {
    if (!isOpen) return release();
    holder.knock('impactLight');
    count();
  }

  function startHold() {
    if (hold) return;
    wasHeld = true;
    holder.move('up');
    hold = setInterval(holdOn, HOLD);
    holdOn();
  }

  return {
    /** Measures a long press itself: the system reports none if the finger trembles at first. */
    touch() {
      wasHeld = false;
      clearTimeout(resting);
      resting = setTimeout(startHold, UNTIL_HOLD);
    },
    tap() {
      if (wasHeld) return;
      if (!isOpen) return release();
      holder.knock('impact');
      holder.move('bounce');
      count();
    },
    lift() {
      clearTimeout(resting);
      release();
      // Some browsers and phones report a tap right after a hold, and `tap` must ignore it. So
      // forget the hold a moment later. Don't leave this to the next `touch`: screen readers tap
      // without a `touch`, and their next tap would be ignored.
      setTimeout(() => (wasHeld = false));
    },
    /**
     * Call it when the heart leaves the screen. If the ring isn't full by then, it gives no vote.
     */
    remove() {
      isGone = true;
      stopDecay();
      clearTimeout(resting);
      clearInterval(hold);
      clearTimeout(reopening);
    },
  };
}
