/*
 * Tells where the voting stands by combining a live card, pause texts and locked bars.
 * StartRoundInfo reads the round, the voting flag, the vote mode and the number of rounds from the
 * store, and decides from them which blocks appear and in which order. LiveCard then picks its
 * explanation by the kind of competition and the round. A press on the button inside it goes up to
 * the parent through onPressGotoArtist.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isSequential } from '@/core/values/collections';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Touchable } from '@/ui/controls/Touchable';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B, P } from '@/ui/text/textStyles';
import { useJury } from '@/ui/theme/useJury';
import { smallHearts } from '@/ui/theme/smallHearts';
import { useClosedRound } from '../parts/useClosedRound';
import { useProgramTexts } from '../parts/useProgramTexts';
import { listedSongOnStage, voteOrder } from '../state/orderedEntries';
import { isFinalQualification, voteCompetition } from '../state/voteCompetition';
import { currentVoteMode, roundsOnAir } from '../state/voteMode';

/** How long the voting in a round is open, and what it decides, for each kind of competition. */
const explanations = {
  heat: {
    1: [
      'round_1_info',
      'Första röstningsomgången är öppen fram till snabbreprisen. Rösta fram första bidraget som ska gå vidare till final!',
    ],
    2: [
      'round_2_info',
      'Andra röstningsomgången är öppen tills strax efter andra snabbreprisen. Rösta fram andra bidraget som ska gå vidare till final!',
    ],
  },
  semi: {
    1: [
      'semi_round_1_info',
      'Röstningen är öppen fram till slutet på andra snabbreprisen. Rösta fram bidragen som ska gå till final!',
    ],
    2: [
      'semi_round_2_info',
      'Röstningen är öppen fram till slutet på andra snabbreprisen. Rösta fram bidragen som ska gå till final!',
    ],
  },
  final: {
    1: [
      'final_round_1_info',
      'Första röstningsomgången är öppen fram till att juryn redovisar sitt resultat. Rösta fram bidraget som ska vinna!',
    ],
    2: [
      'final_round_2_info',
      'Andra röstningsomgången är öppen tills strax efter andra snabbreprisen. Rösta fram bidraget som ska vinna!',
    ],
  },
} satisfies Record<string, Record<1 | 2, [key: string, text: string]>>;

/**
 * useClosedRound returns a function, and what it gives for the name is spread on the Text as
 * props. The style comes after the spread, so lockedText wins over a style among those props.
 */
function LockedRound({ name }: { name: string }) {
  const closed = useClosedRound();
  return (
    <View style={styles.locked}>
      <RenderIcon name="lock" size={16} color="white" />
      <Text {...closed(name)} style={styles.lockedText}>
        {name}
      </Text>
    </View>
  );
}

const Pause = ({ text }: { text: string }) => (
  <View style={styles.card}>
    <P style={styles.explanation}>{text}</P>
  </View>
);

/** A button from the list to the songs' pages. It opens the song on stage, if there is one. */
function GotoArtist({ onPress }: { onPress: () => void }) {
  const t = useTexts('vote.start');
  // 0 means that no listed song is on stage. The selector reduces the value to a boolean, so a
  // change from one song to the next leaves the button as it is.
  const isLive = useAppSelector((state) => listedSongOnStage(state) !== 0);
  // Without songs there is no page to open, so the button is left out, while the LiveCard around
  // it still shows its texts.
  const hasSongs = useAppSelector((state) => voteOrder(state).length > 0);
  // If useJury gives no value, 0 decides both the heart and the colour of the arrow. A number
  // without a picture in smallHearts just gets no heart.
  const jury = useJury(undefined) ?? 0;
  if (!hasSongs) return null;
  return (
    <Touchable role="button" onPress={onPress} style={styles.goto}>
      {smallHearts[jury] && <Image source={smallHearts[jury]} style={styles.heart} />}
      <B style={styles.gotoText}>
        {isLive
          ? t('live_artist', 'Hoppa till liveartisten')
          : t('goto_artists', 'Gå till kvällens artister')}
      </B>
      <RenderIcon name="angle-right" size={16} color={juryColors(jury).main} />
    </Touchable>
  );
}

interface Props {
  onPressGotoArtist: () => void;
}

/** Tells which round is open, and leads to the songs. */
function LiveCard({ round, onPressGotoArtist }: Props & { round: 1 | 2 | null }) {
  const t = useProgramTexts();
  const competition = useAppSelector(voteCompetition);
  const isSemi = useAppSelector(isFinalQualification);
  // Sequential positions mark a final, the same test that positionCode uses to name a winner. It
  // is asked before isSemi, so a final keeps its own texts even if both hold.
  const isFinal = isSequential(competition?.positions);
  // What is neither a final nor a semi counts as a heat. For a semi in round 2, explain[2] holds
  // the key 'semi_round_2_info' and its Swedish fallback. Only rounds 1 and 2 have texts, so with
  // a round of null the card shows just the button.
  const explain = explanations[isFinal ? 'final' : isSemi ? 'semi' : 'heat'];
  return (
    <View style={styles.card}>
      {round && (
        <>
          <B style={styles.headline}>{t(`round_${round}_live`, `OMGÅNG ${round} ÄR LIVE`)}</B>
          <P style={styles.explanation}>{t(explain[round][0], explain[round][1])}</P>
        </>
      )}
      <GotoArtist onPress={onPressGotoArtist} />
    </View>
  );
}

/**
 * The top of the list of songs. It tells which round of the voting is open, or that there is a
 * pause. A round that is over or hasn't begun shows a lock. Nothing shows after the last round, or
 * while the only round is closed.
 */
export const StartRoundInfo = memo(function StartRoundInfo({ onPressGotoArtist }: Props) {
  const t = useProgramTexts();
  const round = useAppSelector(({ app }) => app.state.current.round);
  const voting = useAppSelector(({ app }) => app.state.current.voting);
  const mode = useAppSelector(currentVoteMode);
  const rounds = useAppSelector(roundsOnAir);
  // With one round on air, everything disappears as soon as the voting is off, whatever the mode.
  // With two, the pauses have to stay visible, so the block goes away only when round 2 has
  // reached AFTER. The hooks stand above this return because React needs them to run in the same
  // order on every render.
  if ((!voting && rounds === 1) || (round === 2 && mode === 'AFTER')) return null;

  // One element for all places where round 1 is locked: above the live card in round 2, below the
  // pause text before the first round, and above the pause text between the rounds. For example,
  // with two rounds on air, round 1 in mode DURING gives the live card and then the lock of round
  // 2, while round 2 in mode DURING gives the lock of round 1 and then the live card.
  const first = <LockedRound name={t('round_1', 'OMGÅNG 1')} />;
  return (
    <View style={styles.blocks}>
      {round === 2 && mode !== 'AFTER' && first}
      {mode === 'DURING' && (
        <LiveCard
          round={round === 1 || round === 2 ? round : null}
          onPressGotoArtist={onPressGotoArtist}
        />
      )}
      {mode === 'BEFORE' && (
        <>
          <Pause
            text={t(
              'before_round_1',
              'Slussarna är tillfälligt stängda.\n Omgång 1 öppnar inom kort så häng kvar!',
            )}
          />
          {first}
        </>
      )}
      {mode === 'BETWEEN' && (
        <>
          {first}
          <Pause
            text={t(
              'between_rounds',
              'Slussarna är tillfälligt stängda.\nOmgång 2 öppnar inom kort så häng kvar!',
            )}
          />
        </>
      )}
      {round !== 2 && rounds > 1 && <LockedRound name={t('round_2', 'OMGÅNG 2')} />}
    </View>
  );
});

/**
 * The gap in blocks applies only between children that are drawn, also those inside a fragment, so
 * a block that is left out leaves no hole.
 */
const styles = StyleSheet.create({
  blocks: { gap: rel(14) },
  locked: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(8),
    paddingVertical: rel(10),
    borderRadius: 99,
    backgroundColor: '#0e1340',
  },
  lockedText: {
    color: 'white',
    fontFamily: 'Kanto-Bold',
    fontSize: rel(14),
    textTransform: 'uppercase',
  },
  card: {
    padding: rel(20),
    gap: rel(10),
    borderRadius: rel(16),
    backgroundColor: 'white',
  },
  headline: { textAlign: 'center', fontSize: rel(20), color: baseColors.black },
  explanation: { fontSize: rel(15), lineHeight: rel(21) },
  goto: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: rel(10) },
  heart: { width: rel(28), height: rel(28) },
  gotoText: { fontSize: rel(16), color: baseColors.black },
});
