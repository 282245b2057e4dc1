import { useRef, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector, PointerType } from 'react-native-gesture-handler';

import { adjustable } from './adjustable';

interface Props {
  /** For screen readers. */
  label: string;
  min: number;
  max: number;
  /** The position of the thumb. The parent decides it, so it may differ from the finger's. */
  value: number;
  /** What a screen reader says instead of the number. */
  valueText?: string;
  /** Called with the number that the viewer chooses, also while the finger still moves. */
  onChange: (value: number) => void;
  /** Called when the finger is lifted, and after each step by an arrow key or a screen reader. */
  onRelease?: (value: number) => void;
  /** Returns the value after one step up (1) or down (-1). By default the next whole number. */
  neighbour?: (by: 1 | -1) => number;
  /** The thumb, of any size. Its middle is at the position of `value`. */
  thumb: ReactNode;
  /** How close to each end the middle of the thumb can come. */
  inset?: number;
  /** The area that can be touched. The track is in its middle. */
  style?: StyleProp<ViewStyle>;
  trackStyle?: StyleProp<ViewStyle>;
  /** The colour of the track up to the thumb. */
  fillColor?: string;
}

/**
 * A control to choose a whole number. A touch anywhere on it moves the thumb, and nothing scrolls
 * meanwhile.
 */
export function Slider(props: Props) {
  const { label, min, max, value, valueText, onChange, onRelease, inset = 0, fillColor } = props;
  const length = useRef(0);
  const underFinger = useRef<number | null>(null);
  const within = (number: number) => Math.max(min, Math.min(max, number));

  const follow = ({ x, pointerType }: { x: number; pointerType: PointerType }) => {
    // In a browser, Enter and the space bar count as a touch in the middle.
    if (pointerType === PointerType.KEY) return;
    const share = (x - inset) / Math.max(1, length.current - 2 * inset);
    const number = within(Math.round(min + share * (max - min)));
    if (number === underFinger.current) return;
    underFinger.current = number;
    onChange(number);
  };
  const letGo = () => {
    const number = underFinger.current;
    underFinger.current = null;
    if (number !== null) onRelease?.(number);
  };
  // Keep these two statements apart. In one chain with `Gesture`, the compiler would turn `follow`
  // and `letGo` into worklets: functions for the thread that draws.
  const pan = Gesture.Pan().runOnJS(true).minDistance(0);
  // eslint-disable-next-line react-hooks/refs -- they run at a touch, not while drawing
  const drag = pan.onBegin(follow).onStart(follow).onUpdate(follow).onFinalize(letGo);

  const step = (by: 1 | -1) => {
    const number = within(props.neighbour?.(by) ?? value + by);
    onChange(number);
    onRelease?.(number);
  };
  const share = max > min ? (within(value) - min) / (max - min) : 0;
  const way = `${share * 100}%` as const;

  return (
    <GestureDetector gesture={drag}>
      <View
        collapsable={false}
        {...adjustable({
          label,
          value: valueText ?? String(value),
          step,
          across: { min, max, now: value },
        })}
        onLayout={({ nativeEvent }) => void (length.current = nativeEvent.layout.width)}
        style={[styles.area, props.style]}
      >
        <View style={[styles.track, { paddingHorizontal: inset }, props.trackStyle]}>
          {!!fillColor && (
            <View
              style={{
                width: way,
                marginLeft: -inset,
                paddingLeft: inset,
                boxSizing: 'content-box',
                backgroundColor: fillColor,
              }}
            />
          )}
        </View>
        <View style={[styles.rail, { left: inset, right: inset }]}>
          <View testID="thumb" style={[styles.thumb, { left: way }]}>
            {props.thumb}
          </View>
        </View>
      </View>
    </GestureDetector>
  );
}

/** The width of the box that centres the thumb, larger than any thumb. */
const ROOM = 120;

const styles = StyleSheet.create({
  area: { minHeight: 44, justifyContent: 'center' },
  track: { flexDirection: 'row', borderRadius: 999, overflow: 'hidden', pointerEvents: 'none' },
  rail: { position: 'absolute', top: 0, bottom: 0, pointerEvents: 'none' },
  thumb: {
    width: ROOM,
    height: '100%',
    marginLeft: -ROOM / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
