/*
 * Shows the step where the viewer types an email address, and asks for a code to be sent there.
 * The address is checked on the device first, and only a well-formed one goes through `take` to
 * the service. `isWrong` serves both checks: it marks the field, shows the error line, and holds
 * back another request until the text is edited.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts';
import { Button } from '../Button';
import { askForEmailCode } from '../roads/withEmail';
import { isEmailAddress, isWorthAnError, withoutFirstBlank } from '../rules/emailAddress';
import { ErrorLine } from '../sheet/ErrorLine';
import { Field } from '../sheet/Field';
import { SheetBody, SheetHeadline } from '../sheet/SheetText';
import { TapArea } from '../sheet/TapArea';
import type { StepProps } from './StepProps';
import { useRoad } from './useRoad';

/** Takes the address that a one-time code goes to. */
export function EnterEmail(props: StepProps) {
  const { open, loading } = props;
  const t = useTexts('login.page_2');
  const take = useRoad(props);
  const [address, setAddress] = useState('');
  const [isWrong, setWrong] = useState(false);

  const edit = (text: string) => {
    setAddress(text);
    setWrong(false);
  };

  async function submit() {
    const checked = withoutFirstBlank(address).toLowerCase();
    setAddress(checked);
    // A malformed address is never sent, but it shows the error only if `isWorthAnError` says so.
    // Otherwise this also clears an earlier error.
    if (!isEmailAddress(checked)) return setWrong(isWorthAnError(checked));
    // An address that was refused isn't sent again before it has been edited.
    if (isWrong) return;
    // Only a refusal of the address marks the field. After any other outcome `isWrong` stays
    // false, so the viewer can press again with the same address.
    const { isRefused } = await take(askForEmailCode(checked));
    if (isRefused) setWrong(true);
  }

  return (
    <TapArea>
      <SheetHeadline>{t('headline', 'Fyll i din e-postadress')}</SheetHeadline>
      <SheetBody>
        {t(
          'body',
          'Vi kommer att skicka en engångskod till den e-postadress du anger. Du behöver inget lösenord!\n\nOm du har loggat in tidigare i Vidora eller Pixlo kan du använda samma e-postadress.',
        )}
      </SheetBody>
      <Field
        open={open}
        label={t('email_input', 'E-POSTADRESS')}
        isWrong={isWrong}
        inputMode="email"
        autoComplete="email"
        value={address}
        onChangeText={edit}
        onBlur={() => setAddress((text) => text.toLowerCase())}
        onSubmitEditing={() => void submit()}
      />
      <ErrorLine>{isWrong && t('email_error', 'Ogiltig e-postadress')}</ErrorLine>
      <Button
        label={t('btn_continue', 'Fortsätt')}
        color="black"
        tcolor="white"
        angleRight
        loading={loading}
        style={styles.button}
        onPress={() => void submit()}
      />
    </TapArea>
  );
}

const styles = StyleSheet.create({ button: { marginTop: rel(20) } });
