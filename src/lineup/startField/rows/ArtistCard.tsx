/*
 * Draws one entry of a competition row as a link that calls `openArtist`. A large card has the
 * names on its picture, a small one has them below, with the country. The result from `useResult`
 * is used twice, for the badge and for the label that is read aloud, so the two agree.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';
import { Shade } from '@/ui/pictures/Shade';
import { RenderTouchable } from '@/ui/controls/RenderTouchable';
import { Text } from '@/ui/text/Text';
import { CardNames } from './CardNames';
import { CardPicture } from './CardPicture';
import { countryFlags } from '../../parts/countryFlags';
import type { FieldEntry } from '../fieldCompetition';
import { openArtist, type FieldPlace } from '../../state/openArtist';
import { PlaceBadge, useResult, type ResultKind } from './PlaceBadge';

interface Props {
  item: FieldEntry;
  place: FieldPlace;
  /** true in the row of the current competition, where the names are on the picture. */
  isLarge: boolean;
  includeCountry: boolean;
  /**
   * `CompRow` leaves this out where the row should have no badges.
   */
  badge?: ResultKind;
}

/** An artist in the row of a competition. */
export function ArtistCard({ item, place, isLarge, includeCountry, badge }: Props) {
  const tCountry = useTexts('countries.names');
  const tPlace = useTexts('prediction.add');
  const result = useResult(badge, item, place.seasonId);
  // An entry without a contestant draws nothing. The check comes after the hooks, which must run
  // in every render.
  if (!item.contestant) return null;
  const { artist_name, song_title } = item.contestant;
  // If the season doesn't show countries, this one value takes away the flag, the written name and
  // the spoken name.
  const country = includeCountry ? item.contestant.country : undefined;
  // A country that `countryFlags` doesn't have gets no flag, but its name is still looked up.
  const flag = country && countryFlags[country]?.pic;
  const countryName = country && tCountry(country, '');
  // Missing parts are filtered out before joining, so they leave no stray commas. A place needs a
  // word with it: 3 is read as "Plats 3" by the fallback text. Other results are read as they are.
  const spoken = [
    artist_name,
    song_title,
    countryName,
    badge === 'place' && result ? tPlace('place', 'Plats {{place}}', { place: result }) : result,
  ];
  // `CompRow` uses the same two widths to work out which cards are reached, so change them
  // together.
  const width = rel(isLarge ? 165 : 110);

  return (
    <RenderTouchable
      role="link"
      aria-label={spoken.filter(Boolean).join(', ')}
      onPress={() => openArtist(item, item.competition_id, place)}
      style={{ width }}
    >
      <CardPicture contestantId={item.contestant_id} pastSeason={place.pastSeason} width={width}>
        {isLarge && (
          <View style={styles.names}>
            <Shade />
            <Text numberOfLines={2} style={styles.largeArtist}>
              {artist_name}
            </Text>
            <Text numberOfLines={2} style={styles.largeSong}>
              {song_title}
            </Text>
          </View>
        )}
        {flag && (
          <Image source={flag} style={[styles.flag, isLarge ? styles.top : styles.bottom]} />
        )}
        {result && <PlaceBadge kind={badge} result={result} />}
      </CardPicture>
      {!isLarge && (
        <View style={styles.below}>
          {country && (
            <Text numberOfLines={1} style={styles.country}>
              {countryName}
            </Text>
          )}
          <CardNames artist={artist_name} song={song_title} />
        </View>
      )}
    </RenderTouchable>
  );
}

/**
 * The names take up the lower 60% of a large picture, so the flag goes to the top there. On a
 * small card, the lower corner is free.
 */
const styles = StyleSheet.create({
  names: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    height: '60%',
    justifyContent: 'flex-end',
    padding: rel(10),
  },
  largeArtist: {
    color: 'white',
    fontFamily: 'Kanto-Bold',
    fontSize: rel(21),
    lineHeight: rel(24),
    textAlign: 'center',
  },
  largeSong: { color: 'white', fontSize: rel(14), lineHeight: rel(18), textAlign: 'center' },
  flag: { position: 'absolute', left: rel(10), width: rel(33), height: rel(33) },
  top: { top: rel(10) },
  bottom: { bottom: rel(10) },
  below: { marginTop: rel(6) },
  country: { color: baseColors.gray, fontSize: rel(12) },
});
