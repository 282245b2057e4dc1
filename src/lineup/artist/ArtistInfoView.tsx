/*
 * Shows the composers, the ways to vote, the video, the text about the artist and the lyrics, in
 * that order. The artist and the competition come from the parent, and the entry that has the
 * artist's id ties them together. Without such an entry, the view draws nothing and navigates to
 * `/`. It also reports the visit and the playing of the video to the tracking.
 */
import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';

import { fixValue, getContentType, TrackAction, TrackView } from '@/backend/accounts/tracking';
import { isSequential } from '@/core/values/collections';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { stopAllVideos } from '@/core/life/appEvents';
import { callNumbers } from '../state/callNumbers';
import { currentRound } from '../state/currentRound';
import type { ArtistDetails } from '../state/getArtist';
import type { CompetitionDetails } from '../state/getCompetition';
import { InfoPage, InfoText, InfoVideo } from './InfoPage';
import type { Nothing } from '../state/seasonRecords';
import { VoteInfo } from './VoteInfo';

interface Props {
  artist: ArtistDetails | Nothing<ArtistDetails>;
  competition: CompetitionDetails | Nothing<CompetitionDetails>;
}

/** Tells about a song and its artist. */
export function ArtistInfoView({ artist, competition }: Props) {
  const navigate = useNavigate();
  const t = useTexts('artist_presentation.artist_info');
  const isVoting = useAppSelector(({ app }) => app.state.current.voting);
  const { round } = useAppSelector(currentRound);
  const [isVideoTracked, setVideoTracked] = useState(false);

  const { contestant_id, artist_name } = artist;
  // The empty default lets a competition without entries end in the redirect below, not in an
  // error.
  const { competitionId, positions, entries = [], live } = competition;
  // Without the test for undefined, an artist who has no id could match an entry that has none
  // either.
  const entry =
    contestant_id === undefined
      ? undefined
      : entries.find((one) => one.contestant_id === contestant_id);
  const isMissing = !entry;
  const slug = fixValue(artist_name);

  // `replace` takes this page out of the history. Otherwise going back would lead here and
  // redirect again.
  useEffect(() => {
    if (isMissing) navigate('/', { replace: true });
  }, [isMissing, navigate]);
  // The returned function is the effect's cleanup, so videos stop when the view unmounts.
  useEffect(() => {
    const part = isSequential(positions) ? 'finalen-' : '';
    TrackView(`artist-info-${part}${slug}`, getContentType('artist-info'));
    return stopAllVideos;
    // eslint-disable-next-line react-hooks/exhaustive-deps -- report the page once for each visit
  }, []);

  function trackVideo() {
    // A call without a competition id leaves the flag unset, so a later call can still be
    // reported.
    if (isVideoTracked || !competitionId) return;
    setVideoTracked(true);
    TrackAction(`klick:${competitionId}:spela-video:${slug}`);
  }

  // Stands below the hooks, because React needs them to run in the same order on each render.
  if (!entry) return null;
  const canVote = isVoting && !artist.isOut && live && competitionId !== 0;
  return (
    <InfoPage>
      <InfoText headline={t('composer', 'Text & musik')} text={artist.composers_text} />
      {canVote && (
        <VoteInfo entryId={entry.entry_id} numbers={callNumbers(competition, entry, round)} />
      )}
      {artist.hasVideo && <InfoVideo videoId={artist.video_id} onPlaying={trackVideo} />}
      <InfoText headline={t('about_artist', 'Om artisten')} text={artist.info_text} />
      <InfoText headline={t('lyrics', 'Låttext')} text={artist.lyrics_text} />
    </InfoPage>
  );
}
