/*
 * Shows a group's votes in a pager. The outer component works out the pages from the lineup and
 * the results, and asks for the members' votes when there is first something to show, after a
 * reconnection and when a further competition gets results. The votes come back through the store,
 * where each page selects its own entries by competition and voters. Nothing is drawn until one of
 * the pages has a result.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { askOutsideRush } from '@/core/contest/askOutsideRush';
import { isPhone, rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import type { Competition } from '@/lineup/state/seasonRecords';
import { baseColors } from '@/ui/colorStyles';
import { Pager } from '@/ui/pages/Pager';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B, H2 } from '@/ui/text/textStyles';
import { getGroupVotes } from '@/voting/state/getFriendsVote';
import { makeGetGroupVotes } from '@/voting/state/selectors';
import { isJoined, type Membership } from '../state/membership';
import { useIds } from './useIds';
import { votingRows } from './votingRows';
import { VotingStatsEntry } from './VotingStatsEntry';

interface ListProps {
  competition: Competition;
  groupName?: string;
  voterIds: string[];
  isCurrent: boolean;
}

/**
 * `memo` helps only while the props keep their identity. The competitions are the store's own
 * objects, since `slice` and `filter` don't copy them, and `voterIds` must stay the same array
 * between renders too.
 */
const VotingList = memo(function VotingList(props: ListProps) {
  const { competition, groupName, voterIds, isCurrent } = props;
  const cid = competition.competition_id;
  const t = useTexts('group.start');
  // Each list makes its own selector at mount, so pages with different competitions don't share
  // one.
  const [entriesOf] = useState(makeGetGroupVotes);
  const entries = useAppSelector((state) => entriesOf(state, cid, voterIds));
  const allResults = useAppSelector(({ results }) => results.results);
  // `filter` builds a new array each time. Inside the selector, that would look like a change
  // after every dispatch and draw the list again.
  const results = allResults.filter(({ competition_id }) => competition_id === cid);
  const [opened, open] = useState<number>();

  // A single result isn't enough for the rows: with entries but only one result, the page still
  // shows the notice.
  return (
    <View testID={`votes-${cid}`} style={styles.page}>
      <Text style={styles.text}>
        <B style={styles.text}>{groupName}</B>
        {` - ${competition.name}`}
      </Text>
      {entries.length > 0 && results.length >= 2 ? (
        votingRows(entries, competition, results).map((row) => {
          // The id is both the React key and the value kept in `opened`, so one row is open at a
          // time. Rows of a page that isn't current get no `onPress`.
          const id = row.entry.entry_id;
          return (
            <VotingStatsEntry
              key={id}
              row={row}
              isOpen={id === opened}
              onPress={isCurrent ? () => open(id === opened ? undefined : id) : undefined}
            />
          );
        })
      ) : (
        <>
          <RenderIcon name="list" size={rel(80)} color={baseColors.lightgray} style={styles.sign} />
          <Text style={styles.text}>
            {t(
              'votes_upcoming',
              'Här kommer ni kunna se vilka bidrag som fick flest röster i er grupp.',
            )}
          </Text>
        </>
      )}
    </View>
  );
});

/**
 * A page for each competition so far, with its songs sorted by the hearts of the group's members.
 */
export function VotingStats({ group: { groupId, members, group } }: { group: Membership }) {
  const t = useTexts('group.start');
  const dispatch = useDispatch();
  const reconnections = useReconnections('friends');
  const cid = useAppSelector(({ app }) => app.state.current.competitionNr);
  const competitions = useAppSelector(({ lineup }) => lineup.competitions);
  const results = useAppSelector((state) => state.results.results);
  // Votes are asked for with the ids of all members, but the lists count only those who have
  // joined.
  const userIds = useIds(members);
  const voterIds = useIds(members?.filter(isJoined));

  // Keeps the competitions up to and including the current one: with the ids 1, 2, 3 and `cid` 2,
  // the slice is 1 and 2. If `cid` isn't found, -1 + 1 gives an empty slice and nothing shows.
  const pages = competitions
    .slice(0, competitions.findIndex(({ competition_id }) => competition_id === cid) + 1)
    .filter(({ appVoting }) => appVoting !== 0);
  const hasResults = (page: Competition) =>
    results.some(({ competition_id }) => competition_id === page.competition_id);
  const isShown = pages.some(hasResults);

  const scored = pages.filter(hasResults).length;
  const askedAt = useRef('');
  useEffect(() => {
    // With `reconnections` at 0, this goes from "0 1" to "0 2" when a second competition gets
    // results. The effect may run again for other reasons, but the same occasion isn't asked for
    // twice.
    const occasion = `${reconnections} ${scored}`;
    if (askedAt.current === occasion || !isShown || !cid || !userIds.length) return;
    return askOutsideRush(() => {
      // Noted only when the request really starts. If the effect is cleaned up before that, the
      // next run can still ask.
      askedAt.current = occasion;
      dispatch(getGroupVotes(cid, groupId, userIds)).catch(() => {});
    }, !askedAt.current);
  }, [dispatch, isShown, cid, groupId, userIds, reconnections, scored]);

  if (!isShown) return null;
  const last = pages.length - 1;
  // If the current competition has no results yet, the pager starts one page earlier. That page
  // exists: `isShown` means that some page has results, and it isn't the last one. With pages 1
  // and 2 and no results for 2, `first` is 0.
  const isPending = pages[last].competition_id === cid && !hasResults(pages[last]);
  return (
    <View testID="voting-stats" style={styles.section}>
      <Pager
        key={cid}
        pages={pages}
        first={isPending ? last - 1 : last}
        arrowSize={32}
        onTurn={(page) => screenReader.say(pages[page].name)}
        title={<H2 role="heading">{t('vote_stats_header', 'Röstningsstatistik')}</H2>}
        draw={(competition, isCurrent) => (
          <VotingList {...{ competition, voterIds, isCurrent }} groupName={group?.name} />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingTop: 10, paddingBottom: 20, backgroundColor: 'white' },
  page: { paddingHorizontal: isPhone ? rel(20) : 40 },
  text: { fontSize: Math.max(14, rel(16)), textAlign: 'center', color: baseColors.black },
  sign: { alignSelf: 'center', marginVertical: rel(20) },
});
