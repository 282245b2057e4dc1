import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';

/** An artist or a host, whose posts viewers can follow. */
export interface ArtistFriend {
  type: 'Artist' | 'Profile';
  id: number;
  name: string;
  /** The path of their page. An artist without an entry has none. */
  path?: string;
}

/** The season's artists, then its hosts. */
export const getArtistFriends = createSelector(
  [
    ({ lineup }: RootState) => lineup.contestants,
    ({ lineup }: RootState) => lineup.entries,
    ({ lineup }: RootState) => lineup.profiles,
  ],
  (contestants, entries, profiles): ArtistFriend[] => {
    // If an artist has several entries, the last one counts.
    const paths = new Map(
      entries.map((entry) => [
        entry.contestant_id,
        `/artistinfo/${entry.entry_id}/${entry.competition_id}`,
      ]),
    );
    return [
      ...contestants.map(({ contestant_id: id, artist_name: name }): ArtistFriend => ({
        type: 'Artist',
        id,
        name,
        path: paths.get(id),
      })),
      ...profiles.map(({ profile_id: id, name }): ArtistFriend => ({
        type: 'Profile',
        id,
        name,
        path: `/profile/${id}`,
      })),
    ];
  },
);
