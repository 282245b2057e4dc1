import { StyleSheet, View } from 'react-native';

import { reviveUser } from '@/backend/userEvents';
import { useTexts } from '@/core/texts';
import { useDispatch } from '@/core/useDispatch';
import { Button } from '@/ui/Button';
import { P } from '@/ui/textStyles';

/** Shows while a user is set aside after a failure that nobody could go on from. */
export function NetherView() {
  const t = useTexts('placeholders.nether');
  const dispatch = useDispatch();
  return (
    <View style={styles.screen}>
      <P>{t('huh', 'Någonting verkar ha gått snett. Vänta en liten stund och försök sen igen.')}</P>
      <Button onPress={() => dispatch(reviveUser())}>
        {t('btn_never_give_up', 'Försök igen')}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', padding: 40, backgroundColor: 'white' },
});
