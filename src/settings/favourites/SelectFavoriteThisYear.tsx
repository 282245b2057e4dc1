/*
 * Lists this year's contestants so that the viewer can mark one as favourite. The rows come from
 * the lineup in the store, in its order, and the id of the pressed contestant goes to the function
 * from usePick, which hands it on and closes the overlay. The whole row is the button here, and
 * the mark at its end only shows the state.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { isPhone } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { Pressable } from '@/ui/controls/Pressable';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { B, P } from '@/ui/text/textStyles';
import { lettering } from '../kit/lettering';
import { Backdrop } from '../kit/SettingsPage';
import { ChoiceMark, pickerStyles, usePick, type PickerProps } from './picking';

export function SelectFavoriteThisYear({ selected, onChange }: PickerProps<number | null>) {
  const t = useTexts('settings.user_data');
  const contestants = useAppSelector(({ lineup }) => lineup.contestants);
  // Gets null when the marked row is pressed again, which removes the favourite. Any other row
  // replaces it, so at most one is chosen.
  const pick = usePick(onChange);
  return (
    <Backdrop title={t('choose_year_favourite', 'Välj din favorit i år!')}>
      <ScrollView>
        {contestants.map(({ contestant_id: id, song_title, artist_name }) => (
          <Pressable
            key={id}
            role="checkbox"
            aria-checked={id === selected}
            aria-label={`${song_title} - ${artist_name}`}
            onPress={() => pick(id === selected ? null : id)}
            style={[pickerStyles.row, styles.row]}
          >
            <ArtistImage id={id} type="rounded" style={styles.picture} />
            <View style={pickerStyles.words}>
              <B numberOfLines={1} style={lettering.heading}>
                {song_title}
              </B>
              <P numberOfLines={1} style={lettering.body}>
                {artist_name}
              </P>
            </View>
            <ChoiceMark isChosen={id === selected} />
          </Pressable>
        ))}
      </ScrollView>
    </Backdrop>
  );
}

/**
 * The height is fixed, which is why title and artist are each cut to one line.
 */
const styles = StyleSheet.create({
  row: { height: isPhone ? 80 : 100 },
  picture: { width: 45 },
});
