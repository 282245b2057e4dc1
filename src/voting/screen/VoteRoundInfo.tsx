/*
 * Draws a bar with the current round's name and closing time while the vote mode is DURING, and
 * nothing in other modes. The round and its deadline come from the store, and a clock reading
 * swaps the time for a warning, which `useSay` gets as well. The hooks stand before the early
 * return because React needs the same ones at each render.
 */
import { StyleSheet, View } from 'react-native';

import { formatDate } from '@/core/dates';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useSay } from '@/device/screen/useSay';
import { currentRound } from '@/lineup/state/currentRound';
import { Text } from '@/ui/text/Text';
import { useClockReading } from '@/ui/useClockReading';
import { useJuryColors } from '@/ui/theme/useJury';
import { useProgramTexts } from '../parts/useProgramTexts';
import { closesSoon, currentVoteMode } from '../state/voteMode';

const MINUTE = 60_000;

/** The bar at the bottom: the current round, and when it ends. */
export function VoteRoundInfo() {
  const { round, roundMode, deadlines } = useAppSelector(currentRound);
  const mode = useAppSelector(currentVoteMode);
  const { main } = useJuryColors();
  const t = useTexts('vote.vote');
  const tProgram = useProgramTexts();
  // With a `roundMode`, or without an entry for the round, there is no deadline. The `!` at
  // `formatDate` therefore relies on `closesSoon` being true for a missing one.
  const deadline = roundMode ? undefined : deadlines[round ?? 0];
  const isSoon = useClockReading(() => mode === 'DURING' && closesSoon(deadline), MINUTE);
  const soon = t('close_soon', 'STÄNGER STRAX');
  useSay(isSoon && soon);
  if (mode !== 'DURING') return null;

  // A missing round is named like round 1.
  const name = round === 2 ? tProgram('round_2', 'OMGÅNG 2') : tProgram('round_1', 'OMGÅNG 1');
  return (
    <View style={[styles.bar, { backgroundColor: main }]}>
      <Text style={styles.text}>{name}</Text>
      <Text style={styles.text}>
        {isSoon
          ? soon
          : t('close_time', 'Stänger CA {{time}}', { time: formatDate(deadline!, 'HH:mm') })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: rel(20),
    paddingTop: rel(8),
    // Reaches behind the navigation bar, so that no strip of the list shows between the two bars.
    paddingBottom: rel(8) + 10,
  },
  text: {
    color: 'white',
    fontFamily: 'Kanto-Bold',
    fontSize: rel(12),
    textTransform: 'uppercase',
  },
});
