/*
 * Leads the viewer through a change of e-mail address. One layout, `Step`, serves both steps, and
 * the view holds the typed texts and decides which step shows. A successful request stores the
 * address in `accepted`, which switches to the second step. The code is then confirmed for that
 * address, either as typed or as taken from a link that opens the app. Success closes the overlay.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, StyleSheet, View, type TextInputProps } from 'react-native';

import { changeUserEmail, confirmValidation } from '../state/userActions';
import { height, ios, rel } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { links } from '@/device/network/links';
import { withoutFirstBlank } from '@/signin/state/rules/emailAddress';
import { baseColors } from '@/ui/colorStyles';
import { RenderInput } from '@/ui/fields/RenderInput';
import type { InOverlay } from '@/ui/modal/BoxDialog';
import { P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useJuryColors } from '@/ui/theme/useJury';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { lettering } from '../kit/lettering';
import { Backdrop, Card, Cards } from '../kit/SettingsPage';
import { codeIn, isCode, isValidAddress } from './rules';

/**
 * Props of the text field, such as `value` and `keyboardType`, are passed on to it. `isValid` is
 * judged by the caller, because the two steps have different rules.
 */
interface StepProps extends TextInputProps {
  step: 1 | 2;
  title: string;
  body: string;
  button: string;
  isValid: boolean;
  onSend: () => Promise<unknown>;
}

/**
 * The rest of the props are spread onto the field first, so the ones set here, such as
 * `onSubmitEditing` and `autoCorrect`, win over a caller's.
 */
function Step({ step, title, body, button, isValid, onSend, ...input }: StepProps) {
  const t = useTexts('settings.user_data');
  const { main } = useJuryColors();
  const oneAtATime = useOneAtATime();
  // An empty field isn't marked as wrong, although it can't be sent either. A half-typed address
  // is marked until it is complete.
  const isWrong = !!input.value && !isValid;
  const line = isWrong ? '#EB3791' : step === 1 ? baseColors.gray : '#ccc';
  function send() {
    // The keyboard's submit key also ends up here, and the disabled state of the button doesn't
    // hold it back. Without this check, an invalid text could be sent that way.
    if (!isValid) return;
    Keyboard.dismiss();
    void oneAtATime(onSend);
  }
  return (
    <Backdrop title={title}>
      <Cards>
        <Card style={styles.card}>
          <P style={[lettering.body, lettering.centred]}>{body}</P>
          <RenderInput
            {...input}
            // Without a key for each step, the second field would take over the focus and the
            // keyboard of the first.
            key={step}
            aria-label={input.placeholder}
            aria-invalid={isWrong}
            autoCapitalize="none"
            autoCorrect={false}
            onSubmitEditing={send}
            style={[styles.input, { borderBottomColor: line }]}
          />
          <Theme.Button
            type="long"
            jury={isValid ? undefined : 0}
            disabled={!isValid}
            onPress={send}
            style={styles.button}
          >
            {button}
          </Theme.Button>
        </Card>
      </Cards>
      <View
        accessible
        role="img"
        aria-label={t('step', 'Steg {{step}} av 2', { step })}
        style={styles.markers}
      >
        {[1, 2].map((one) => (
          <View
            key={one}
            style={[
              styles.marker,
              { borderColor: main },
              one === step && { backgroundColor: main },
            ]}
          />
        ))}
      </View>
    </Backdrop>
  );
}

/** Changes the e-mail address in two steps: the address, then the code that was sent to it. */
export function ChangeEmailView({ closeOverlay }: InOverlay & { overlayName: string }) {
  const t = useTexts('settings.user_data');
  const dispatch = useDispatch();
  const [address, setAddress] = useState('');
  /** The address to which the service has sent a code. */
  const [accepted, setAccepted] = useState<string | false>(false);
  // Kept as text, so that zeros at the start survive. The field drops everything but digits: '01
  // 23' becomes '0123'.
  const [code, setCode] = useState('');
  // Keeps the app from restarting, also while the viewer looks for the code in the mail. After a
  // restart, this screen would have no field for the code.
  useUnsaved(address !== '');

  const ask = () =>
    dispatch(changeUserEmail(address)).then(
      () => setAccepted(address),
      () => setAddress((typed) => (typed === address ? '' : typed)),
    );
  // After a failure a prompt shows, and the code stays for another try.
  const sendValidation = (entry: string) =>
    dispatch(confirmValidation(accepted, entry)).then(closeOverlay, () => undefined);

  // An effect event sees the values of the latest render. A plain function captured by the
  // subscription below would keep the first `accepted`, which is false, and couldn't confirm a
  // code for the address accepted later.
  const follow = useEffectEvent((link: string) => {
    const entry = codeIn(link);
    if (entry !== null) void sendValidation(entry);
  });
  // Subscribes once for the life of the view. What `subscribe` returns is handed to React as the
  // cleanup.
  useEffect(() => links.subscribe((link) => follow(link)), []);

  // Both branches give a `Step` at the same place, so React keeps one instance and changes its
  // props.
  return accepted ? (
    <Step
      step={2}
      title={t('submit_code_headline', 'Ange din kod')}
      body={t('submit_code_body', 'Vi har skickat en kod till din e-postadress.')}
      placeholder={t('submit_code_label', 'Kod')}
      button={t('btn_verify', 'Verifiera')}
      keyboardType="number-pad"
      value={code}
      onChangeText={(text) => setCode(text.replace(/\D/g, ''))}
      isValid={isCode(code)}
      onSend={() => sendValidation(code)}
    />
  ) : (
    <Step
      step={1}
      title={t('change_email_headline', 'Ändra din\ne-postadress')}
      body={t(
        'change_email_body',
        'Vi kommer att skicka ett mail till dig.\nKlicka på länken i mailet för att\nverifiera din nya e-postadress.',
      )}
      placeholder={t('email_label', 'E-postadress')}
      button={t('btn_next', 'Nästa')}
      keyboardType={ios ? 'email-address' : 'default'}
      value={address}
      onChangeText={(text) => setAddress(withoutFirstBlank(text))}
      isValid={isValidAddress(address)}
      onSend={ask}
    />
  );
}

const styles = StyleSheet.create({
  card: { gap: rel(24), paddingVertical: rel(28) },
  input: { fontSize: 18, borderBottomWidth: 2 },
  button: { alignSelf: 'center' },
  markers: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(12),
    height: height / 5,
  },
  marker: { width: rel(16), height: rel(16), borderRadius: rel(8), borderWidth: 2 },
});
