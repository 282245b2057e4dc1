import { Pressable, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { openOverlay } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import type { ProfileColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import { RoundSign } from '../parts/RoundControl';
import { FriendsSearchView } from '../search/FriendsSearchView';

export function AddFriendsButton({ colors }: { colors: ProfileColors }) {
  const t = useTexts('profile.friends');
  const dispatch = useDispatch();
  const openSearch = () =>
    dispatch(openOverlay(<FriendsSearchView overlayCloseButton={false} overlayIsModal={false} />));
  return (
    <View style={[styles.band, { backgroundColor: colors.light }]}>
      <Pressable
        role="button"
        onPress={openSearch}
        style={[styles.button, { backgroundColor: colors.main }]}
      >
        <RoundSign icon="plus" look="accept" colors={colors} />
        <View style={[styles.line, { backgroundColor: colors.tx }]} />
        <B style={[styles.text, { color: colors.tx }]}>{t('add_friends', 'Lägg till vänner')}</B>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { padding: rel(20) },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(16),
    paddingVertical: rel(14),
    paddingHorizontal: rel(18),
    borderRadius: rel(20),
  },
  line: { width: 1, height: 30, opacity: 0.2 },
  text: { fontSize: Math.max(14, rel(18)) },
});
