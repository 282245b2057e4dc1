import { Keyboard, TextInput } from 'react-native';

import { beneath, isAndroid, part, tellCode, turn } from './phone';

/**
 * Stands in for the keyboard, for the fields that open it, and for the native code of
 * `react-native-keyboard-controller`.
 */

const HEIGHT = 300;
/** How many milliseconds the keyboard slides up or down. */
const SLIDE = 250;

export const playedKeyboard = part('keyboard', () => ({
  /** The keyboard's height at the end of its slide. */
  height: 0,
}));

let sliding: ReturnType<typeof setTimeout> | undefined;

/** The app is told even if the keyboard is already up for another field. */
function slide(height: number) {
  const tell = (moment: string) =>
    tellCode(`KeyboardController::keyboard${moment}${height ? 'Show' : 'Hide'}`, { height });
  playedKeyboard.height = height;
  tell('Will');
  clearTimeout(sliding);
  sliding = beneath('setTimeout')(() => tell('Did'), SLIDE);
}

export const KeyboardController = {
  getConstants: () => ({ keyboardBorderRadius: 0 }),
  setInputMode() {},
  setDefaultMode() {},
  preload() {},
  viewPositionInWindow: async () => ({ x: 0, y: 0 }),
  addListener() {},
  removeListeners() {},
};

interface Field {
  props: { autoFocus?: boolean; onFocus?(event: object): void; onBlur?(event: object): void };
  blur(): void;
}

/** The field that has the focus, as far as the app's code knows. */
let focused: Field | undefined;
/** The field for which the keyboard is open. */
let written: Field | undefined;
/** Fields that Android may not have mounted yet. */
const fresh = new WeakSet<Field>();

async function tellField(field: Field, event: 'onFocus' | 'onBlur') {
  await turn();
  field.props[event]?.({ nativeEvent: { target: field }, persist() {} });
}

function leave(field: Field): boolean {
  if (focused !== field) return false;
  focused = written = undefined;
  // Close the keyboard a moment later, unless another field uses it by then.
  beneath('setTimeout')(() => written || (playedKeyboard.height && slide(0)));
  return true;
}

/** Lets the app's text fields get and lose the focus as on a phone. */
export function playFields(): void {
  Object.assign(TextInput.prototype, {
    componentDidMount(this: Field & { focus(): void }) {
      if (this.props.autoFocus) this.focus();
      fresh.add(this);
      // Android mounts the field a moment later, and until then `focus()` opens no keyboard. The
      // next frame may still begin before the field is mounted, so wait for two.
      requestAnimationFrame(() => requestAnimationFrame(() => fresh.delete(this)));
    },
    /** A field that is removed loses the focus, but gets no `onBlur`. */
    componentWillUnmount(this: Field) {
      leave(this);
    },
    focus(this: Field) {
      // If the field has the focus already, nothing happens: a closed keyboard stays closed.
      if (focused === this) return;
      focused = this;
      void tellField(this, 'onFocus');
      if (isAndroid() && fresh.has(this)) return;
      written = this;
      slide(HEIGHT);
    },
    blur(this: Field) {
      if (leave(this)) void tellField(this, 'onBlur');
    },
    isFocused(this: Field) {
      return focused === this;
    },
  });
  Object.assign(Keyboard, { dismiss: () => focused?.blur() });
}

/** Closes the keyboard as Android's back button does: the field keeps the focus. */
export function closeKeyboard(): void {
  written = undefined;
  slide(0);
}
