import type { ReactNode } from 'react';
import { ScrollView, TextInput } from 'react-native';

import { hear, isAndroid, part, say } from './phone';

/** The keyboard and the fields that open it: `react-native-keyboard-controller`, as the app uses it. */

const HEIGHT = 300;

export const playedKeyboard = part('keyboard', () => ({ height: 0 }));

interface Field {
  props: { autoFocus?: boolean; onFocus?(event: object): void; onBlur?(event: object): void };
}

let focused: Field | undefined;
/** The one for which the keyboard is open. */
let written: Field | undefined;
/** Those that Android hasn't mounted yet: a frame may mount what there was, and then call back. */
const fresh = new WeakSet<Field>();

function move(height: number) {
  if (playedKeyboard.height === height) return;
  const way = height ? 'Show' : 'Hide';
  say(`keyboardWill${way}`, { height });
  playedKeyboard.height = height;
  say(`keyboardDid${way}`, { height });
}

const touchOf = (target: object) => ({ nativeEvent: { target }, persist() {} });

/** Lets the app's fields have the focus. */
export function playFields(): void {
  Object.assign(TextInput.prototype, {
    componentDidMount(this: Field & { focus(): void }) {
      if (this.props.autoFocus) this.focus();
      fresh.add(this);
      requestAnimationFrame(() => requestAnimationFrame(() => fresh.delete(this)));
    },
    componentWillUnmount(this: Field & { blur(): void }) {
      this.blur();
    },
    /** Android doesn't know the field yet for which a command comes with its frame. */
    focus(this: Field) {
      if (focused === this) return;
      focused = this;
      this.props.onFocus?.(touchOf(this));
      if (isAndroid() && fresh.has(this)) return;
      written = this;
      move(HEIGHT);
    },
    blur(this: Field) {
      if (focused !== this) return;
      focused = written = undefined;
      this.props.onBlur?.(touchOf(this));
      // The next field may take it over.
      setTimeout(() => written || move(0));
    },
    isFocused(this: Field) {
      return focused === this;
    },
  });
}

export const KeyboardController = { state: () => ({ height: playedKeyboard.height }) };

export const KeyboardEvents = {
  addListener: (name: string, listener: (event: { height: number }) => void) => ({
    remove: hear(name, listener),
  }),
};

export const KeyboardAwareScrollView = ScrollView;
export const KeyboardProvider = ({ children }: { children: ReactNode }) => children;
export const useReanimatedKeyboardAnimation = () => ({
  height: { get: () => -playedKeyboard.height },
});
