/*
 * Builds the page from the entry id, the competition id and the tab in the route. It looks up the
 * artist and the competition in the store's lineup, then puts a header with the names and the
 * follow button above a set of tabs. Which tabs there are depends on whether the viewer is a minor
 * and whether the competition has app voting. On the way back, it changes the earlier history
 * entry before it steps to it, so that the vote screen can open at this artist.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useParams } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { rel } from '@/core/deviceMetrics';
import { historyEntry } from '@/core/navigation/globalHistory';
import { useGoBack } from '@/core/navigation/useGoBack';
import { integer } from '@/core/values/numbers';
import { globalStore } from '@/core/store/globalStore';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { stopAllVideos } from '@/core/life/appEvents';
import { juryColors } from '@/ui/colorStyles';
import type { TopTab } from '@/ui/pages/TopTabs';
import { Image } from '@/ui/pictures/Image';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { ArtistFriendsView } from '@/voting/parts/ArtistFriendsView';
import { voteOrder } from '@/voting/state/orderedEntries';
import { ArtistHeader } from './ArtistHeader';
import { ArtistHeadline, ArtistLine } from './ArtistNames';
import { ArtistInfoView } from './ArtistInfoView';
import { ArtistTabs } from './ArtistTabs';
import { countryFlags } from '../parts/countryFlags';
import { FollowControl } from './FollowControl';
import { getArtist } from '../state/getArtist';
import { getCompetition } from '../state/getCompetition';
import { NoActivity } from './NoActivity';
import { PrivateMessagelist } from './PrivateMessagelist';

/** The page of an artist of the running season. */
export function ArtistInfoNew() {
  const { entryId = '', cid = '', tab } = useParams();
  const stepBack = useGoBack();
  const t = useTexts('artist_presentation.menu');
  const tCountry = useTexts('countries.names');
  const user = useAppSelector(currentUser);
  const lineup = useAppSelector((state) => state.lineup);
  const state = useAppSelector(({ app }) => app.state);
  const tsDiff = useAppSelector(({ app }) => app.tsDiff);
  // The lookup runs again when one of the listed values changes. Other renders, such as one after
  // a change to the user, reuse the same object.
  const artist = useMemo(
    () => getArtist(lineup, { state, tsDiff }, integer(entryId)),
    [lineup, state, tsDiff, entryId],
  );
  const competition = useMemo(
    () => getCompetition(lineup, state, integer(cid)),
    [lineup, state, cid],
  );

  const isChild = isMinor(user);
  // This value decides the header's layout. With a country, the country is the headline and the
  // artist's name a line below it. Without one, the artist's name is the headline and can carry
  // the check mark.
  const country = lineup.seasonInfo?.settings?.includeCountry ? artist.country : undefined;
  // A country without an entry in `countryFlags` gets no flag, but its name still shows.
  const flag = country && countryFlags[country]?.pic;
  // The user's record lists those who are not followed, so no user, no list or no match all count
  // as following. With the list [7], artist 7 gives false and artist 8 gives true. An artist
  // without an id gives true as well, so the check mark and the button test the id themselves.
  const follows =
    artist.contestant_id === undefined || !user?.feedUnfollowing?.includes(artist.contestant_id);
  const hasVotes = !!competition.competitionId && competition.appVoting === 1;

  function goBack() {
    // When the viewer goes back to the vote screen, it opens at this artist.
    const before = historyEntry(1);
    // Entries whose path lacks `/vote` stay as they are, and so does the history if there is no
    // earlier entry.
    if (before?.pathname.includes('/vote')) {
      // If the viewer came from `/vote/5` and this page shows entry 8, the path becomes `/vote/8`.
      // `openSong` becomes 8 too, provided that the vote order includes 8.
      before.pathname = `/vote/${entryId}`;
      const openSong = integer(entryId);
      // For the vote screen, `openSong` counts more than the path, so change both. But the vote
      // screen may not list this artist's song. Then leave `openSong` alone, so that the song that
      // was open there opens again.
      if (voteOrder(globalStore.getState()).includes(openSong))
        before.state = { ...before.state, openSong };
    }
    stopAllVideos();
    // Has to come last, because the entry it returns to must already have its new path and state.
    stepBack();
  }

  // A tab whose condition fails leaves `false` in the list, which is filtered out before
  // `ArtistTabs` gets it. A minor is left with the first tab alone.
  const tabs: (TopTab | false)[] = [
    {
      name: 'Information',
      label: t('item_1', 'Artist info'),
      content: <ArtistInfoView artist={artist} competition={competition} />,
    },
    !isChild &&
      hasVotes && {
        name: 'Vänner',
        label: t('item_2', 'Röster'),
        content: <ArtistFriendsView />,
      },
    !isChild && {
      name: 'Feed',
      label: t('item_3', 'Aktivitet'),
      content:
        artist.contestant_id === undefined ? (
          <NoActivity />
        ) : (
          <PrivateMessagelist senderId={artist.contestant_id} place="artist" />
        ),
    },
  ];

  // The key of `ArtistTabs` joins the route's three values, as in `8/2/Feed`. When one of them
  // changes, React mounts new tabs that start at `initial`, instead of keeping the tab that was
  // open for the artist before.
  return (
    <ErrorBoundary>
      <View style={styles.page}>
        <ArtistHeader
          contestantId={artist.contestant_id}
          background={state.current.live ? 'live' : 'rect'}
          onBack={goBack}
          flag={flag && <Image source={flag} style={styles.flag} />}
        >
          {country ? (
            <>
              <ArtistHeadline face="Black">{tCountry(country, '')}</ArtistHeadline>
              <ArtistLine>{artist.artist_name}</ArtistLine>
            </>
          ) : (
            <ArtistHeadline face="Black">
              {artist.artist_name}
              {follows && artist.contestant_id && (
                <>
                  {' '}
                  <RenderIcon name="checked" size={15} color="white" />
                </>
              )}
            </ArtistHeadline>
          )}
          <ArtistLine>{artist.song_title}</ArtistLine>
          {!isChild && artist.contestant_id !== undefined && (
            <FollowControl artist={artist} follows={follows} />
          )}
        </ArtistHeader>
        <ArtistTabs
          key={`${entryId}/${cid}/${tab}`}
          tabs={tabs.filter((one) => one !== false)}
          initial={tab}
          color={juryColors(user?.jury).main}
        />
      </View>
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  flag: { position: 'absolute', right: 0, bottom: 0, width: rel(44), height: rel(44) },
});
