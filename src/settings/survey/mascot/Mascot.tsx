/*
 * Draws a heart whose face follows one animated number. `frame` is turned into a pose once, and
 * each feature derives its own outline from that shared pose, so eyes, mouth and tears stay in
 * step. The changes go through animated props and styles and need no React render.
 */
import { memo, type ComponentProps } from 'react';
import Animated, {
  useAnimatedProps,
  useAnimatedStyle,
  useDerivedValue,
  type DerivedValue,
  type SharedValue,
} from 'react-native-reanimated';
import { Path, Polygon, Svg } from 'react-native-svg';

import { HEART_HEIGHT, HEART_WIDTH, heartTriangles } from '@/assets/heartTriangles';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { PINK } from '../pink';
import { brows, cheeks, eyes, mouth, poseAt, pupils, tears, tongue, type Pose } from './face';

/**
 * A plain `Path` can't take animated props.
 */
const AnimatedPath = Animated.createAnimatedComponent(Path);

const INK = baseColors.black;
const pen = { stroke: INK, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
const shades = juryColors(PINK).heart;

interface FeatureProps extends Pick<
  ComponentProps<typeof Path>,
  'fill' | 'stroke' | 'strokeWidth'
> {
  pose: DerivedValue<Pose>;
  /**
   * Called within an animated worklet, so the function passed here must be a worklet too.
   */
  outline: (pose: Pose) => string;
}

function Feature({ pose, outline, ...paint }: FeatureProps) {
  const shape = useAnimatedProps(() => ({ d: outline(pose.get()) }));
  return <AnimatedPath {...paint} animatedProps={shape} />;
}

interface Props {
  size: number;
  /** From 0 to 175: asleep, waking up, then from very sad to very happy. */
  frame: SharedValue<number>;
}

/** The heart with a face. Only `frame` moves it. */
export const Mascot = memo(function Mascot({ size, frame }: Props) {
  const pose = useDerivedValue(() => poseAt(frame.get()));
  // With a swell of 1, the heart is drawn at 92 percent of its box.
  const swelling = useAnimatedStyle(() => ({ transform: [{ scale: 0.92 * pose.get().swell }] }));
  // Later shapes cover earlier ones, so the pupils must come after the eyes and the tongue after
  // the mouth. Each triangle also has a stroke in its own colour, which closes the fine gaps
  // between neighbours.
  return (
    <Animated.View aria-hidden testID="mascot" style={[{ width: size, height: size }, swelling]}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${HEART_WIDTH} ${HEART_HEIGHT}`}>
        {heartTriangles.map(({ rest, shade }) => (
          <Polygon
            key={rest}
            points={rest}
            fill={shades?.[shade]}
            stroke={shades?.[shade]}
            strokeWidth={3}
            strokeLinejoin="round"
          />
        ))}
        <Feature pose={pose} outline={cheeks} fill="#FFA9E1" />
        <Feature pose={pose} outline={eyes} fill="white" {...pen} strokeWidth={18} />
        <Feature pose={pose} outline={pupils} fill={INK} />
        <Feature pose={pose} outline={brows} fill="none" {...pen} strokeWidth={22} />
        <Feature pose={pose} outline={mouth} fill={INK} {...pen} strokeWidth={24} />
        <Feature pose={pose} outline={tongue} fill={baseColors.lightred} />
        <Feature pose={pose} outline={tears} fill="#A8DCFF" />
      </Svg>
    </Animated.View>
  );
});
