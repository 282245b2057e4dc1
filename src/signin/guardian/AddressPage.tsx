/*
 * Takes a guardian's e-mail address, checks it and has askGuardian send the request, after which
 * onSent lets the caller move on. The user's own address and an earlier guardian address are read
 * from the store once, when the page opens. Failures split in two: a refused address marks the
 * field, and other failures show NoAnswer.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { ios, rel } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { globalStore } from '@/core/store/globalStore';
import { useTexts } from '@/core/texts/texts';
import { useDispatch } from '@/core/store/useDispatch';
import { meaningOf } from '@/core/values/failures';
import { baseColors } from '@/ui/colorStyles';
import { Aloud } from '@/ui/text/Aloud';
import { B } from '@/ui/text/textStyles';
import { ContinueButton } from '../parts/sheet/ContinueButton';
import {
  isEmailAddress,
  isWorthAnError,
  mailboxOf,
  withoutFirstBlank,
} from '../state/rules/emailAddress';
import { ErrorLine } from '../parts/sheet/ErrorLine';
import { Field } from '../parts/sheet/Field';
import { NoAnswer } from '../parts/sheet/NoAnswer';
import { sheetColors } from '../parts/sheet/sheetColors';
import { SheetBody, SheetHeadline } from '../parts/sheet/SheetText';
import { TapArea } from '../parts/sheet/TapArea';
import { askGuardian } from './guardianActions';
import { TYPE_EMAIL } from '@/core/contest/appActions';

/** The child's own address. It isn't accepted as the guardian's. */
function ownAddress({ email = '', accounts = [] }: Partial<UserRecord>): string {
  if (email.length > 5) return mailboxOf(email);
  const account = accounts.findLast(({ type }) => type === TYPE_EMAIL);
  return mailboxOf(account?.value ?? '');
}

/**
 * An address given earlier fills the field only if it is valid and isn't the child's own.
 * Otherwise the field starts empty. Mailboxes are compared rather than raw texts, here as in send.
 */
function addresses() {
  const user: Partial<UserRecord> = currentUser(globalStore.getState()) ?? {};
  const given = user.guardianStatus?.guardianEmail?.toLowerCase() ?? '';
  const own = ownAddress(user);
  return { own, given: isEmailAddress(given) && mailboxOf(given) !== own ? given : '' };
}

/** Asks for the address of a guardian, who gets a link to approve the child. */
export function AddressPage({ onSent }: { onSent: () => void }) {
  const t = useTexts('guardian.page_2');
  const dispatch = useDispatch();
  // The function itself is passed, so React calls it for the first render only. A later change in
  // the store therefore neither replaces what is being typed nor moves the value that `address` is
  // compared with below.
  const [{ own, given }] = useState(addresses);
  const [address, setAddress] = useState(given);
  // An untouched prefilled address doesn't count as unsaved, nor does one that was edited and then
  // restored.
  useUnsaved(address !== given);
  const [isWrong, setWrong] = useState(false);
  const [isBusy, setBusy] = useState(false);
  const [isUnanswered, setUnanswered] = useState(false);

  // Lower case matches the prefilled address, which is lowered too. Typing also clears the error,
  // which belongs to the text that was checked before.
  const edit = (text: string) => {
    setAddress(text.toLowerCase());
    setWrong(false);
  };
  async function send() {
    // The keyboard's submit key calls this as well as the button, so a disabled or loading button
    // alone wouldn't prevent a second request.
    if (isBusy) return;
    const checked = withoutFirstBlank(address);
    // A rejected address is never sent, but it isn't always marked: isWorthAnError decides whether
    // the error shows. For the child's own address, the page has a separate message that appears
    // while typing.
    if (!isEmailAddress(checked) || mailboxOf(checked) === own)
      return setWrong(isWorthAnError(checked));
    setWrong(false);
    // Makes the field show exactly the address that is sent.
    setAddress(checked);
    setBusy(true);
    setUnanswered(false);
    // Both handlers go into one then, so the second hears only of a failed request, not of an
    // error thrown by onSent. The failure is handled here and doesn't reach the callers, which
    // ignore the promise.
    await dispatch(askGuardian(checked)).then(onSent, (failure) => {
      if (meaningOf(failure) === 'no') setWrong(true);
      else setUnanswered(true);
    });
    // Reached after a failure too, so the viewer can try again.
    setBusy(false);
  }

  return (
    <TapArea>
      <SheetHeadline>{t('headline', 'Hur gör jag')}</SheetHeadline>
      <SheetBody>
        {t(
          'body',
          'Skriv e-postadressen till din vårdnadshavare här nedan. Vi skickar ett mejl dit med en länk där din vårdnadshavare kan lämna sitt godkännande. Sedan är det klart!',
        )}
      </SheetBody>
      <Field
        label={t('parent_email_input', 'VÅRDNADSHAVARENS E-POSTADRESS')}
        isWrong={isWrong}
        maxLength={99}
        keyboardType={ios ? 'email-address' : 'default'}
        value={address}
        onChangeText={edit}
        onSubmitEditing={() => void send()}
      />
      <ErrorLine>{isWrong && t('email_error', 'Ogiltig e-postadress')}</ErrorLine>
      {address !== '' && mailboxOf(address) === own && (
        <Aloud>
          <B style={styles.own}>{t('email_error_2', 'Du kan inte vara din egna vårdnadshavare')}</B>
        </Aloud>
      )}
      <NoAnswer isUnanswered={isUnanswered} />
      <ContinueButton t={t} color={sheetColors.ink} loading={isBusy} onPress={() => void send()} />
    </TapArea>
  );
}

const styles = StyleSheet.create({
  own: { marginTop: rel(12), fontSize: rel(16), color: baseColors.error },
});
