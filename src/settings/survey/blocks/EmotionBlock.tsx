/*
 * Asks for a feeling with a slider below a mascot whose face shows it. On the first question the
 * mascot sleeps, and the slider appears only after the viewer has woken it. `useSleep` moves
 * `frame` until then; afterwards `follow` sets it from the finger's place. That place also picks
 * the nearest alternative, which goes to the caller when it changes.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue, withDelay, withSequence, withTiming } from 'react-native-reanimated';

import { android, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Slider } from '@/ui/fields/Slider';
import { endlessly } from '@/ui/motion';
import { FRAMES } from '../mascot/face';
import { Mascot } from '../mascot/Mascot';
import { SleepLetter } from '../mascot/SleepLetter';
import { useWording } from '../useWording';
import type { BlockProps } from './BlockProps';
import { Label } from './Label';
import { nearestStep, placeBeside, placeOf } from './steps';

const SECOND = 1000;
const FIRST_EMOTION = FRAMES.miserable + (android ? 1 : 0);
/**
 * Sets the height of the track and, halved, the slider's inset, so the two change together.
 */
const TRACK = 30;

/** Lets the mascot sleep and wake up. `frame` tells which frame of its animation is visible. */
function useSleep(startsAsleep: boolean) {
  // Goes only forward, from 'asleep' through 'waking' to 'awake'.
  const [state, setState] = useState<'asleep' | 'waking' | 'awake'>(
    startsAsleep ? 'asleep' : 'awake',
  );
  const frame = useSharedValue<number>(startsAsleep ? 0 : FRAMES.waiting);
  useEffect(() => {
    const to = (target: number) => withTiming(target, { duration: SECOND });
    if (state === 'asleep') {
      // One breath takes three seconds: one in, one of rest and one out.
      frame.set(endlessly(withSequence(to(FRAMES.breathedIn), withDelay(SECOND, to(0)))));
    }
    if (state !== 'waking') return;
    frame.set(to(FRAMES.woken));
    // The timer lasts as long as the animation above, so the slider takes over `frame` when the
    // mascot has reached the woken frame. Clearing it keeps the state from being set after the
    // block is gone.
    const timer = setTimeout(() => setState('awake'), SECOND);
    return () => clearTimeout(timer);
  }, [frame, state]);
  // A second press during waking changes nothing, so the animation and its timer don't start
  // again.
  const wake = () => setState((now) => (now === 'asleep' ? 'waking' : now));
  return { frame, isAwake: state === 'awake', wake };
}

/** A slider for a feeling. The face follows the finger, but the knob jumps from step to step. */
export function EmotionBlock({ heading, steps, index, setAnswer }: BlockProps) {
  const t = useTexts('survey.general');
  const wordsOf = useWording();
  const { frame, isAwake, wake } = useSleep(index === 0);
  const [step, setStep] = useState<number | null>(null);
  // The step that was chosen last. A ref, because a finger moves many times between two redraws.
  const told = useRef(step);

  const follow = (place: number) => {
    // Place 0 gives the first emotion and place 100 the last frame, with all places between them
    // spread evenly.
    frame.set(FIRST_EMOTION + (place / 100) * (FRAMES.last - FIRST_EMOTION));
    const nearest = nearestStep(place, steps.length);
    // Of six alternatives, places 41 to 50 all belong to index 2, so a finger moving through them
    // reports it once. The second test also covers an empty list.
    if (nearest === told.current || !steps[nearest]) return;
    told.current = nearest;
    setStep(nearest);
    setAnswer(steps[nearest]);
  };

  // With six or more alternatives the knob waits in the middle, with fewer at the left end. This
  // is only where it rests: no answer is given until the viewer moves it.
  const untouched = steps.length >= 6 ? 50 : 0;
  const thumbAt = step === null ? untouched : placeOf(step, steps.length);
  const drag = t('drag_slider', 'Dra för att välja');
  const label = step === null ? drag : wordsOf(steps[step]);
  const wakeUp = t('wake_up', 'Väck mig!!');
  return (
    <View style={styles.block}>
      <Mascot size={160} frame={frame} />
      <Label isFaint={!isAwake}>{isAwake ? label : wakeUp}</Label>
      {isAwake ? (
        <Slider
          label={heading || label}
          min={0}
          max={100}
          value={thumbAt}
          valueText={label}
          onChange={follow}
          neighbour={(by) => placeBeside(thumbAt, by, steps.length)}
          thumb={<View style={styles.thumb} />}
          inset={TRACK / 2}
          style={styles.slider}
          trackStyle={styles.track}
        />
      ) : (
        <>
          <View style={styles.slider} />
          <SleepLetter />
          <Pressable
            role="button"
            aria-label={wakeUp}
            onPress={() => {
              wake();
              screenReader.say(drag);
            }}
            style={StyleSheet.absoluteFill}
          />
        </>
      )}
    </View>
  );
}

/**
 * While the mascot sleeps, an empty view with the `slider` style holds the slider's place, so
 * nothing moves when it appears.
 */
const styles = StyleSheet.create({
  block: { alignItems: 'center' },
  slider: { width: 0.7 * width, height: 44 },
  track: { height: TRACK, backgroundColor: baseColors.lightpink },
  thumb: {
    width: 22,
    height: 22,
    borderRadius: 11,
    backgroundColor: 'white',
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.3)',
  },
});
