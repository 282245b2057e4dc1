import { initialWindowMetrics, type Metrics } from 'react-native-safe-area-context';

import { createListeners } from '../createListeners';
import { facts } from '../system/facts';
import { column } from './column';
import type { Size } from './column.types';
import type { Insets, AppArea } from './appArea.types';
import { turned } from './turned';

/** `AppArea`, and three functions that only `ScreenRoot` calls. */
interface PhoneAppArea extends AppArea {
  /** false when a push message has started the app, and it has no screen yet. */
  isKnown(): boolean;
  isSideways(): boolean;
  follow(metrics: Metrics): void;
}

const NOTHING: Insets = { top: 0, right: 0, bottom: 0, left: 0 };

const isSideways = ({ width, height }: Size) => width > height;

const listeners = createListeners<void>();
let told: Metrics | null = initialWindowMetrics;
let otherwise = turned(told?.insets ?? NOTHING);

/** Whether the window has turned, and the new insets haven't come yet. */
const isTurning = () => !!told && isSideways(told.frame) !== isSideways(column.size());

export const appArea: PhoneAppArea = {
  upright() {
    const { width, height } = told && !isTurning() ? told.frame : column.size();
    const insets = appArea.insets();
    const isUpright = facts.isTablet || width <= height;
    return isUpright
      ? { width, height, insets }
      : { width: height, height: width, insets: turned(insets) };
  },
  insets: () => (isTurning() ? otherwise : (told?.insets ?? NOTHING)),
  subscribe(listener) {
    const ends = [listeners.add(listener), column.subscribe(listener)];
    return () => ends.forEach((end) => end());
  },

  isKnown: () => !!told,
  isSideways: () => isSideways(told?.frame ?? column.size()),
  follow(metrics) {
    told = metrics;
    otherwise = turned(metrics.insets);
    listeners.tell();
  },
};
