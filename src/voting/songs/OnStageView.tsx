/*
 * Shows a button while the stage has an entry other than the current page's, and has the screen
 * reader say its text if it appears without the viewer's doing. A ref carries the last visibility
 * and page from one run of the effect to the next, and the comparison with it decides whether to
 * speak.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { insets, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { Touchable } from '@/ui/controls/Touchable';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import type { Pages } from './pages';

interface Props {
  /** The entry on stage, or 0. */
  onStage: number;
  pages: Pages;
  onPress: () => void;
}

/** A button from another entry's page to the entry on stage. */
export function OnStageView({ onStage, pages: { isOpen, current }, onPress }: Props) {
  const t = useTexts('vote.vote');
  const text = t('jumpto', 'Hoppa till liveartisten');
  const isShown = onStage !== 0 && onStage !== current;
  // Starts with the first render's values, so a button that is there from the beginning counts as
  // known and stays silent.
  const before = useRef({ isShown, current });
  useEffect(() => {
    const last = before.current;
    // Stored even while the list shows. Otherwise a change behind the list would be announced when
    // the page opens again.
    before.current = { isShown, current };
    // Whoever turns to another song has left the stage on purpose.
    const hasTurned = current !== last.current;
    if (isOpen && isShown && !last.isShown && !hasTurned) screenReader.say(text);
  }, [isOpen, isShown, current, text]);
  // Must stay below the hooks, which React needs in the same order in every render.
  if (!isShown) return null;
  return (
    <Touchable role="button" onPress={onPress} style={styles.place}>
      <Theme.WidgetBackground style={styles.pill}>
        <B white style={styles.text}>
          {text}
        </B>
      </Theme.WidgetBackground>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 10, top: 10 + insets.top },
  pill: { borderRadius: 99, paddingHorizontal: rel(14), paddingVertical: rel(7) },
  text: { fontSize: rel(13) },
});
