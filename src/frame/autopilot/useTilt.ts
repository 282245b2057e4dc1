import { useEffect, useRef, useState } from 'react';
import { useLocation } from 'react-router';

import { ios } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { closeChatOverlay } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { foreground } from '@/device/system/foreground';
import { orientation } from '@/device/screen/orientation';
import type { Orientation } from '@/device/screen/orientation.types';
import { lockScreen, openLiveTv } from '@/livetv/state/openLiveTv';
import { stopAllVideos } from '@/core/life/appEvents';
import { mayOpenByTilt } from './mayOpenByTilt';

const PAUSE = 1000;

const { dispatch, getState } = globalStore;

function followTilt() {
  let isTurned = false;
  let pausedUntil = 0;

  const isOpen = () => !!getState().life.chatoverlay;

  function turnUpright() {
    isTurned = false;
    lockScreen('portrait');
    if (isOpen()) dispatch(closeChatOverlay());
  }

  return {
    /**
     * Whether the live TV is open on a phone that was turned to landscape. Turning it back then
     * closes the live TV, even on a screen where a turn doesn't open it.
     */
    mayClose: () => isTurned && isOpen(),
    /**
     * Call it when the live TV opens or closes. For a moment, turning the phone to landscape then
     * does nothing, because the viewer may still be moving it.
     */
    pause() {
      // Once the live TV is closed, forget how the phone is held. The sensor may be off by then,
      // and miss the next turn.
      isTurned &&= isOpen();
      if (Date.now() >= pausedUntil) pausedUntil = Date.now() + PAUSE;
    },
    turn(to: Orientation) {
      const path = getHistory().location?.pathname ?? '';
      if (to === 'unknown') return;
      if (Date.now() < pausedUntil || !mayOpenByTilt(getState(), path, ios)) {
        if (to === 'portrait' && isTurned && isOpen()) turnUpright();
        return;
      }
      if (foreground.state() !== 'active') return;
      if (to === 'portrait') return turnUpright();
      isTurned = true;
      if (isOpen()) lockScreen('landscape');
      else dispatch(openLiveTv());
    },
    /** Closes the live TV, however the phone is held. */
    leave() {
      if (!isOpen()) return;
      stopAllVideos();
      turnUpright();
    },
  };
}

/**
 * Opens the live TV when the phone is turned to landscape, and closes it when the phone is turned
 * back. Returns a function that closes it at any time.
 */
export function useTilt(): () => void {
  const path = useLocation().pathname;
  const isOpen = useAppSelector(({ life }) => !!life.chatoverlay);
  const mayOpen = useAppSelector((state) => mayOpenByTilt(state, path, ios));
  const [{ mayClose, pause, turn, leave }] = useState(followTilt);
  // The sensor takes much of the battery, so listen only while a turn could change something.
  const isWanted = mayOpen || (isOpen && mayClose());
  const wasOpen = useRef(isOpen);
  useEffect(() => {
    if (wasOpen.current !== isOpen) pause();
    wasOpen.current = isOpen;
  }, [isOpen, pause]);
  useEffect(() => (isWanted ? orientation.subscribe(turn) : undefined), [isWanted, turn]);
  useEffect(() => foreground.subscribe((state) => void (state !== 'active' && leave())), [leave]);
  return leave;
}
