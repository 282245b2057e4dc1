/*
 * Shows the songs as a scrolling list of cards over a background picture, with the state of the
 * voting on top. orderedEntries splits the songs into open and closed ones, and each group gets a
 * headline only if it has songs. A press on a card or on the button in StartRoundInfo first puts
 * the list back at its top and then calls the parent.
 */
import { memo, useCallback, useRef } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';

import { height, isPhone, rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { baseColors, PAGE_COLOR } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { EntryCard } from './EntryCard';
import { orderedEntries } from '../state/orderedEntries';
import { StartRoundInfo } from './StartRoundInfo';
import { voteCompetition, type VoteEntry } from '../state/voteCompetition';
import { currentVoteMode } from '../state/voteMode';

/**
 * Two zeros after PAGE_COLOR make the same colour fully transparent, as #112233 would become
 * #11223300. This needs PAGE_COLOR to be a hex colour of six digits.
 */
const FADE = `linear-gradient(to bottom, ${PAGE_COLOR}00, ${PAGE_COLOR})`;

/** The background picture of the viewer group. */
const Background = memo(function Background() {
  return (
    <View style={styles.background}>
      <Theme.BackgroundImage dark />
      <View style={styles.fade} />
    </View>
  );
});

/**
 * Keep both functions the same between renders. A new slideTo makes a new openPage, and with it
 * every card is drawn again.
 */
interface Props {
  slideTo: (entryId: number) => void;
  onPressGotoArtist: () => void;
}

/** The vote screen's list of songs. */
export const StartView = memo(function StartView({ slideTo, onPressGotoArtist }: Props) {
  const t = useTexts('vote.start');
  const competition = useAppSelector(voteCompetition);
  const mode = useAppSelector(currentVoteMode);
  const { open, closed } = useAppSelector(orderedEntries);
  const list = useRef<ScrollView>(null);

  // The jump isn't animated, so the list is at its top before the parent is called. Nothing
  // happens while the list isn't mounted.
  const toTop = () => list.current?.scrollTo({ y: 0, animated: false });
  // toTop is missing from the dependencies on purpose: it reads only the ref, so one from an
  // earlier render works just as well.
  const openPage = useCallback(
    (entryId: number) => {
      toTop();
      slideTo(entryId);
    },
    [slideTo],
  );
  const goto = useCallback(() => {
    toTop();
    onPressGotoArtist();
  }, [onPressGotoArtist]);

  // Draws no cards while there is no competition. The two groups have different parents, so a song
  // that moves from open to closed gets a new card.
  const cards = (entries: VoteEntry[]) =>
    competition &&
    entries.map((entry) => (
      <EntryCard key={entry.entry_id} competition={competition} entry={entry} onPress={openPage} />
    ));
  // The background stands before the ScrollView and outside it, so it lies behind the cards and
  // stays in place while they scroll.
  return (
    <View style={styles.page}>
      <Background />
      <ScrollView
        ref={list}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
      >
        <StartRoundInfo onPressGotoArtist={goto} />
        {open.length > 0 && (
          <B role="heading" style={styles.headline}>
            {mode === 'DURING' ? t('lineup_header_2', 'RÖSTA NU') : t('lineup_header', 'Startfält')}
          </B>
        )}
        {cards(open)}
        {closed.length > 0 && (
          <B role="heading" style={styles.headline}>
            {t('lineup_header_3', 'KVÄLLENS ANDRA BIDRAG')}
          </B>
        )}
        {closed.length > 0 && <View style={styles.closed}>{cards(closed)}</View>}
      </ScrollView>
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  background: { position: 'absolute', top: 0, left: 0, width, height: height / 3 },
  fade: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    height: 150,
    // Phones know this style by the first name, browsers by the second.
    experimental_backgroundImage: FADE,
    ...({ backgroundImage: FADE } as ViewStyle),
  },
  content: {
    width: isPhone ? '100%' : 400,
    alignSelf: 'center',
    gap: rel(12),
    paddingTop: 80,
    paddingBottom: 300,
    paddingHorizontal: isPhone ? rel(15) : 0,
  },
  // The headline scrolls over a dark picture and a light page, so it needs its own background.
  headline: {
    alignSelf: 'center',
    marginTop: rel(10),
    paddingHorizontal: rel(16),
    paddingVertical: rel(6),
    borderRadius: rel(18),
    overflow: 'hidden',
    backgroundColor: 'white',
    color: baseColors.black,
    fontSize: rel(18),
    textTransform: 'uppercase',
  },
  closed: { gap: rel(12), opacity: 0.6 },
});
