import { reducerOf } from '@/core/reducerOf';

/** Ranks and profile themes, as their files give them. */
export interface PulseState {
  ranks: { version: number; rewards?: { r: number; trophy?: number | string }[] };
  themes: { version: number; bundle?: { zip: string }; themes?: unknown[] };
  juryThemes: unknown[];
}

const initial: PulseState = { ranks: { version: -1 }, themes: { version: -1 }, juryThemes: [] };

export const pulseReducer = reducerOf(initial);
