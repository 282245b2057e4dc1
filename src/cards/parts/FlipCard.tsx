import { useRef, useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { screenReader } from '@/device/screen/screenReader';
import { Pressable } from '@/ui/controls/Pressable';
import { boxOf } from './cardSizes';
import { Layout, titleOf, type FaceCard } from './Layout';

const TURN = 500;

interface SideProps {
  /** 0 for the front, 1 for the back, and between them during a turn. */
  turn: SharedValue<number>;
  /** The value of `turn` at which this side can be seen. */
  facing: 0 | 1;
  isUp: boolean;
  children: ReactNode;
}

function Side({ turn, facing, isUp, children }: SideProps) {
  const style = useAnimatedStyle(() => {
    const away = turn.get() - facing;
    return {
      opacity: Math.abs(away) < 0.5 ? 1 : 0,
      transform: [{ perspective: 1400 }, { rotateY: `${away * 180}deg` }],
    };
  });
  return (
    <Animated.View aria-hidden={!isUp} style={[styles.side, style]}>
      {children}
    </Animated.View>
  );
}

const factsOf = ({ infoValues = [] }: FaceCard) =>
  infoValues
    .map(({ showLabel, labelText, infoValue }) =>
      showLabel ? `${labelText} ${infoValue}` : infoValue,
    )
    .join('\n');

interface Props {
  card: FaceCard;
  width: number;
  sn: number;
  /**
   * Whether this is the card that the viewer has just enlarged. The same tap mustn't turn it too.
   */
  isSingle?: boolean;
}

/** A large card. A tap turns it over, unless it is already turning. */
export function FlipCard({ card, width, sn, isSingle }: Props) {
  const [shownAt] = useState(Date.now);
  const lockedAt = useRef(isSingle ? shownAt : 0);
  const [isTurned, setTurned] = useState(false);
  const turn = useSharedValue(0);

  const flip = () => {
    if (Math.abs(Date.now() - lockedAt.current) < TURN) return;
    lockedAt.current = Date.now();
    turn.set(withTiming(isTurned ? 0 : 1, { duration: TURN }));
    setTurned(!isTurned);
    screenReader.say(isTurned ? titleOf(card) : factsOf(card));
  };

  return (
    <Pressable role="button" testID="flip-card" onPress={flip} style={boxOf(width)}>
      <Side turn={turn} facing={1} isUp={isTurned}>
        <Layout side="back" card={card} width={width} sn={sn} />
      </Side>
      <Side turn={turn} facing={0} isUp={!isTurned}>
        <Layout card={card} width={width} sn={sn} isSingle={isSingle} isBig />
      </Side>
    </Pressable>
  );
}

const styles = StyleSheet.create({ side: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
