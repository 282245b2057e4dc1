/*
 * Shows a host of the show, found in the lineup by the id in the route, with the same header,
 * follow button and post list as an artist's page. The host's profile id takes the place of the
 * contestant id in all of these. The two tabs hold the host's text and posts. For an unknown id, a
 * card and a close button take the place of the page.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useParams } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { headRoom, rel } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { integer } from '@/core/values/numbers';
import { PAGE_COLOR } from '@/ui/colorStyles';
import type { ListHandle } from '@/ui/list/List';
import { KeptTabs } from '@/ui/pages/KeptTabs';
import { Picture } from '@/ui/pictures/Picture';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { Theme } from '@/ui/theme/Theme';
import { useJuryColors } from '@/ui/theme/useJury';
import { ArtistHeader } from '../artist/ArtistHeader';
import { ArtistHeadline, ArtistLine } from '../artist/ArtistNames';
import { FollowControl } from '../artist/FollowControl';
import { InfoPage, InfoText } from '../artist/InfoPage';
import { NoActivity } from '../artist/NoActivity';
import { PrivateMessagelist } from '../artist/PrivateMessagelist';

const badge = require('@/assets/img/feed/verified_outlined.png');

/** The page of a host of the show. */
export function ProfileView() {
  const { profileId, tab } = useParams();
  const t = useTexts('artist_presentation.menu');
  const goBack = useGoBack();
  const id = integer(profileId);
  const host = useAppSelector(({ lineup }) =>
    lineup.profiles.find(({ profile_id }) => profile_id === id),
  );
  // Following is the default here too: without a user or a list, the result is true. The selector
  // returns a boolean, so other changes to the user don't render the page again on its account.
  const follows = useAppSelector((state) => !currentUser(state)?.feedUnfollowing?.includes(id));
  const { main } = useJuryColors();
  // Connects the feed's tab with the list inside it. It is null while no list is mounted, for
  // instance when the host has no posts.
  const list = useRef<ListHandle>(null);

  // Comes after the hooks, which have to run on each render, whether or not the host is found. It
  // still offers a way back, since the header with its button isn't drawn.
  if (!host) {
    return (
      <View style={styles.nobody}>
        <NoActivity />
        <Theme.CloseButton onClickClose={goBack} />
      </View>
    );
  }

  const tabs = [
    {
      name: 'Information',
      label: 'Information',
      content: (
        <InfoPage>
          <InfoText text={host.info_text} />
        </InfoPage>
      ),
    },
    {
      name: 'Feed',
      label: t('item_3', 'Aktivitet'),
      content: <PrivateMessagelist ref={list} senderId={id} place="host" limit={200} />,
      // The optional call makes this do nothing while there is no list to scroll.
      onPressAgain: () => list.current?.scrollToStart(),
    },
  ];
  // The key of `KeptTabs` joins the id and the tab, as in `3/Feed`, so a route to another host or
  // tab mounts new tabs that start at `initial`.
  return (
    <ErrorBoundary>
      <View style={styles.page}>
        <ArtistHeader
          contestantId={id}
          background="rect"
          darkness={0.3}
          onBack={goBack}
          flag={<Picture source={badge} style={styles.badge} />}
        >
          <ArtistHeadline face="Black">
            {host.name}
            {follows && (
              <>
                {' '}
                <RenderIcon name="checked" size={15} color="white" />
              </>
            )}
          </ArtistHeadline>
          <ArtistLine>{host.title}</ArtistLine>
          <FollowControl artist={{ contestant_id: id, artist_name: host.name }} follows={follows} />
        </ArtistHeader>
        <KeptTabs key={`${id}/${tab}`} tabs={tabs} initial={tab} color={main} />
      </View>
    </ErrorBoundary>
  );
}

/**
 * `nobody` leaves 70 above the card, plus the head room: with a head room of 40, the card's area
 * starts at 110.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  nobody: { flex: 1, paddingTop: 70 + headRoom, backgroundColor: PAGE_COLOR },
  badge: { position: 'absolute', top: 0, right: 0, width: rel(30), height: rel(30) },
});
