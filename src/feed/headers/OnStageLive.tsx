/*
 * Chooses what the live header shows and keeps the picture and the text below it in step.
 * `OnStageLive` takes the evening's songs and the one on stage from the store, and `Evening` draws
 * the frame around either `OnStage` or `StartField`. In the start field, the carousel reports
 * which slide is in view, and the row below then names that song.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { height, rel } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { integer, rnd } from '@/core/values/numbers';
import { getCompetition } from '@/lineup/state/getCompetition';
import { getEntry } from '@/lineup/state/getEntry';
import type { Entry } from '@/lineup/state/seasonRecords';
import { Pressable } from '@/ui/controls/Pressable';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { Shade } from '@/ui/pictures/Shade';
import { useJuryColors } from '@/ui/theme/useJury';
import { Carousel } from './Carousel';
import { InfoRow } from './InfoRow';
import { rotation } from './rotation';

const toVote = () => getHistory().navigate?.('/vote');

/**
 * Takes no touches itself: they go to the `Pressable` or the carousel around it.
 */
const Scene = ({ entry }: { entry: Entry }) => (
  <View style={styles.scene}>
    <ArtistImage id={entry.contestant_id} type="live" style={StyleSheet.absoluteFill} />
    <View style={styles.foot}>
      <Shade />
    </View>
  </View>
);

function OnStage({ entry }: { entry: Entry }) {
  const t = useTexts('startpage.header_live');
  return (
    <>
      {/* Hidden from screen readers: the row below leads to the same place, and has a text. */}
      <Pressable aria-hidden tabIndex={-1} onPress={toVote} style={StyleSheet.absoluteFill}>
        <Scene entry={entry} />
      </Pressable>
      <InfoRow label={t('on_stage', 'NU PÅ SCEN')} entry={entry} onPress={toVote} />
    </>
  );
}

function StartField({ entries, drawn }: { entries: Entry[]; drawn: number }) {
  const t = useTexts('startpage.header_live');
  // A place in `order`, not a start number. It must begin at 0, because the carousel reports only
  // changes, not its first slide.
  const [inView, setInView] = useState(0);
  const order = useMemo(() => rotation(entries, drawn), [entries, drawn]);
  // Each new slide sets `inView` and draws this component again. As the element stays the same,
  // React can skip the carousel and its pictures, and only the row changes.
  const carousel = useMemo(
    () => (
      <Carousel
        slides={order.map((entry) => (
          <Scene key={entry.entry_id} entry={entry} />
        ))}
        onSlide={setInView}
      />
    ),
    [order],
  );
  const entry = order[inView];
  const toArtist = () =>
    getHistory().navigate?.(`/artistinfo/${entry.entry_id}/${entry.competition_id}`);
  return (
    <>
      {carousel}
      <InfoRow label={t('tonights', 'KVÄLLENS STARTFÄLT')} entry={entry} onPress={toArtist} />
    </>
  );
}

function Evening({ entries, onStage }: { entries: Entry[]; onStage: Entry | null }) {
  const { main } = useJuryColors();
  // Kept here and not in `StartField`, which goes away while an artist is on stage. So the slides
  // have the same order when it comes back.
  const [drawn] = useState(() => rnd(1, entries.length));
  return (
    <View testID="live-header" style={[styles.frame, { borderBottomColor: main }]}>
      {onStage ? <OnStage entry={onStage} /> : <StartField entries={entries} drawn={drawn} />}
    </View>
  );
}

/**
 * The top of the page during a broadcast: the artist on stage or, between the songs, all artists of
 * the evening, one after the other.
 */
export function OnStageLive() {
  const lineup = useAppSelector((state) => state.lineup);
  const competitionNr = useAppSelector(({ app }) => app.state.current.competitionNr);
  const onStage = useAppSelector(({ app }) => integer(app.state.current.onStage));
  // Takes only the competition's number from the app's state, so other changes there, such as a
  // new artist on stage, keep the same array and don't build the slides again.
  const entries = useMemo(
    () => getCompetition(lineup, { current: { competitionNr } }).entries ?? [],
    [lineup, competitionNr],
  );
  if (!entries.length) return <View style={styles.blank} />;
  // As the key, this starts `Evening` anew when the songs change. Otherwise `inView` could point
  // past the end of a shorter list, and `InfoRow` would get no entry.
  const songs = entries.map(({ entry_id }) => entry_id).join();
  // Both 0 and 1 mean that nobody is on stage.
  return (
    <Evening
      key={songs}
      entries={entries}
      onStage={onStage > 1 ? getEntry(lineup, onStage) : null}
    />
  );
}

/**
 * The frame cuts off the slides that wait beside it. Pictures fill it absolutely, while 'flex-end'
 * puts the info row at the bottom.
 */
const styles = StyleSheet.create({
  blank: { height: rel(50) },
  frame: {
    justifyContent: 'flex-end',
    height: Math.round(0.35 * height),
    marginBottom: 10,
    borderBottomWidth: 4,
    overflow: 'hidden',
    backgroundColor: '#0E1340',
  },
  // In a browser, a picture that takes the pointer could be dragged out of the page.
  scene: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'none' },
  foot: { height: rel(140) },
});
