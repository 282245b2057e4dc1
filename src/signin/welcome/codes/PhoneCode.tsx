/*
 * Connects the code page to the check of a code from an SMS, and adds a way to ask for another
 * one. Typed codes go through `useCode` to `redeemPhoneCode`. A resend goes past `useCode`, so it
 * changes neither the boxes nor the problem shown.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { B, P } from '@/ui/text/textStyles';
import { redeemPhoneCode, resendPhoneCode } from '../stepActions/withPhone';
import { groupedPhone } from '../../state/rules/phoneNumber';
import { EnteredBar } from '../../parts/sheet/EnteredBar';
import { sheetColors } from '../../parts/sheet/sheetColors';
import { Step } from '../../state/Step';
import { removePhone } from '../../state/tmpUserActions';
import type { StepProps } from '../steps/StepProps';
import { useStepAction } from '../steps/useStepAction';
import { CodePage } from './CodePage';
import { useCode } from './useCode';

export function PhoneCode(props: StepProps) {
  const t = useTexts('login.page_6');
  const dispatch = useDispatch();
  const phone = useAppSelector(({ tmpUser }) => tmpUser.user.phone) ?? '';
  const run = useStepAction(props);
  const code = useCode(props.loading, (entry) => run(redeemPhoneCode(entry)));
  // Nothing sets this back to false, so the button to resend returns only when the page is mounted
  // again.
  const [isResent, setResent] = useState(false);

  // After a resend, `useCode` doesn't begin a new round. If a first code was already sent
  // automatically, the next one waits for a press.
  const resend = async () => {
    const { isRefused } = await run(resendPhoneCode());
    // `isRefused` is optional, and only an explicit false counts as sent. With undefined, as when
    // nobody answered, the button stays for another try.
    if (isRefused === false) setResent(true);
  };
  // Removes the number from the record before the step changes, so `phone` may be empty for a last
  // render here.
  const change = () => {
    dispatch(removePhone());
    props.goStep(Step.phone);
  };
  return (
    <CodePage
      t={t}
      headline={t('headline', 'Fyll i koden som skickats till dig via SMS')}
      body={t('body', 'Det kan ta några minuter innan SMS:et kommer fram.')}
      type="sms"
      code={code}
      open={props.open}
      loading={props.loading}
      isUnanswered={props.isUnanswered}
    >
      {isResent ? (
        <P style={styles.resend}>{t('code_resent', 'Vi har skickat en ny kod.')}</P>
      ) : (
        <P role="button" style={styles.resend} onPress={() => void resend()}>
          {t('no_code', 'Fick du ingen kod?')}{' '}
          <B style={styles.link}>{t('btn_resend', 'Skicka koden igen')}</B>
        </P>
      )}
      <EnteredBar
        label={t('your_number', 'Telefonnummer du angett')}
        value={groupedPhone(phone)}
        change={t('btn_change', 'Ändra')}
        onChange={change}
      />
    </CodePage>
  );
}

/**
 * `resend` styles both the button and the message that takes its place, so the two keep the same
 * spacing and text size.
 */
const styles = StyleSheet.create({
  resend: {
    marginTop: rel(16),
    paddingVertical: rel(8),
    fontSize: rel(16),
    lineHeight: rel(20),
    color: sheetColors.ink,
  },
  link: { textDecorationLine: 'underline' },
});
