/*
 * Shows a favourite song as a banner, in one of two variants. With `year`, title and artist come
 * from the contestant in the store's lineup; otherwise they are cut out of `song`. Whether an
 * artist results decides about the rest: the words or an offer to add a song, and the picture
 * behind them. On the viewer's own profile, the banner is also a link.
 */
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { integer } from '@/core/values/numbers';
import { RouterLink } from '@/ui/controls/RouterLink';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { Image } from '@/ui/pictures/Image';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B, P } from '@/ui/text/textStyles';
import { block } from './blockStyles';

const grounds = {
  thisYear: require('@/assets/img/account/favsong.jpg'),
  allTime: require('@/assets/img/account/favbg.jpg'),
};

interface Props {
  /**
   * Shows this season's favourite, from `contestant_id`. Without `year`, it shows the favourite of
   * all time, from `song`.
   */
  year?: boolean;
  /**
   * May be a number or a string, since `integer` converts it before the comparison with the
   * lineup. Pass it only together with `year`: a contestant that is found puts their portrait
   * behind the words, whatever `song` says.
   */
  contestant_id?: number | string | null;
  /** As "title - artist". */
  song?: string;
  me: boolean;
}

/**
 * One of the two favourite songs on a profile. If it isn't chosen yet, the viewer's own profile
 * invites them to choose it, and other people's profiles show nothing.
 */
export function FavSong({ year, contestant_id, song = '', me }: Props) {
  const t = useTexts('profile.statistics');
  const contestant = useAppSelector(({ lineup }) =>
    lineup.contestants.find((one) => one.contestant_id === integer(contestant_id)),
  );
  // "One - Two - Three" gives the title "One" and the artist "Two - Three", because only the first
  // separator ends the title. If the lineup lacks the contestant, both entries are `undefined`,
  // and `join` turns the artist into an empty string.
  const [title, ...rest] = year
    ? [contestant?.song_title, contestant?.artist_name]
    : song.split(' - ');
  const artist = rest.join(' - ');
  // A `song` without " - " has no artist and so counts as not chosen, as does an artist of a
  // single character.
  const isMissing = artist.length < 2;
  // This return has to stay below the hooks, which must run in every render.
  if (isMissing && !me) return null;

  const shadow = year && styles.shadow;
  // While the lineup has no matching contestant, the still picture stands in for the portrait. The
  // shade belongs to the portrait only.
  const ground =
    contestant && !isMissing ? (
      <>
        <ArtistImage id={contestant.contestant_id} type="rect" style={styles.artist} />
        <View style={styles.shade} />
      </>
    ) : (
      <Image source={year ? grounds.thisYear : grounds.allTime} style={StyleSheet.absoluteFill} />
    );

  const words = isMissing ? (
    <View style={styles.offer}>
      <View style={styles.offerTexts}>
        <B white style={styles.small}>
          {t('add', 'LÄGG TILL')}
        </B>
        <B white extra numberOfLines={1} style={[styles.headline, styles.capitals]}>
          {year
            ? t('favorite_song', 'FAVORITLÅT 2024')
            : t('alltime_favourite', 'All time favoritlåt')}
        </B>
      </View>
      <View style={[block.centred, styles.plus]}>
        <RenderIcon name="plus" size={rel(18)} />
      </View>
    </View>
  ) : (
    <>
      <P white style={[styles.small, shadow]}>
        {year ? t('this_year', 'Årets') : t('favourite2', 'Favorit')}{' '}
        <B extra>{year ? t('favourite1', 'Favorit') : t('all_time', 'Alltime')}</B>
      </P>
      <B white extra numberOfLines={1} style={[styles.headline, styles.middle, shadow]}>
        {title}
      </B>
      <P white numberOfLines={1} style={shadow}>
        {artist}
      </P>
    </>
  );

  // This season's banner has the smaller margin, which keeps it close to the all-time one that
  // follows it on the page.
  const style = [block.box, styles.box, { marginBottom: rel(year ? 10 : 20) }];
  const content = (
    <>
      {ground}
      <View style={styles.words}>{words}</View>
    </>
  );
  return me ? (
    <RouterLink to="/account/profile" style={style}>
      {content}
    </RouterLink>
  ) : (
    <View style={style}>{content}</View>
  );
}

/**
 * `artist` has to be taller than `box` by more than it is moved up, or a gap opens below it. On a
 * phone, the box covers the strip from 62 to 142 of a portrait 180 high; elsewhere, from 120 to
 * 250 of 340.
 */
const styles = StyleSheet.create({
  box: { height: rel(isPhone ? 80 : 130), justifyContent: 'center' },
  // Moved up, because the top of a portrait is only hair.
  artist: {
    position: 'absolute',
    top: -rel(isPhone ? 62 : 120),
    left: 0,
    right: 0,
    height: rel(isPhone ? 180 : 340),
  },
  // Keeps the white words readable on a white picture.
  shadow: {
    textShadowColor: 'rgba(0, 0, 0, 0.7)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: rel(6),
  },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  words: { paddingHorizontal: rel(20) },
  small: { fontSize: rel(12), lineHeight: rel(16), textTransform: 'uppercase' },
  headline: { fontSize: rel(22), lineHeight: rel(28) },
  capitals: { textTransform: 'uppercase' },
  middle: { textAlign: 'center' },
  offer: { flexDirection: 'row', alignItems: 'center' },
  offerTexts: { flex: 1 },
  plus: { width: rel(40), height: rel(40), borderRadius: 999, backgroundColor: 'white' },
});
