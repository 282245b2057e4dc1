/*
 * Draws the top of an entry's page: a blurred picture under a dark layer, and over them the
 * portrait, the song, the artist and the hearts. The entry comes as a prop, while the round and
 * whether voting is open are read from the store and handed on to the hearts. `isCurrent` matters
 * only to the portrait, which is a link on the current page and a plain picture on the others.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { headRoom, height, isPhone, rel, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { RouterLink } from '@/ui/controls/RouterLink';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { H3 } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { CurrentVotesView } from '../parts/CurrentVotesView';
import type { VoteEntry } from '../state/voteCompetition';

interface Props {
  entry: VoteEntry;
  /** Whether this song's page is the one on the screen. The pages beside it can't be pressed. */
  isCurrent: boolean;
}

function Portrait({ entry, isCurrent }: Props) {
  const t = useTexts('vote.spoken');
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  // Without a contestant the id falls back to 9999, and the name stays undefined.
  const { contestant_id = 9999, artist_name } = entry.contestant ?? {};
  const picture = <ArtistImage id={contestant_id} type="circle" />;
  // The plain view has the same style as the link, so the portrait keeps its size and place when
  // the page becomes current or a lockdown starts.
  if (isLocked || !isCurrent) return <View style={styles.portrait}>{picture}</View>;
  return (
    <RouterLink
      to={`/artistinfo/${entry.entry_id}/${entry.competition_id}`}
      activeOpacity={0.8}
      accessibilityLabel={t('artist', 'Artist information {{artist_name}}', { artist_name })}
      style={styles.portrait}
    >
      {picture}
      <View style={[styles.badge, styles.badgeShade]} />
      <Theme.WidgetBackground style={styles.badge}>
        <RenderIcon name="info" size={15} color="white" />
      </Theme.WidgetBackground>
    </RouterLink>
  );
}

/** The top of an entry's page: the artist and the viewer's hearts. */
export const EntryTop = memo(function EntryTop({ entry, isCurrent }: Props) {
  const round = useAppSelector(({ app }) => app.state.current.round);
  const voting = useAppSelector(({ app }) => app.state.current.voting);
  const { contestant_id = 9999, artist_name, song_title } = entry.contestant ?? {};
  // Built once and placed by device: below the information on a phone, inside it on a tablet,
  // where the hearts are also larger.
  const hearts = (
    <CurrentVotesView
      entryId={entry.entry_id}
      rounds={entry.rounds}
      round={round}
      voting={voting}
      votescreen
      useGray
      direction="horizontal"
      voteTablet={!isPhone}
      style={isPhone && styles.hearts}
    />
  );
  // The picture and the dark layer are absolute, so they add no height and fill what the
  // information and, on a phone, the hearts take up. They come first so that the rest is drawn
  // over them.
  return (
    <View style={styles.header}>
      <ArtistImage id={contestant_id} type="live" addBlur={10} style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, styles.dark]} />
      <View style={styles.information}>
        <Portrait entry={entry} isCurrent={isCurrent} />
        <H3 white numberOfLines={1} style={[styles.line, styles.song]}>
          {song_title}
        </H3>
        <H3 white numberOfLines={1} style={styles.line}>
          {artist_name}
        </H3>
        {!isPhone && hearts}
      </View>
      {isPhone && hearts}
    </View>
  );
});

/**
 * The badge starts 22 before the portrait's right edge and is 28 wide, so it sticks out by 6.
 */
const badge = 28;
const portrait = rel(120);

/**
 * In a style array the later entry wins, so `badgeShade` changes the top from 5 to 7, and the
 * white disc shows 2 below the badge that covers it.
 */
const styles = StyleSheet.create({
  header: { width, overflow: 'hidden', backgroundColor: 'black' },
  dark: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  information: {
    alignItems: 'center',
    paddingTop: headRoom,
    ...(!isPhone && { height: 0.3 * height, justifyContent: 'center' }),
  },
  portrait: { width: portrait, height: portrait, marginTop: rel(40), marginBottom: rel(20) },
  badge: {
    position: 'absolute',
    left: portrait - 22,
    top: 5,
    width: badge,
    height: badge,
    borderRadius: badge / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  badgeShade: { top: 7, backgroundColor: 'white' },
  line: { maxWidth: width - 2 * rel(60) },
  song: { fontFamily: 'Kanto-Bold' },
  hearts: { height: 30, alignItems: 'center', marginBottom: 10 },
});
