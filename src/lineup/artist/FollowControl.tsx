/*
 * Shows one button that stops or starts following, depending on `follows`. Stopping asks a
 * question first and runs under a loader, while starting runs at once. Both go through `change`,
 * which registers the call as under way, so that the button is disabled in the meantime, and which
 * dispatches a notice if the call fails.
 */
import { StyleSheet } from 'react-native';

import { askFirst } from '@/core/life/askFirst';
import { underLoader } from '@/core/life/underLoader';
import { isUnderWay, underWay } from '@/core/life/underWay';
import { rel } from '@/core/deviceMetrics';
import { notSaved } from '@/core/notices/notSaved';
import type { Thunk } from '@/core/store/actions';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { followArtist, unFollowArtist } from '@/feed/state/followActions';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/text/Text';
import type { Contestant } from '../state/seasonRecords';

interface Props {
  artist: Pick<Contestant, 'contestant_id' | 'artist_name'>;
  follows: boolean;
}

/**
 * The button to stop following an artist or a host, or to begin again. At first, viewers follow all
 * of them.
 */
export function FollowControl({ artist, follows }: Props) {
  const t = useTexts('artist_presentation.header');
  const dispatch = useDispatch();
  const { contestant_id, artist_name } = artist;

  // Names this one change, for instance `following 12`. The selector below and `change` must use
  // the same string, or the button wouldn't notice its own call. As the id is part of it, the
  // buttons of other artists stay enabled.
  const way = `following ${contestant_id}`;
  const isChanging = useAppSelector((state) => isUnderWay(state, way));

  async function change(call: Thunk<Promise<boolean | undefined>>) {
    // Just a plain `false` brings the notice. The call may also give `undefined`, which passes
    // silently.
    if ((await dispatch(underWay([way], call))) === false) dispatch(notSaved());
  }
  const stopFollowing = () => void change(underLoader(unFollowArtist(contestant_id)));

  function confirmStopping() {
    const question = t('remove_prompt', 'Vill du sluta vara vän med {{artist_name}}?', {
      artist_name,
    });
    const answers = { yes: t('prompt_btn_yes', 'Ja, orka'), no: t('prompt_btn_no', 'Nej') };
    dispatch(askFirst(question, stopFollowing, answers));
  }

  // Serves as the visible text and as the end of the label for screen readers. For someone
  // followed, the label puts the present state first: "Ni är Vänner, Ta bort vän".
  const deed = follows ? t('remove_friend', 'Ta bort vän') : t('add_friend', 'Lägg till vän');
  return (
    <Pressable
      role="button"
      disabled={isChanging}
      aria-label={follows ? `${t('are_friends', 'Ni är Vänner')}, ${deed}` : deed}
      onPress={follows ? confirmStopping : () => void change(followArtist(contestant_id))}
      style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
    >
      <Text style={[styles.text, !follows && styles.gray]}>{deed}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    marginTop: rel(12),
    paddingHorizontal: rel(16),
    paddingVertical: rel(8),
    borderRadius: 99,
    backgroundColor: 'white',
  },
  pressed: { opacity: 0.7 },
  text: { color: baseColors.black, fontFamily: 'Kanto-Bold', fontSize: rel(14) },
  gray: { color: '#6B7080' },
});
