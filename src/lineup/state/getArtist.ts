/*
 * Finds an entry's artist and adds what the broadcast state says about the entry at the moment of
 * the call. If no contestant matches, the result is an empty object, so callers must expect each
 * field to be missing.
 */
import type { AppState } from '@/core/contest/appSlice';
import { timestamp } from '@/core/dates';
import type { Nothing, Contestant, Season } from './seasonRecords';

export interface ArtistDetails extends Contestant {
  onStage: boolean;
  /** Whether the voting for the entry is closed. */
  isOut: boolean;
  /** Whether there is a video that may still be shown. */
  hasVideo: boolean;
}

export function getArtist(
  lineup: Season,
  { state: { current }, tsDiff }: Pick<AppState, 'state' | 'tsDiff'>,
  entryId: number,
): ArtistDetails | Nothing<ArtistDetails> {
  const entry = lineup.entries.find((one) => one.entry_id === entryId);
  const artist = lineup.contestants.find((one) => one.contestant_id === entry?.contestant_id);
  if (!artist) return {};
  const { video_id, video_end_date } = artist;
  // With a `tsDiff` of 5000, the video's end is compared with a time five seconds before the
  // device's clock.
  const serverTime = Date.now() - (tsDiff || 0);
  return {
    ...artist,
    onStage: current.onStage === entryId,
    isOut: current.votingClosed?.includes(entryId) ?? false,
    hasVideo: !!video_id && !!video_end_date && timestamp(video_end_date) > serverTime,
  };
}
