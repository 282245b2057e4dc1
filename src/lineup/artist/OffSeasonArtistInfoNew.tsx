/*
 * Shows an artist of a past season from the entry and the season in the location's state; from the
 * user in the store it takes the jury, which sets the tabs' color. It shares its header and tabs
 * with the page for the running season, but has a single tab and no follow button. Without an
 * artist, it redirects.
 */
import { StyleSheet, View } from 'react-native';
import { Navigate, useLocation } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { useTexts } from '@/core/texts/texts';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useAppSelector } from '@/core/store/useAppSelector';
import { juryColors } from '@/ui/colorStyles';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { ArtistHeader } from './ArtistHeader';
import { ArtistHeadline, ArtistLine } from './ArtistNames';
import { ArtistTabs } from './ArtistTabs';
import type { OffSeasonLineup } from '../state/makeReadable';
import { OffSeasonArtistInfoView } from './OffSeasonArtistInfoView';
import type { Entry } from '../state/seasonRecords';

interface Given {
  item?: Entry;
  seasonLineup?: OffSeasonLineup;
}

/**
 * The page of an artist of a past season. `openArtist` passes the season, because the store has no
 * past ones.
 */
export function OffSeasonArtistInfoNew() {
  // The location's state is null if the navigation passed none. The empty object then leaves both
  // fields undefined, so that the check below can redirect. The type is not checked at run time.
  const { item, seasonLineup }: Given = useLocation().state ?? {};
  const goBack = useGoBack();
  const t = useTexts('artist_presentation.menu');
  const jury = useAppSelector((state) => currentUser(state)?.jury);
  const artist = item?.contestant;
  // `replace` keeps this page out of the history, so going back doesn't end in the same redirect.
  if (!artist) return <Navigate to="/gamestate" replace />;

  const content = <OffSeasonArtistInfoView artist={artist} />;
  return (
    <ErrorBoundary>
      <View style={styles.page}>
        <ArtistHeader
          contestantId={artist.contestant_id}
          background="rect"
          pastSeason={seasonLineup}
          onBack={goBack}
        >
          <ArtistHeadline face="Bold">{artist.artist_name}</ArtistHeadline>
          <ArtistLine>{artist.song_title}</ArtistLine>
        </ArtistHeader>
        <ArtistTabs
          tabs={[{ name: 'Information', label: t('item_1', 'Artist info'), content }]}
          color={juryColors(jury).main}
        />
      </View>
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'white' } });
