/*
 * Draws the page that `EmailCode` and `PhoneCode` share, and keeps no state. What is typed goes to
 * `code.enter`, which sends the first complete code by itself; the keyboard's submit and the
 * button both go to `code.submit`. The outcome comes back as `code.problem` and `code.round`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import type { Texts } from '@/core/texts/texts';
import { CodeInput } from '@/ui/fields/CodeInput';
import { ContinueButton } from '../../parts/sheet/ContinueButton';
import { ErrorLine } from '../../parts/sheet/ErrorLine';
import { SheetBody, SheetHeadline } from '../../parts/sheet/SheetText';
import { TapArea } from '../../parts/sheet/TapArea';
import { NoAnswer } from '../../parts/sheet/NoAnswer';
import type { StepProps } from '../steps/StepProps';
import type { useCode } from './useCode';

interface Props extends Pick<StepProps, 'open' | 'loading' | 'isUnanswered'> {
  t: Texts;
  headline: string;
  body: string;
  type: 'email' | 'sms';
  /**
   * The caller owns this state, because it also decides which request checks the code.
   */
  code: ReturnType<typeof useCode>;
  /** Shown below the button. */
  children: ReactNode;
}

/** The page to type a code from a mail or an SMS. */
export function CodePage({ t, headline, body, type, code, children, ...step }: Props) {
  // The keys must match the values of `code.problem`, which picks the text below. null shows no
  // text.
  const texts = {
    wrong: t('code_error', 'Ogiltig kod'),
    replaced: t('code_replaced', 'Koden går inte att använda igen. Vi har skickat en ny kod.'),
  };
  // `round` is the key of the boxes, so a new round mounts them again, empty. Only 'wrong' marks
  // them; 'replaced' just shows its text. `nr` must equal `DIGITS` in `useCode`, or a full entry
  // would count as wrong.
  return (
    <TapArea>
      <SheetHeadline>{headline}</SheetHeadline>
      <SheetBody>{body}</SheetBody>
      <View style={styles.code}>
        <CodeInput
          key={code.round}
          nr={6}
          type={type}
          open={step.open}
          aria-label={headline}
          showErr={code.problem === 'wrong' ? [true] : []}
          onChange={code.enter}
          onSubmit={code.submit}
        />
      </View>
      <ErrorLine>{code.problem && texts[code.problem]}</ErrorLine>
      <NoAnswer isUnanswered={step.isUnanswered} />
      <ContinueButton t={t} loading={step.loading} onPress={code.submit} />
      {children}
    </TapArea>
  );
}

const styles = StyleSheet.create({
  code: { marginTop: rel(20) },
});
