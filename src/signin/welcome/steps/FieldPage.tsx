/*
 * Lays out a headline, a text, one input field, its messages and a button for the steps that ask
 * for an address or a number. It keeps no state: the calling step owns the value and the checks.
 */
import type { ComponentProps } from 'react';

import type { Texts } from '@/core/texts/texts';
import { ContinueButton } from '../../parts/sheet/ContinueButton';
import { ErrorLine } from '../../parts/sheet/ErrorLine';
import { Field } from '../../parts/sheet/Field';
import { SheetBody, SheetHeadline } from '../../parts/sheet/SheetText';
import { TapArea } from '../../parts/sheet/TapArea';
import { NoAnswer } from '../../parts/sheet/NoAnswer';

/**
 * What isn't named below, such as `value` and `isWrong`, passes unchanged to `Field`.
 */
interface Props extends ComponentProps<typeof Field> {
  t: Texts;
  headline: string;
  body: string;
  /** Shown only while `isWrong` is true. */
  error: string;
  loading: boolean;
  isUnanswered: boolean;
  submit: () => Promise<void>;
}

/** A step that asks for an address or a number, to which a code is then sent. */
export function FieldPage({
  t,
  headline,
  body,
  error,
  loading,
  isUnanswered,
  submit,
  ...field
}: Props) {
  // Shared by the keyboard's submit key and the button. The promise is dropped, so `submit` must
  // handle its own failures.
  const send = () => void submit();
  return (
    <TapArea>
      <SheetHeadline>{headline}</SheetHeadline>
      <SheetBody>{body}</SheetBody>
      <Field {...field} onSubmitEditing={send} />
      <ErrorLine>{field.isWrong && error}</ErrorLine>
      <NoAnswer isUnanswered={isUnanswered} />
      <ContinueButton t={t} loading={loading} onPress={send} />
    </TapArea>
  );
}
