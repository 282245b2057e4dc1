/*
 * Draws one song as a card that can be pressed, with its picture, title, artist, the viewer's own
 * hearts and, for some results, a coloured strip. The parent hands over the competition and the
 * entry, and the card itself asks the store whether its entry is on stage. The final place goes
 * through positionCode, and the code picks the label that colours both the frame and the strip.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useSeasonTexts } from '@/lineup/parts/useSeasonTexts';
import { Touchable } from '@/ui/controls/Touchable';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { baseColors } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';
import { B, P } from '@/ui/text/textStyles';
import { CurrentVotesView } from '../parts/CurrentVotesView';
import { onStageEntry } from '../state/voteCompetition';
import { positionCode } from './positionCode';
import type { VoteCompetition, VoteEntry } from '../state/voteCompetition';

/**
 * onPress gets the entry's id, so a parent can give the same function to all cards. A new function
 * on each render would defeat the memo below.
 */
interface Props {
  competition: VoteCompetition;
  entry: VoteEntry;
  onPress: (entryId: number) => void;
}

const NAVY = '#0E1340';

/** Results that get a frame and a line of text. */
const labels = {
  0: { color: NAVY, key: 'vote_result_winner', text: 'Årets Vinnare' },
  1: { color: NAVY, key: 'vote_result_1', text: 'Vidare till Final' },
  2: { color: baseColors.gray, key: 'vote_result_2', text: 'Kvar i tävlingen' },
} as const;

/**
 * The triangle is made of borders alone: a grey top border meets a transparent left one, which
 * fills the upper right half of the square. The text is turned by 45 degrees to follow the slanted
 * edge.
 */
const LiveCorner = () => (
  <View style={styles.corner}>
    <View style={styles.triangle} />
    <Text style={styles.live}>LIVE</Text>
  </View>
);

/** A song in the vote screen's list. */
export const EntryCard = memo(function EntryCard({ competition, entry, onPress }: Props) {
  const { entry_id, finalPosition, contestant } = entry;
  const t = useSeasonTexts(competition.seasonId);
  // Selecting the comparison instead of the id gives the same false for a card that isn't involved
  // when the stage passes from one song to another.
  const isLive = useAppSelector((state) => onStageEntry(state) === entry_id);
  const code = positionCode(competition.positions, finalPosition);
  // Codes 3 and -1 have no label, so those cards keep the white frame and get no strip. Code 1
  // gives the navy frame and 'Vidare till Final'.
  const label = code in labels ? labels[code as keyof typeof labels] : null;
  return (
    <Touchable
      role="button"
      onPress={() => onPress(entry_id)}
      style={[styles.card, label && { borderColor: label.color }]}
    >
      <View style={styles.row}>
        <ArtistImage id={contestant?.contestant_id ?? 9999} type="rounded" style={styles.picture} />
        <View style={styles.texts}>
          <B numberOfLines={1} style={[styles.song, isLive && styles.besideLive]}>
            {contestant?.song_title}
          </B>
          <P numberOfLines={1} style={[styles.artist, isLive && styles.besideLive]}>
            {contestant?.artist_name}
          </P>
          {competition.competitionId !== 0 && (
            <CurrentVotesView
              entryId={entry_id}
              rounds={competition.rounds}
              useGray
              special={!isPhone}
            />
          )}
        </View>
      </View>
      {isLive && <LiveCorner />}
      {label && finalPosition > 0 && (
        <View style={[styles.strip, { backgroundColor: label.color }]}>
          <Text style={styles.label}>{t(label.key, label.text)}</Text>
        </View>
      )}
    </Touchable>
  );
});

/**
 * The corner covers 56 from the card's edge, but the texts already end PADDING before it, so
 * besideLive adds only the difference. If rel(10) is 10, that is 46.
 */
const corner = 56;
const PADDING = rel(10);

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: rel(16),
    backgroundColor: 'white',
  },
  row: { flexDirection: 'row', alignItems: 'center', padding: PADDING },
  picture: { width: rel(96) },
  texts: { flex: 1, alignItems: 'flex-start', marginLeft: rel(14) },
  song: { color: baseColors.black, fontSize: rel(18), paddingRight: rel(24) },
  artist: { marginBottom: rel(8), textAlign: 'left', fontSize: rel(15), lineHeight: rel(19) },
  besideLive: { paddingRight: corner - PADDING },
  corner: { position: 'absolute', top: 0, right: 0, width: corner, height: corner },
  triangle: {
    borderTopWidth: corner,
    borderTopColor: '#D8D8D8',
    borderLeftWidth: corner,
    borderLeftColor: 'transparent',
  },
  live: {
    position: 'absolute',
    top: 13,
    right: 3,
    color: baseColors.black,
    fontFamily: 'Kanto-Black',
    fontSize: 12,
    transform: [{ rotate: '45deg' }],
  },
  strip: { height: 24, alignItems: 'center', justifyContent: 'center' },
  label: {
    color: 'white',
    fontFamily: 'Kanto-Bold',
    fontSize: 13,
    textTransform: 'uppercase',
  },
});
