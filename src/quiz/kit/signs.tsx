import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors, quizColors } from '@/ui/colorStyles';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Words } from './Words';

/*
 * Small drawings. `size` is a size from the design, which `rel` fits to the screen. `style` sets
 * the position.
 */

interface SignProps {
  size: number;
  style?: StyleProp<ViewStyle>;
}

/** Says to whom a sign belongs, if that is known. */
const withName = (player: string | null | undefined, words: string) =>
  player ? `${player}: ${words}` : words;

const CROWN = 'M10 61 3 17l21 17L39 4l15 30 21-17-7 44z';

interface CrownProps extends SignProps {
  onDisc?: boolean;
  /** A screen reader also says whose crown this is. */
  of?: string | null;
}

/** The winner's crown: golden, or white on an orange disc. */
export function Crown({ size, style, onDisc, of: player }: CrownProps) {
  const t = useTexts('quiz.spoken');
  const colour = onDisc ? 'white' : baseColors.lightorange;
  return (
    <View {...namedDrawing(withName(player, t('winner', 'Vinnare')))} style={[styles.lying, style]}>
      <Svg
        width={rel(size)}
        height={rel(onDisc ? size : (size * 65) / 78)}
        viewBox={onDisc ? '-21 -25 120 120' : '0 0 78 65'}
      >
        {onDisc && <Circle cx={39} cy={35} r={60} fill={baseColors.orange} />}
        <Path d={CROWN} fill={colour} stroke={colour} strokeWidth={6} strokeLinejoin="round" />
        {!onDisc && (
          <Path
            d="M39 4l15 30-15 27zM75 17l-7 44-14-27zM3 17l21 17-14 27z"
            fill={baseColors.orange}
            opacity={0.55}
          />
        )}
      </Svg>
    </View>
  );
}

/** Shown beside the score if both players have the same points: the faster one has won. */
export function Clock({ size, style, dark }: SignProps & { dark?: boolean }) {
  const t = useTexts('quiz.spoken');
  const [disc, hands] = dark ? [baseColors.black, 'white'] : ['white', baseColors.black];
  return (
    <View {...namedDrawing(t('faster', 'Snabbast'))} style={[styles.lying, style]}>
      <Svg width={rel(size)} height={rel(size)} viewBox="0 0 22 22">
        <Circle cx={11} cy={11} r={11} fill={disc} />
        <Path
          d="M11 5v6.5l4 2.5"
          fill="none"
          stroke={hands}
          strokeWidth={2.4}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    </View>
  );
}

/** A speech balloon that points to the lower left. */
export function Balloon({
  size,
  style,
  colour,
  text,
}: SignProps & { colour: string; text: string }) {
  return (
    <View style={[styles.lying, styles.balloon, { backgroundColor: colour }, style]}>
      <Words size={size} face="Bold" numberOfLines={1}>
        {text}
      </Words>
      <View style={styles.pointer}>
        <Svg width={10} height={7} viewBox="0 0 10 7">
          <Path d="M1 0h9L0 7z" fill={colour} />
        </Svg>
      </View>
    </View>
  );
}

/** The hours that are left for a move, over the lower edge of a picture. */
export const Hours = ({ size, hours }: { size: number; hours: number }) => (
  <View style={[styles.lying, styles.hours, { bottom: -rel(size * 0.7) }]}>
    <Words size={size} face="Bold" dark>{`${hours} h`}</Words>
  </View>
);

/**
 * The circle of a question. `mark` is 1 for a right answer, and 0 for a wrong one. If there is no
 * answer, `mark` is -1 or missing. With `of`, a screen reader also says whose answer it is.
 */
export function Mark({
  mark = -1,
  isCurrent,
  of: player,
}: {
  mark?: number;
  isCurrent?: boolean;
  of?: string | null;
}) {
  const t = useTexts('quiz.spoken');
  if (mark === -1) {
    const look = isCurrent ? styles.current : styles.empty;
    return (
      <View
        accessible
        role="img"
        aria-label={withName(player, t('unanswered', 'Obesvarad'))}
        style={[styles.mark, look]}
      />
    );
  }
  const isRight = mark === 1;
  return (
    <View
      accessible
      role="img"
      aria-label={withName(player, isRight ? t('right', 'Rätt') : t('wrong', 'Fel'))}
      style={styles.mark}
    >
      <RenderIcon
        name={isRight ? 'checkmark' : 'cross'}
        size={rel(18)}
        color={isRight ? baseColors.green : baseColors.red}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  lying: { position: 'absolute', zIndex: 1, pointerEvents: 'none' },
  balloon: { paddingHorizontal: rel(8), paddingVertical: rel(3), borderRadius: rel(10) },
  pointer: { position: 'absolute', left: rel(10), bottom: -6 },
  hours: {
    alignSelf: 'center',
    paddingHorizontal: rel(9),
    borderRadius: 999,
    backgroundColor: 'white',
  },
  mark: {
    width: rel(36),
    height: rel(36),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    backgroundColor: 'white',
  },
  current: { borderWidth: rel(5), borderColor: quizColors.green },
  empty: { backgroundColor: baseColors.gray },
});
