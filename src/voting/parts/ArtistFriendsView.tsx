/*
 * Shows the viewer's own hearts for the song in the route, and below them the hearts of friends.
 * The id is first looked up in the lineup, then used for both kinds of votes. Without votes from
 * friends an info text takes the place of the list, otherwise the viewer's part becomes the header
 * of FriendColumns.
 */
import { StyleSheet, View } from 'react-native';
import { useParams } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { headRoom, isPhone, rel } from '@/core/deviceMetrics';
import { integer } from '@/core/values/numbers';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { baseColors } from '@/ui/colorStyles';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import { HandleFriendsInfo } from '@/ui/status/HandleFriendsInfo';
import { B } from '@/ui/text/textStyles';
import { CurrentVotesView } from './CurrentVotesView';
import { FriendColumns } from './FriendColumns';
import { useFriendsVotes } from './useFriendsVotes';
import { roundsOnAir } from '../state/voteMode';

/**
 * Goes from the entry to its competition and returns that name. The result is undefined if either
 * is absent from the lineup.
 */
function useCompetitionName(entryId: number): string | undefined {
  return useAppSelector(({ lineup }) => {
    const entry = lineup.entries.find((one) => one.entry_id === entryId);
    const isIts = (id: number) => id === entry?.competition_id;
    return lineup.competitions.find((one) => isIts(one.competition_id))?.name;
  });
}

/**
 * With a competition called Final, 'Mina röster' becomes 'Mina röster - Final'.
 */
const Headline = ({ text, competition }: { text: string; competition?: string }) => (
  <B role="heading" numberOfLines={1} style={styles.headline}>
    {competition ? `${text} - ${competition}` : text}
  </B>
);

/**
 * The hearts that the viewer and their friends gave a song. This is a page of its own, or a tab of
 * the artist's page.
 */
export function ArtistFriendsView({ isPage = false }) {
  const t = useTexts('artist_presentation.votes');
  const given = integer(useParams().entryId);
  const competition = useCompetitionName(given);
  // An id that the lineup can't place becomes 0, so a route with an unknown 999 asks for the votes
  // of entry 0. The test is for undefined, so a competition with an empty name still counts as
  // found.
  const entryId = competition === undefined ? 0 : given;
  const user = useAppSelector(currentUser);
  const rounds = useAppSelector(roundsOnAir);
  const { friendsVotes, haveFriends, isAsking } = useFriendsVotes(entryId);

  // Both results below use this part. Only a page of its own needs headRoom above it.
  const own = (
    <View style={[styles.own, isPage && styles.head]}>
      <Headline text={t('my_votes', 'Mina röster')} competition={competition} />
      <View style={styles.row}>
        {user && <ProfileAvatarImage user={user} jury={user.jury} style={styles.avatar} />}
        <CurrentVotesView entryId={entryId} rounds={rounds} useGray isBig />
      </View>
    </View>
  );
  // An empty list may just mean that the answer hasn't come yet, so the info waits until isAsking
  // is false.
  if (!friendsVotes.length) {
    return (
      <View style={styles.page}>
        <View style={styles.column}>{own}</View>
        <View style={styles.rest}>
          {!isAsking && <HandleFriendsInfo haveFriends={haveFriends} />}
        </View>
      </View>
    );
  }
  return (
    <View style={styles.page}>
      <FriendColumns
        entryId={entryId}
        friends={friendsVotes}
        isFilling={isAsking}
        rounds={rounds}
        header={
          <View style={styles.column}>
            {own}
            {isPhone && (
              <Headline text={t('friends_votes', 'Vänners röster')} competition={competition} />
            )}
          </View>
        }
        padding={ROOM}
        rowStyle={styles.column}
      />
    </View>
  );
}

/**
 * ROOM and the styles are made once, outside the component, so the list gets the same objects on
 * each render. FriendColumns relies on this for rowStyle.
 */
const ROOM = { bottom: 200 };

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: baseColors.white },
  rest: { flex: 1 },
  column: {
    width: isPhone ? '100%' : '90%',
    alignSelf: 'center',
    paddingHorizontal: isPhone ? rel(20) : 0,
  },
  own: { paddingVertical: rel(20) },
  head: { marginTop: headRoom },
  headline: { fontSize: rel(18), color: baseColors.black },
  row: { flexDirection: 'row', alignItems: 'center', gap: rel(16), marginTop: rel(14) },
  avatar: { width: rel(64), height: rel(64) },
});
