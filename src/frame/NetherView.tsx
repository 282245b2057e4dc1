/*
 * Draws a full-screen message with a picture and one button to try again. It keeps no state: the
 * button dispatches `reviveUser`, and `Root` decides from `user.lastUserId` whether this view is
 * on screen. It therefore goes away when the store no longer holds that id, not through the press
 * itself.
 */
import { StyleSheet, View } from 'react-native';

import { reviveUser } from '@/backend/user/userEvents';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useDispatch } from '@/core/store/useDispatch';
import { Button } from '@/ui/controls/Button';
import { baseColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { B, P } from '@/ui/text/textStyles';
import { robotErrorImages } from './robotErrorImages';

/** Shown to a user in the nether state, after a failure from which the app couldn't go on. */
export function NetherView() {
  const t = useTexts('placeholders.nether');
  const dispatch = useDispatch();
  return (
    <View style={styles.screen}>
      <Picture source={robotErrorImages[3]} style={styles.robot} />
      <P style={styles.text}>
        {t('huh', 'Någonting verkar ha gått snett. Vänta en liten stund och försök sen igen.')}
      </P>
      <Button
        onPress={() => dispatch(reviveUser())}
        underlayColor="#ef9dd1"
        style={styles.button}
        notText={styles.label}
      >
        <B semi style={styles.labelText}>
          {t('btn_never_give_up', 'Försök igen')}
        </B>
      </Button>
    </View>
  );
}

/**
 * `robot` has no height, which follows from the aspect ratio of 1. The button fills the width
 * inside the side padding until `maxWidth` stops it, which happens once the screen is wider than 2
 * * rel(40) + rel(300).
 */
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(30),
    paddingHorizontal: rel(40),
    backgroundColor: 'white',
  },
  robot: { width: rel(250), aspectRatio: 1 },
  text: { fontSize: rel(18), lineHeight: rel(22), color: 'black' },
  button: {
    width: '100%',
    maxWidth: rel(300),
    borderWidth: 2,
    borderColor: baseColors.pink,
    backgroundColor: 'white',
  },
  label: { alignItems: 'center' },
  labelText: { fontSize: rel(16), color: baseColors.black },
});
