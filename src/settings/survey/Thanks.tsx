/*
 * Thanks the viewer with the happiest mascot amid confetti, then leaves the survey without a
 * press. The picture is static: the mascot's frame is set once and the confetti has fixed places.
 */
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';

import { leadUp } from '@/core/navigation/leadUp';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Aloud } from '@/ui/text/Aloud';
import { H1 } from '@/ui/text/textStyles';
import { useTimeout } from '@/ui/useTimeout';
import { FRAMES } from './mascot/face';
import { Mascot } from './mascot/Mascot';

/**
 * In milliseconds, counted from when the thank-you appears.
 */
const STAY = 5000;

const { teal, lightblue, lightorange, lightgreen, lightpink } = baseColors;
/**
 * Left, top, rotation in degrees and colour of each piece, measured from the corner of the
 * mascot's box, which is 160 wide and high. Thus -42 lies to the left of the box and 196 to the
 * right. `left` is also the React key, so it must differ from piece to piece.
 */
const CONFETTI = [
  [-42, 28, 25, teal],
  [-12, -22, -30, lightorange],
  [52, -38, 60, lightblue],
  [118, -30, -15, lightgreen],
  [176, -4, 40, lightpink],
  [196, 62, -50, lightorange],
  [158, 128, 15, teal],
  [-16, 118, -65, lightblue],
] as const;

export function Thanks() {
  const t = useTexts('survey.general');
  const frame = useSharedValue<number>(FRAMES.last);
  useTimeout(() => leadUp('/'), STAY);
  return (
    <Aloud style={styles.middle}>
      <View>
        <Mascot size={160} frame={frame} />
        {CONFETTI.map(([left, top, turn, backgroundColor]) => (
          <View
            key={left}
            style={[
              styles.piece,
              { left, top, backgroundColor, transform: [{ rotate: `${turn}deg` }] },
            ]}
          />
        ))}
      </View>
      <H1>{t('thanks', 'Tack!')}</H1>
    </Aloud>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  piece: { position: 'absolute', width: 8, height: 15, borderRadius: 2 },
});
