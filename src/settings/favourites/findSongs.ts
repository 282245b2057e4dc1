import pastSongs from '@/assets/pastSongs.json';
import { byCodeUnits } from '@/core/values/compare';

export type PastSong = (typeof pastSongs)[number];

/** A year as heading, or a song. */
export type SongRow = string | PastSong;

export const SHORTEST_SEARCH = 2;

/** A song as the profile stores it. */
export const songValue = ({ song, artist }: PastSong) => `${song} - ${artist}`;

/** The songs whose title, artist or year contains a text, under their years, the newest first. */
export function findSongs(text: string): SongRow[] {
  if (text.length < SHORTEST_SEARCH) return [];
  const wanted = text.toLowerCase();
  return pastSongs
    .filter(({ year, artist, song }) =>
      [year, artist, song].some((part) => part.toLowerCase().includes(wanted)),
    )
    .sort(
      (one, other) =>
        byCodeUnits(other.year, one.year) ||
        byCodeUnits(one.artist, other.artist) ||
        byCodeUnits(one.song, other.song),
    )
    .flatMap((song, at, found) => (song.year === found[at - 1]?.year ? [song] : [song.year, song]));
}
