/*
 * Draws one artist as a link, with the picture above the names. A press hands the entry to
 * `openArtist` together with `place`, and with 0 as the competition, because the grid isn't tied
 * to one of them. The picture has the same width as the card, so change both together.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { RenderTouchable } from '@/ui/controls/RenderTouchable';
import { CardNames } from './CardNames';
import { CardPicture } from './CardPicture';
import type { EntryDetails } from '../../state/getCompetition';
import { openArtist, type FieldPlace } from '../../state/openArtist';

/** Stands for all entries of a season, where a competition's number is expected. */
const NO_COMPETITION = 0;

interface Props {
  item: EntryDetails;
  place: FieldPlace;
}

/** An artist in the grid that shows a whole season. */
export function SingleArtist({ item, place }: Props) {
  // `getCompetition` leaves `contestant` undefined if it finds no match. Without the empty object,
  // taking the names out would then throw.
  const { artist_name, song_title } = item.contestant ?? {};
  return (
    <RenderTouchable
      role="link"
      aria-label={`${artist_name}, ${song_title}`}
      onPress={() => openArtist(item, NO_COMPETITION, place)}
      style={styles.card}
    >
      <CardPicture
        contestantId={item.contestant_id}
        pastSeason={place.pastSeason}
        width={rel(110)}
      />
      <View style={styles.names}>
        <CardNames artist={artist_name} song={song_title} />
      </View>
    </RenderTouchable>
  );
}

const styles = StyleSheet.create({
  card: { width: rel(110) },
  names: { marginTop: rel(6) },
});
