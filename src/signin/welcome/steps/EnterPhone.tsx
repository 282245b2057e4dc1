/*
 * Asks for a phone number, starting from the one already stored, and requests an SMS code for it.
 * `edit` cleans what is typed, `submit` completes it with `fullPhone` and checks it, and
 * `askForPhoneCode` sends it through `run`. An incomplete number and one that the service refuses
 * show the same error line. Other failures go to the recovery in `useStepAction`.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { globalStore } from '@/core/store/globalStore';
import { useTexts } from '@/core/texts/texts';
import { P } from '@/ui/text/textStyles';
import { askForPhoneCode } from '../stepActions/withPhone';
import { cleanPhone, fullPhone, isWholePhoneNumber } from '../../state/rules/phoneNumber';
import { sheetColors } from '../../parts/sheet/sheetColors';
import { FieldPage } from './FieldPage';
import type { StepProps } from './StepProps';
import { useStepAction } from './useStepAction';

/**
 * Passed to `useState` as a function, so the store is read once, when the step appears. Later
 * changes in the store don't overwrite what the viewer types.
 */
const storedPhone = () => globalStore.getState().tmpUser.user.phone ?? '';

/** Asks for the viewer's Swedish mobile number. Whoever signs in by e-mail needs one to vote. */
export function EnterPhone(props: StepProps) {
  const { open, loading, isUnanswered } = props;
  const t = useTexts('login.page_5');
  const run = useStepAction(props);
  const [phone, setPhone] = useState(storedPhone);
  const [isWrong, setWrong] = useState(false);

  const edit = (text: string) => {
    const cleaned = cleanPhone(text);
    // The error stays if the edit leaves the same cleaned number, because that is still the number
    // found wrong. An empty field clears it in any case.
    if (!cleaned || cleaned !== phone) setWrong(false);
    setPhone(cleaned);
  };

  async function submit() {
    // `run` ignores a press while loading, but without this line the press would still rewrite the
    // field and clear the error.
    if (loading) return;
    const full = fullPhone(phone);
    setPhone(full);
    if (!isWholePhoneNumber(full)) return setWrong(true);
    // Unlike `EnterEmail`, this step lets an unchanged number be sent again after a refusal. The
    // old error goes away while the new request runs.
    setWrong(false);
    const { isRefused } = await run(askForPhoneCode(full));
    if (isRefused) setWrong(true);
  }

  return (
    <FieldPage
      t={t}
      headline={t('headline', 'Fyll i ditt mobilnummer')}
      body={t(
        'body',
        'För att kunna rösta i programmet behöver du ange ditt mobilnummer. Du kan endast ha ett svenskt mobilnummer kopplat till ditt konto.',
      )}
      open={open}
      label={t('phone_input', 'MOBILNUMMER')}
      isWrong={isWrong}
      error={t('phone_error', 'Ogiltigt mobilnummer')}
      before={<P style={styles.country}>+46</P>}
      inputMode="numeric"
      autoComplete="tel"
      value={phone}
      onChangeText={edit}
      loading={loading}
      isUnanswered={isUnanswered}
      submit={submit}
    />
  );
}

/**
 * iOS rounds the background of a text only if its overflow is hidden, so `borderRadius` needs that
 * line to have an effect.
 */
const styles = StyleSheet.create({
  country: {
    paddingVertical: rel(4),
    paddingHorizontal: rel(8),
    borderRadius: rel(6),
    overflow: 'hidden',
    fontSize: rel(16),
    lineHeight: rel(20),
    color: sheetColors.ink,
    backgroundColor: sheetColors.paper,
  },
});
