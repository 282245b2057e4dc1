/*
 * Offers e-mail and, where the device code offers them, Apple and Google. Apple and Google start
 * an action through `run`, which shows the step that the result names. E-mail needs no request
 * yet, so its button just moves the sheet to the address step. When the step appears, any
 * remembered Google sign-in is ended.
 */
import { useEffect } from 'react';
import { View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useDispatch } from '@/core/store/useDispatch';
import { apple } from '@/device/identity/apple';
import { google } from '@/device/identity/google';
import { Button } from '../../parts/Button';
import { enterWithApple, enterWithGoogle } from '../stepActions/withIdentity';
import { SheetBody, SheetHeadline } from '../../parts/sheet/SheetText';
import { Step } from '../../state/Step';
import { tmpCleanup } from '../../state/tmpUserActions';
import { NoAnswer } from '../../parts/sheet/NoAnswer';
import type { StepProps } from './StepProps';
import { useStepAction } from './useStepAction';

/** Asks how to sign in. Creating an account begins in the same way. */
export function LoginRegister(props: StepProps) {
  const t = useTexts('login.page_1');
  const dispatch = useDispatch();
  // Apple and Google share this one `run`, so while one of them is under way, a press on the other
  // does nothing.
  const run = useStepAction(props);

  // Google remembers the last person. Sign them out, because this time somebody else may want to
  // sign in.
  useEffect(() => void google.signOut(), []);

  // This goes around `run`, so it works even while an Apple or Google sign-in is under way.
  // `goStep` then starts a new visit, and the late answer of that sign-in counts as coming from a
  // step that was left. The cleanup comes first, so that the e-mail step starts with the temporary
  // user already reset.
  const chooseEmail = () => {
    dispatch(tmpCleanup());
    props.goStep(Step.email);
  };
  return (
    <View style={{ gap: rel(12) }}>
      <View style={{ marginBottom: rel(8) }}>
        <SheetHeadline>{t('headline', 'Logga in eller skapa konto')}</SheetHeadline>
        <SheetBody>{t('subline', 'Det är enkelt, inga lösenord krävs!')}</SheetBody>
      </View>
      <Button
        label={t('btn_email', 'Fortsätt med e-postadress')}
        icon="email"
        border
        onPress={chooseEmail}
      />
      {apple.isOffered && (
        <Button
          label={t('btn_apple', 'Fortsätt med Apple')}
          icon="apple"
          border
          onPress={() => void run(enterWithApple())}
        />
      )}
      {google.isOffered && (
        <Button
          label={t('btn_google', 'Fortsätt med Google')}
          icon="google"
          border
          onPress={() => void run(enterWithGoogle())}
        />
      )}
      <NoAnswer isUnanswered={props.isUnanswered} />
    </View>
  );
}
