import { playedLife } from './life';
import { beneath, part, turn } from './phone';

/** Stands in for the native code of `@react-native-community/datetimepicker`. */

interface Dialog {
  value: number;
  answer(result: object): void;
}

export const playedPickers = part('pickers', () => ({
  /** The dialog that is open on an Android phone. */
  dialog: undefined as Dialog | undefined,
}));

const ACTION = 'dateSetAction';

async function open({ value }: Pick<Dialog, 'value'>): Promise<object> {
  await turn();
  if (!playedLife.hasWindow) throw new Error('Tried to open a dialog without an Activity');
  return new Promise((answer) => {
    // A dialog that is open already only shows the new value. Its answer goes to the first call.
    if (playedPickers.dialog) playedPickers.dialog.value = value;
    else playedPickers.dialog = { value, answer };
  });
}

export const DatePicker = { open };

/** The viewer chooses a date in an Android phone's dialog, or closes it. */
export function answerDialog(date?: Date): void {
  const { dialog } = playedPickers;
  if (!dialog) throw new Error('No dialog is open');
  playedPickers.dialog = undefined;
  const chosen = date && { action: ACTION, timestamp: date.getTime(), utcOffset: 0 };
  dialog.answer(chosen ?? { action: 'dismissedAction' });
}

const SPIN = 1000;

interface Wheel {
  props: { onChange?(event: object): void; onTouchStart?(): void; onTouchEnd?(): void };
}

/** The viewer turns an iPhone's wheel, which tells its date only once it stands still. */
export function spinWheel({ props }: Wheel, date: Date): void {
  props.onTouchStart?.();
  props.onTouchEnd?.();
  const nativeEvent = { timestamp: date.getTime(), utcOffset: 0 };
  beneath('setTimeout')(() => props.onChange?.({ nativeEvent }), SPIN);
}
