import { Keyboard, TextInput } from 'react-native';

import { beneath, isAndroid, part, tellCode, turn } from './phone';

/**
 * The keyboard with the fields that open it, and the native half of `react-native-keyboard-controller`.
 */

const HEIGHT = 300;
/** How long it slides up or down. */
const SLIDE = 250;

export const playedKeyboard = part('keyboard', () => ({
  /** Where it is, or where it slides. */
  height: 0,
}));

let sliding: ReturnType<typeof setTimeout> | undefined;

/** It also tells when another field takes it over. */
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

/** As the app's code believes. */
let focused: Field | undefined;
/** The one for which the keyboard is open. */
let written: Field | undefined;
/** Those that Android may not have mounted yet. */
const fresh = new WeakSet<Field>();

async function tellField(field: Field, event: 'onFocus' | 'onBlur') {
  await turn();
  field.props[event]?.({ nativeEvent: { target: field }, persist() {} });
}

function leave(field: Field): boolean {
  if (focused !== field) return false;
  focused = written = undefined;
  // The next field may take it over.
  beneath('setTimeout')(() => written || (playedKeyboard.height && slide(0)));
  return true;
}

/** Lets the app's fields have the focus. */
export function playFields(): void {
  Object.assign(TextInput.prototype, {
    componentDidMount(this: Field & { focus(): void }) {
      if (this.props.autoFocus) this.focus();
      fresh.add(this);
      // The next frame may begin before the field is handed over.
      requestAnimationFrame(() => requestAnimationFrame(() => fresh.delete(this)));
    },
    /** A field that has gone hears nothing any more. */
    componentWillUnmount(this: Field) {
      leave(this);
    },
    focus(this: Field) {
      // Whoever has the focus isn't asked again, even if the keyboard was closed.
      if (focused === this) return;
      focused = this;
      void tellField(this, 'onFocus');
      // Android obeys before it mounts what came with the order.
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

/** By an Android phone's back button, which leaves the field the focus. */
export function closeKeyboard(): void {
  written = undefined;
  slide(0);
}
