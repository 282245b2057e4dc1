/*
 * Plays a clip once through, rests, and then goes to `/`, where the route table picks the next
 * page. The end of the clip sets `isOver`, and that gives `useTimeout` its delay. Nothing here
 * follows the loading itself, so its progress doesn't change when the view leaves.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { ClipView } from '@/device/video/ClipView';
import { toTheEdge } from '@/ui/pages/toTheEdge';
import { Aloud } from '@/ui/text/Aloud';
import { B } from '@/ui/text/textStyles';
import { useTimeout } from '@/ui/useTimeout';

const REST = 2000;

/** Plays the opening clip while the app loads the artists of another season. */
export function SeasonsChangeView() {
  const t = useTexts('placeholders.artist_loader');
  const navigate = useNavigate();
  const [isOver, setOver] = useState(false);
  // The live TV may be open above this clip.
  const isCovered = useAppSelector(({ life }) => !!life.chatoverlay);
  // Until the clip has ended the delay is null; then it is `REST`. `replace` takes this page out
  // of the history, so going back doesn't play the clip again.
  useTimeout(() => navigate('/', { replace: true }), isOver ? REST : null);

  return (
    <View style={styles.screen}>
      <ClipView
        source={require('../../assets/intro/intro.mp4')}
        style={styles.clip}
        isMuted={isCovered}
        onEnd={() => setOver(true)}
      />
      <Aloud style={styles.caption}>
        <B semi white style={styles.text}>
          {t('swapping_season', 'Uppdaterar med nya artister…')}
        </B>
      </Aloud>
    </View>
  );
}

/**
 * `toTheEdge` is spread after `flex` and before the other keys, so those below win over it.
 */
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    ...toTheEdge,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: 'black',
  },
  clip: { width: '100%', aspectRatio: 0.8, transform: [{ translateY: -rel(100) }] },
  caption: { position: 'absolute', bottom: rel(100), width: '80%', alignItems: 'center' },
  text: { fontSize: rel(24), textAlign: 'center' },
});
