import { useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';

import { ios, isPhone, rel, width } from '@/core/deviceMetrics';
import { TextInput } from './TextInput';
import { B } from '../text/textStyles';

interface Props {
  /** How many digits the code has. */
  nr: number;
  /** If the list has any entry, the boxes look wrong. */
  showErr?: readonly unknown[];
  /** Called with the digits so far, at first with none. */
  onChange?: (code: string) => void;
  /** Opens the keyboard at once. */
  open?: boolean;
  /** How the code is sent. */
  type?: 'email' | 'sms';
  'aria-label'?: string;
}

/**
 * A box for each digit of a code. The keys go to two hidden fields: one to type, one to correct. A
 * screen reader meets only the first one.
 */
export function CodeInput({
  nr,
  showErr = [],
  onChange,
  open = false,
  type = 'email',
  'aria-label': label,
}: Props) {
  const [code, setCode] = useState('');
  const [active, setActive] = useState<number | null>(null);
  const [corrected, setCorrected] = useState<number | null>(null);
  const [correction, setCorrection] = useState('');
  const mainField = useRef<ComponentRef<typeof TextInput>>(null);
  const correctionField = useRef<ComponentRef<typeof TextInput>>(null);

  const report = useEffectEvent((entry: string) => onChange?.(entry));
  useEffect(() => report(code), [code]);

  const start = useEffectEvent(() => {
    if (code) return;
    setActive(0);
    mainField.current?.focus();
  });
  useEffect(() => {
    // eslint-disable-next-line react-hooks/set-state-in-effect -- lights the box with the focus
    if (open) start();
  }, [open]);

  function enter(text: string) {
    const digits = text.replace(/\D/g, '');
    // If the code is complete, a new digit replaces the last one.
    const entry = digits.length > nr ? digits.slice(0, nr - 1) + digits[nr] : digits;
    setCode(entry);
    const isComplete = entry.length === nr;
    setActive(entry && !isComplete ? entry.length : null);
    if (isComplete) Keyboard.dismiss();
  }

  function correct(text: string) {
    if (!/^\d+$/.test(text) || corrected === null) return;
    const digit = text.slice(-1);
    setCorrection(digit);
    setCode(code.slice(0, corrected) + digit + code.slice(corrected + 1));
    Keyboard.dismiss();
  }

  function pressBox(box: number) {
    const isLast = box === nr - 1;
    const mayCorrect = code !== '' && !isLast && box <= code.length;
    setCorrection('');
    setCorrected(mayCorrect ? box : null);
    setActive(mayCorrect || isLast ? box : null);
    (mayCorrect ? correctionField : mainField).current?.focus();
  }

  const goOn = () => {
    setCorrected(null);
    setActive(Math.min(code.length, nr - 1));
    mainField.current?.focus();
  };

  const isWrong = showErr.length > 0;
  return (
    // An iPhone's screen reader presses the middle of the field, which is between two boxes.
    <Pressable accessible={false} tabIndex={-1} onPress={goOn} style={styles.row}>
      <TextInput
        {...hidden}
        ref={mainField}
        aria-label={label}
        autoComplete={ios && type === 'sms' ? 'one-time-code' : 'off'}
        value={code}
        // One more, for the digit that replaces the last one.
        maxLength={nr + 1}
        onChangeText={enter}
      />
      <View {...unheard} style={styles.hidden}>
        <TextInput
          {...hidden}
          ref={correctionField}
          tabIndex={-1}
          aria-label={label}
          autoComplete="off"
          value={correction}
          maxLength={nr}
          onChangeText={correct}
        />
      </View>
      {Array.from({ length: nr }, (_, box) => (
        <Pressable
          key={box}
          aria-hidden
          // The field itself gets the keys.
          tabIndex={-1}
          onPress={() => pressBox(box)}
          style={[
            styles.box,
            box < code.length && styles.filled,
            isWrong && styles.wrong,
            box === active && styles.active,
          ]}
        >
          {box < code.length ? (
            <B style={styles.digit}>{code[box]}</B>
          ) : (
            <View
              style={[styles.dot, isWrong && styles.wrongDot, box === active && styles.activeDot]}
            />
          )}
        </Pressable>
      ))}
    </Pressable>
  );
}

// Narrower on a wider screen, but a digit must fit.
const boxWidth = Math.max(34, rel(((isPhone ? 50 : 150) * 430) / width));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: rel(6) },
  // Behind the boxes, because the page may scroll to the element with the focus.
  hidden: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    color: 'transparent',
    pointerEvents: 'none',
  },
  box: {
    width: boxWidth,
    // On the smallest phones, six boxes are wider than the sheet.
    flexShrink: 1,
    aspectRatio: 0.7692307692307692,
    borderRadius: rel(8),
    borderWidth: 2,
    borderColor: '#D9D9D9',
    backgroundColor: 'white',
    alignItems: 'center',
    justifyContent: 'center',
  },
  filled: { borderColor: '#282623' },
  wrong: { borderColor: '#EB6937', backgroundColor: 'rgba(235, 105, 55, 0.18)' },
  active: { borderColor: 'black', backgroundColor: 'rgba(168, 210, 235, 0.8)' },
  digit: { fontSize: rel(24), lineHeight: rel(28) },
  dot: { width: rel(4), height: rel(4), borderRadius: rel(2), backgroundColor: '#D9D9D9' },
  wrongDot: { backgroundColor: '#EB6937' },
  activeDot: { backgroundColor: 'black' },
});

/** Only for phones: in a browser it has the focus while one corrects. */
const unheard = {
  accessibilityElementsHidden: true,
  importantForAccessibility: 'no-hide-descendants',
} as const;

const hidden = {
  style: styles.hidden,
  keyboardType: 'number-pad',
  caretHidden: true,
  autoCorrect: false,
  selectionColor: 'transparent',
  underlineColorAndroid: 'transparent',
} as const;
