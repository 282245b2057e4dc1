import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentRef,
  type RefObject,
} from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { ios, isPhone, rel, width } from '@/core/deviceMetrics';
import { keyboard } from '@/device/keyboard/keyboard';
import { onceMounted } from '@/device/keyboard/onceMounted';
import { facts } from '@/device/system/facts';
import { Pressable } from '../controls/Pressable';
import { TextInput } from './TextInput';
import { B } from '../text/textStyles';

interface Props {
  /** How many digits the code has. */
  nr: number;
  /** If the list has any entry, the boxes are marked as wrong. */
  showErr?: readonly unknown[];
  /** Called with the digits so far, at first with none. */
  onChange?: (code: string) => void;
  /** Called when the viewer presses Enter at a computer. */
  onSubmit?: () => void;
  /** Opens the keyboard as soon as this is true, unless the viewer has already typed digits. */
  open?: boolean;
  /** How the code is sent. With "sms", an iPhone offers to fill it in from the message. */
  type?: 'email' | 'sms';
  'aria-label'?: string;
}

/** Whether the viewer types on a real keyboard, which doesn't close after the last digit. */
const isAtComputer = () => facts.os === 'web' && !keyboard.height();

const digitsIn = (text: string) => text.replace(/\D/g, '');

type Field = RefObject<ComponentRef<typeof TextInput> | null>;

function openKeyboard({ current: field }: Field) {
  // On Android, the back button closes the keyboard, but the field keeps the focus. Focusing it
  // again then does nothing, so it loses the focus first.
  if (field?.isFocused() && !keyboard.height()) field.blur();
  field?.focus();
}

/**
 * A row of boxes, one for each digit of a code. Two hidden fields take what the viewer types: one
 * adds digits at the end, the other replaces earlier ones.
 */
export function CodeInput({
  nr,
  showErr = [],
  onChange,
  onSubmit,
  open = false,
  type = 'email',
  'aria-label': label,
}: Props) {
  const [code, setCode] = useState('');
  const [active, setActive] = useState<number | null>(null);
  /**
   * When the viewer changes digits inside the code: the whole code `before` the change, the first
   * `box` that changes, and the `digits` typed so far.
   */
  const [correction, setCorrection] = useState({ box: 0, before: '', digits: '' });
  const mainField: Field = useRef(null);
  const correctionField: Field = useRef(null);

  const report = useEffectEvent((entry: string) => onChange?.(entry));
  // Report at once: `useEffect` may be too late for an Enter right after the last digit.
  useLayoutEffect(() => report(code), [code]);

  const start = useEffectEvent(() => {
    if (code) return;
    setActive(0);
    mainField.current?.focus();
  });
  useEffect(() => (open ? onceMounted(start) : undefined), [open]);

  /** `next` is the box for the next digit. */
  function show(entry: string, next: number) {
    setCode(entry);
    setActive(entry && next < nr ? next : null);
    if (next < nr) return;
    // At a computer, the viewer may press Enter now.
    if (isAtComputer()) mainField.current?.focus();
    else Keyboard.dismiss();
  }

  // On a phone, Enter only closes the keyboard, perhaps amid the code.
  const submit = () => {
    if (isAtComputer()) onSubmit?.();
    else Keyboard.dismiss();
  };

  function enter(text: string) {
    let digits = digitsIn(text);
    // A pasted code replaces what was there.
    if (digits.length >= code.length + nr) digits = digits.slice(-nr);
    // At a computer, the viewer may type on after a wrong code. Then a new one begins.
    if (digits.length > nr && isWrong && active === null) digits = digits.slice(nr);
    // If the code is complete, a new digit replaces the last one.
    if (digits.length > nr) digits = digits.slice(0, nr - 1) + digits[nr];
    show(digits, digits.length);
  }

  function correct(text: string) {
    const { box, before } = correction;
    const digits = digitsIn(text);
    if (digits.length >= correction.digits.length + nr) return show(digits.slice(-nr), nr);
    const next = box + digits.length;
    setCorrection({ box, before, digits });
    show((before.slice(0, box) + digits + before.slice(next)).slice(0, nr), next);
  }

  function pressBox(box: number) {
    const isLast = box === nr - 1;
    const mayCorrect = code !== '' && !isLast && box <= code.length;
    setCorrection({ box, before: code, digits: '' });
    setActive(mayCorrect || isLast ? box : null);
    openKeyboard(mayCorrect ? correctionField : mainField);
  }

  const goOn = () => {
    setActive(Math.min(code.length, nr - 1));
    openKeyboard(mainField);
  };

  const isWrong = showErr.length > 0;
  // A pasted code may contain blanks, and is added behind the old code, so the field takes more
  // than `nr` characters.
  const room = 3 * nr;
  return (
    // An iPhone's screen reader presses the middle of the field, which is between two boxes, so the
    // whole row can be pressed.
    <Pressable accessible={false} tabIndex={-1} onPress={goOn} style={styles.row}>
      <TextInput
        {...hidden}
        ref={mainField}
        aria-label={label}
        autoComplete={ios && type === 'sms' ? 'one-time-code' : 'off'}
        value={code}
        maxLength={room}
        onChangeText={enter}
        onSubmitEditing={submit}
      />
      <View {...unheard} style={styles.hidden}>
        <TextInput
          {...hidden}
          ref={correctionField}
          tabIndex={-1}
          aria-label={label}
          autoComplete="off"
          value={correction.digits}
          maxLength={room}
          onChangeText={correct}
          onSubmitEditing={submit}
        />
      </View>
      {Array.from({ length: nr }, (_, box) => (
        <Pressable
          key={box}
          aria-hidden
          // The Tab key skips the boxes, because a hidden field takes what is typed.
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

// A box is about 50 wide on a phone. On a tablet, `rel` changes nothing, so the division by `width`
// makes the boxes narrower on a wider screen: 83 on a screen of 768, and 62 on a screen of 1024.
// They are at least 34 wide, so that a digit fits.
const boxWidth = Math.max(34, rel(((isPhone ? 50 : 150) * 430) / width));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: rel(6) },
  // The fields lie behind the boxes and not off the screen, because the page may scroll to the
  // field that has the focus.
  hidden: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    color: 'transparent',
    pointerEvents: 'none',
  },
  box: {
    width: boxWidth,
    // On the smallest phones, six boxes don't fit side by side.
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

/**
 * Hides `correctionField` from the screen readers of phones. In a browser these props do nothing.
 * That is right: a field that has the focus must not be hidden there.
 */
const unheard = {
  accessibilityElementsHidden: true,
  importantForAccessibility: 'no-hide-descendants',
} as const;

const hidden = {
  style: styles.hidden,
  keyboardType: 'number-pad',
  // An iPhone needs the caret to know how far to scroll. There it is only transparent.
  caretHidden: !ios,
  // In a browser, the field keeps the focus after Enter. Phones put the keyboard away.
  blurOnSubmit: false,
  submitBehavior: 'blurAndSubmit',
  autoCorrect: false,
  selectionColor: 'transparent',
  underlineColorAndroid: 'transparent',
} as const;
