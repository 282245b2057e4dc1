/*
 * Draws a round button that saves the user's profile image, and follows the attempt in `phase`:
 * from idle to saving, then to saved or failed, and after a short rest back to idle. A press
 * counts only while idle, so two saves can't overlap. The effect reacts to the end of a save:
 * success brings a notice, while a failure only lets the button rest before it can be pressed
 * again.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { showPrompt } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { BUTTONS_BOTTOM } from '@/friends/parts/header/editButtons';
import { Pressable } from '@/ui/controls/Pressable';
import { Picture } from '@/ui/pictures/Picture';
import { H4 } from '@/ui/text/textStyles';
import { saveImage } from './saveImage';

/**
 * In milliseconds, counted from the end of the save and not from the press.
 */
const REST = 500;
const NOTICE_SECONDS = 3;

/** Saves the profile picture to the phone's photos. */
export function PictureButton({ user, disabled }: { user: UserRecord; disabled: boolean }) {
  const t = useTexts('settings.avatar');
  const dispatch = useDispatch();
  const [phase, setPhase] = useState<'idle' | 'saving' | 'saved' | 'failed'>('idle');
  const address = user.profileImage;
  const isDead = disabled || !address || phase !== 'idle';

  // As an effect event this reads the latest `t` and `dispatch` without being a dependency. If
  // they were dependencies, a change of either during the rest would show the notice again.
  const tellSaved = useEffectEvent(() => {
    const words = (
      <H4 style={styles.saved}>{t('saved', 'Din profilbild är nu\nsparad i dina bilder.')}</H4>
    );
    dispatch(showPrompt(words, [], 'normal', false, NOTICE_SECONDS));
  });
  useEffect(() => {
    // While saving there is no timer, because `save` itself sets the next phase.
    if (phase === 'idle' || phase === 'saving') return;
    if (phase === 'saved') tellSaved();
    const timer = setTimeout(() => setPhase('idle'), REST);
    return () => clearTimeout(timer);
  }, [phase]);

  async function save() {
    if (!address) return;
    setPhase('saving');
    // With `||`, an empty username also gives way to the user id. Otherwise `pictureName` would
    // return just ".png".
    setPhase((await saveImage(address, user.username || user.userId)) ? 'saved' : 'failed');
  }
  return (
    <Pressable
      role="button"
      aria-label={t('btn_picture', 'Ladda ner bilden')}
      disabled={isDead}
      hitSlop={8}
      onPress={() => void save()}
      style={[styles.button, isDead && styles.dead]}
    >
      <Picture source={require('@/assets/img/account/download.png')} style={styles.sign} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    left: rel(20),
    bottom: BUTTONS_BOTTOM,
    padding: rel(10),
    borderRadius: 999,
    backgroundColor: 'white',
  },
  dead: { opacity: 0.5 },
  sign: { width: rel(22), height: rel(22) },
  saved: { fontSize: rel(20), lineHeight: rel(22) },
});
