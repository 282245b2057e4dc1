/*
 * Keeps the season's line-up in the store. A loaded file goes through `readSeason`; the reducer
 * adds the hosts, their pictures and the version, and replaces the earlier records in one step. A
 * change of season brings back the initial state.
 */
import { seasonChanged } from '@/core/contest/seasonSlice';
import * as v from '@/core/shapes';
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import type { CompactLineup, CompactProfile } from './compactFiles';
import { readSeason } from './readSeason';
import type { HostProfile, Images, Season } from './seasonRecords';

/** The unknown artist's pictures. Unused today, because `ArtistImage` has its own. */
const placeholder = {
  square: 'assets/img/artists/9999_square.jpg',
  rect: 'assets/img/artists/9999_rect.jpg',
  live: 'assets/img/artists/9999_rect.jpg',
  card: 'assets/img/artists/9999_square.jpg',
};

export interface LineupState extends Season {
  profiles: HostProfile[];
  /** The version of the stored line-up. The key is the id of its season. */
  version: Record<string, number | string>;
  year: number;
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

const readProfile = (compact: CompactProfile): HostProfile => ({
  profile_id: compact.id,
  name: compact.n,
  title: compact.t,
  info_text: compact.i,
  video_url: compact.vl,
  video_id: compact.vi,
  video_end_date: compact.ve,
});

/**
 * Hosts share one record of pictures with the artists, and have no `live` or `card`.
 */
const profileImages = (profiles: CompactProfile[]): Images =>
  Object.fromEntries(
    profiles.map(({ id, is, ir }) => [
      id,
      { square: `${id}_square-${is}`, rect: `${id}_rect-${ir}` },
    ]),
  );

export const getLineupSuccess = action<CompactLineup>('getLineupSuccess');

/**
 * Asks little more of each record than its id. `version` may be anything, because older states
 * hold a single number there.
 */
const stored = v.object({
  competitions: v.array(v.object({ competition_id: v.numberOrText })),
  contestants: v.array(v.object({ contestant_id: v.numberOrText })),
  entries: v.array(v.object({ entry_id: v.numberOrText })),
  profiles: v.array(v.object({})),
  version: v.unknown(),
});

export const lineupReducer = reducerOf(initial, stored)
  .on(seasonChanged, () => initial)
  .on(getLineupSuccess, (state, file) => {
    const { images, ...season } = readSeason(file);
    const profiles = file.profiles ?? [];
    // The order of the spreads decides: for an id that both have, the host's pictures replace the
    // artist's whole record. `version` is built anew, so it names one season only: after season 6
    // with version 3 it is `{ 6: 3 }`. A year of 0 counts as missing.
    return {
      ...state,
      ...season,
      profiles: profiles.map(readProfile),
      images: { 9999: placeholder, ...images, ...profileImages(profiles) },
      version: { [file.seasonId]: file.version },
      year: file.year || 2023,
    };
  });

declare module '@/core/store/RootState' {
  interface RootState {
    lineup: LineupState;
  }
}
