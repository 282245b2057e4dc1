import { reducerOf } from '@/core/reducerOf';

/** Names of an artist's pictures, each with the version that its file has. */
export interface ImageNames {
  square?: string;
  rect?: string;
  live?: string;
  card?: string;
}

/** The unknown singer, who stands in for every artist without pictures. */
const placeholder: ImageNames = {
  square: 'assets/img/artists/9999_square.jpg',
  rect: 'assets/img/artists/9999_rect.jpg',
  live: 'assets/img/artists/9999_rect.jpg',
  card: 'assets/img/artists/9999_square.jpg',
};

export interface LineupState {
  seasonInfo: Record<string, unknown>;
  competitions: unknown[];
  contestants: unknown[];
  entries: unknown[];
  profiles: unknown[];
  /** Version of the stored line-up file, by season. */
  version: Record<string, number | string>;
  year: number;
  images: Record<string, ImageNames>;
}

const initial: LineupState = {
  seasonInfo: {},
  competitions: [],
  contestants: [],
  entries: [],
  profiles: [],
  version: {},
  year: 2023,
  images: { 9999: placeholder },
};

export const lineupReducer = reducerOf(initial);
