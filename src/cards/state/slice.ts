import { PERSIST } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface CardsState {
  userCardsLoaded: boolean;
  cardInfoLoaded: boolean;
  albums: unknown[] | null;
  albumsVersion: number;
  themes: unknown[] | null;
  themesVersion: number;
  collected: Record<string, unknown>;
  cardInfo: Record<string, unknown>;
  cardTimer: Record<string, unknown>;
  streak: Record<string, unknown>;
  trades: unknown[] | null;
  sharedCard: Record<string, unknown>;
  hasAnimated: Record<string, unknown>;
  transferring: boolean;
}

const initial: CardsState = {
  userCardsLoaded: false,
  cardInfoLoaded: false,
  albums: null,
  albumsVersion: 0,
  themes: null,
  themesVersion: 0,
  collected: {},
  cardInfo: {},
  cardTimer: {},
  streak: {},
  trades: null,
  sharedCard: {},
  hasAnimated: {},
  transferring: false,
};

export const rezeduzi3Reducer = reducerOf(initial).on(PERSIST, (state) => ({
  ...state,
  userCardsLoaded: false,
  cardInfoLoaded: false,
}));

declare module '@/core/store/RootState' {
  interface RootState {
    rezeduzi3: CardsState;
  }
}
