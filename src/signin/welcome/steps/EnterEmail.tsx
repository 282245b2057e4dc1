/*
 * Keeps the typed address and one flag that says it is wrong. `submit` checks the address locally
 * before `run` asks for a code. A failed check and a refusal by the service both end in that flag,
 * which `FieldPage` turns into the error line, and an edit clears it. A successful request leads
 * on through the step in its result, which `useStepAction` shows.
 */
import { useState } from 'react';

import { useTexts } from '@/core/texts/texts';
import { askForEmailCode } from '../stepActions/withEmail';
import { isEmailAddress, isWorthAnError, withoutFirstBlank } from '../../state/rules/emailAddress';
import { FieldPage } from './FieldPage';
import type { StepProps } from './StepProps';
import { useStepAction } from './useStepAction';

/** Asks for the address to which a code is sent. */
export function EnterEmail(props: StepProps) {
  const { open, loading, isUnanswered } = props;
  const t = useTexts('login.page_2');
  const run = useStepAction(props);
  const [address, setAddress] = useState('');
  const [isWrong, setWrong] = useState(false);

  // Clearing the flag does more than hide the error: `submit` stops while it is set, so this also
  // allows the next attempt.
  const edit = (text: string) => {
    setAddress(text);
    setWrong(false);
  };

  async function submit() {
    // Work with `checked` from here on: `setAddress` takes effect at the next render, so `address`
    // still holds the old text during this call.
    const checked = withoutFirstBlank(address).toLowerCase();
    setAddress(checked);
    // An address that fails the check is not sent, but the error appears only if `isWorthAnError`
    // says so. Otherwise the press ends without a message.
    if (!isEmailAddress(checked)) return setWrong(isWorthAnError(checked));
    // A refused address isn't sent again until it has changed.
    if (isWrong) return;
    const { isRefused } = await run(askForEmailCode(checked));
    if (isRefused) setWrong(true);
  }

  return (
    <FieldPage
      t={t}
      headline={t('headline', 'Fyll i din e-postadress')}
      body={t(
        'body',
        'Vi kommer att skicka en engångskod till den e-postadress du anger. Du behöver inget lösenord!\n\nOm du har loggat in tidigare i Vidora eller Pixlo kan du använda samma e-postadress.',
      )}
      open={open}
      label={t('email_input', 'E-POSTADRESS')}
      isWrong={isWrong}
      error={t('email_error', 'Ogiltig e-postadress')}
      inputMode="email"
      autoComplete="email"
      value={address}
      onChangeText={edit}
      onBlur={() => setAddress((text) => text.toLowerCase())}
      loading={loading}
      isUnanswered={isUnanswered}
      submit={submit}
    />
  );
}
