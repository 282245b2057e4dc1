import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';

import { now } from '@/core/contest/serverTime';
import { newVideoStarting, NOBODY, stopAllVideos } from '@/core/life/appEvents';
import { createListeners } from '@/device/createListeners';
import type { StreamItem } from '../state/schedule';
import { useSchedule } from '../state/useSchedule';
import { createChannel, type Moment } from './channel';

/**
 * Creates the channel, which decides what the live TV shows. The channel has no clock, so a timer
 * here calls it whenever its next change is due.
 */
function runChannel(askAgain: () => void) {
  const channel = createChannel(Date.now(), askAgain);
  const watchers = createListeners<void>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function step(change: (moment: Moment) => void) {
    const before = channel.picture();
    change({ at: Date.now(), now: now() });
    clearTimeout(timer);
    timer = setTimeout(() => step(channel.pass), channel.nextAt() - Date.now());
    if (channel.picture() === before) return;
    if (channel.picture().turn !== before.turn) stopAllVideos();
    watchers.tell();
  }

  return {
    picture: channel.picture,
    watch: watchers.add,
    run() {
      step(channel.pass);
      return () => clearTimeout(timer);
    },
    take: (schedule: StreamItem[]) => step((moment) => channel.take(schedule, moment)),
    pauseInfo: (programme?: string, episode?: string) =>
      step(() => channel.wait(programme, episode)),
    showInfo: () => step(channel.begin),
  };
}

/**
 * What the live TV shows, kept up to date. `onStopped` is called when another part of the app has
 * stopped all players, and so the live TV's too.
 */
export function useChannel(onStopped: () => void) {
  const { schedule, askAgain } = useSchedule({ keepsLast: true });
  const [{ picture, watch, run, take, pauseInfo, showInfo }] = useState(() => runChannel(askAgain));
  useEffect(run, [run]);
  useEffect(() => void (schedule && take(schedule)), [schedule, take]);

  // The channel itself stops all players when it switches to another programme. `item` is null
  // then, and `onStopped` mustn't be called.
  const hear = useEffectEvent(
    (player: number) => player === NOBODY && picture().item && onStopped(),
  );
  useEffect(() => newVideoStarting.add((player) => hear(player)), []);

  return { ...useSyncExternalStore(watch, picture), pauseInfo, showInfo };
}
