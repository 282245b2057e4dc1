/*
 * Shows one song of a competition in a group's voting statistics: its outcome label, artist, title
 * and a bar for its share of the hearts. `VotingStatsEntry` takes a finished `VotingRow`, so
 * sorting, percentages and the doubling of hearts are settled before it renders. It keeps no
 * state: the parent owns `isOpen` and changes it in `onPress`. While the entry is open,
 * `MemberHearts` gets the same row and adds a line of hearts for each member with a username.
 */
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { range } from '@/core/values/numbers';
import { useSeasonTexts } from '@/lineup/parts/useSeasonTexts';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { MOST_IN_BOTH, type VotingRow } from './votingRows';

/**
 * The colour group for hearts whose vote has no `jury`. It is applied with `||`, so a `jury` of 0
 * gets it too.
 */
const BLUE_GROUP = 3;

/**
 * Turns a row's outcome into the text above the artist. The hooks run before the first return, so
 * their order is the same for each outcome.
 */
function useLabel(outcome: VotingRow['outcome']): string | undefined {
  // Until the season is known, -1 stands in for its id, so that the hook can be called on every
  // render.
  const t = useSeasonTexts(useAppSelector(({ lineup }) => lineup.seasonInfo.seasonId ?? -1));
  if (outcome === 'winner') return t('groups_result_winner', 'Årets Vinnare');
  if (outcome === 1) return t('groups_result_1', 'Vidare till Final');
  if (outcome === 2) return t('groups_result_2', 'Kvar i tävlingen');
  // Outcome codes other than 1, 2 and 3 have no text. The label then renders empty, but its style
  // has a fixed height, so the artist and title don't move.
  return outcome === 3 ? t('groups_result_3', 'Lämnar') : undefined;
}

/**
 * Every row is wide enough for the hearts of two rounds. If a song takes hearts in only one round
 * (`mostHearts`), the left half stays empty.
 */
function MemberHearts({ entry, mostHearts: most }: VotingRow) {
  const t = useTexts('group.start');
  // Votes without a username are left out, and the others are sorted with the most hearts first.
  // Each line draws `MOST_IN_BOTH` icons, numbered so that the last one is `most`. If a round had
  // 5 hearts, a song with `most` 5 would get icons -4 to 5: those below 1 are transparent but keep
  // their space, and a vote of 3 colours 1 to 3. The spoken number is capped at `most`, just as
  // the icons end there.
  return Object.entries(entry.votes)
    .filter(([, { username }]) => username)
    .sort(([, one], [, other]) => other.vote - one.vote)
    .map(([userId, { username, jury, vote }]) => (
      <View key={userId} testID="member-hearts" style={styles.member}>
        <B numberOfLines={1} style={[styles.text, styles.grows]}>
          {username}
        </B>
        <View style={styles.divider} />
        <View
          accessible
          role="img"
          aria-label={t('hearts', '{{number}} av {{most}} hjärtan', {
            number: Math.min(vote, most),
            most,
          })}
          style={styles.hearts}
        >
          {range(most - MOST_IN_BOTH + 1, most).map((heart) => (
            <RenderIcon
              key={heart}
              name="heart"
              size={15}
              color={heart <= vote ? juryColors(jury || BLUE_GROUP).main : baseColors.lightgray}
              style={heart < 1 && styles.unseen}
            />
          ))}
        </View>
      </View>
    ));
}

interface Props {
  row: VotingRow;
  isOpen: boolean;
  /** Left out on a page that the viewer can't see, so that nothing there can be pressed. */
  onPress?: () => void;
}

export function VotingStatsEntry({ row, isOpen, onPress }: Props) {
  const { entry_id, contestant_id, contestant, votes } = row.entry;
  const label = useLabel(row.outcome);
  // A closed entry opens only if there are votes to show. An open one can still be closed after
  // its votes have gone, as long as there is an `onPress`.
  const opens = !!onPress && (isOpen || Object.keys(votes).length > 0);
  return (
    <View testID={`song-${entry_id}`} style={styles.entry}>
      <Pressable role="button" aria-expanded={isOpen} disabled={!opens} onPress={onPress}>
        <View style={styles.song}>
          <ArtistImage id={contestant_id} type="rounded" style={styles.picture} />
          <View style={styles.grows}>
            <Text style={styles.label}>{label}</Text>
            <Text numberOfLines={1} style={styles.text}>
              {contestant?.artist_name}
            </Text>
            <B numberOfLines={1} style={styles.text}>
              {contestant?.song_title}
            </B>
          </View>
        </View>
        <View {...namedDrawing(`${row.percent}%`)} style={styles.groove}>
          <View testID="bar" style={[styles.bar, { width: `${row.percent}%` }]} />
        </View>
      </Pressable>
      {isOpen && <MemberHearts {...row} />}
    </View>
  );
}

/**
 * The label's negative margin takes back 12 of its 14 points of height, so it adds only 2 to the
 * text column. The hearts have a set width instead of growing with their content, which lines them
 * up from member to member.
 */
const styles = StyleSheet.create({
  entry: {
    gap: 8,
    paddingVertical: rel(14),
    borderBottomWidth: 1,
    borderColor: baseColors.lightgray,
  },
  song: { flexDirection: 'row', alignItems: 'center', gap: rel(12), marginBottom: rel(10) },
  picture: { width: rel(60), height: rel(60) },
  grows: { flex: 1 },
  label: {
    marginTop: -12,
    height: 14,
    fontSize: 11,
    textAlign: 'right',
    color: baseColors.darkgray,
  },
  text: { fontSize: Math.max(13, rel(16)), color: baseColors.black },
  groove: { height: rel(10), overflow: 'hidden', borderRadius: 5, backgroundColor: '#C9E7FF' },
  bar: { height: '100%', borderRadius: 5, backgroundColor: baseColors.blue },
  member: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 24 },
  divider: { width: 1, height: 20, backgroundColor: baseColors.lightgray },
  hearts: { flexDirection: 'row', justifyContent: 'space-between', width: isPhone ? '60%' : 300 },
  unseen: { opacity: 0 },
});
