import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { insets } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { build } from '@/core/settings/build';
import { globalStore } from '@/core/store/globalStore';
import { useTexts } from '@/core/texts/texts';
import { useDispatch } from '@/core/store/useDispatch';
import { FieldsScroll } from '@/device/keyboard/FieldsScroll';
import { links } from '@/device/network/links';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { Button } from '../parts/Button';
import { login } from '../state/session/login';
import { hasAccount } from '../state/rules/whenClosed';
import { unlessLeft } from '../state/unlessLeft';
import { GroupColour } from '../parts/sheet/GroupColour';
import { LinkText } from '../parts/sheet/LinkText';
import { ACCOUNT_NAME, SheetBar } from '../parts/sheet/SheetBar';
import { sheetStyles } from '../parts/sheet/sheetStyles';
import { useRise } from '../parts/sheet/useRise';
import { Step } from '../state/Step';
import { EmailCode } from './codes/EmailCode';
import { PhoneCode } from './codes/PhoneCode';
import { AccountExist } from './steps/AccountExist';
import { AgeSelect } from './steps/AgeSelect';
import { EnterEmail } from './steps/EnterEmail';
import { EnterPhone } from './steps/EnterPhone';
import { LoginRegister } from './steps/LoginRegister';
import { TC } from './steps/TC';
import { tmpCleanup } from '../state/tmpUserActions';
import { useQuestion } from './useQuestion';
import { dueNow, useSteps } from './useSteps';

const recordNow = () => globalStore.getState().tmpUser.user;

/**
 * A login waits until the closed sheet has slid away. Otherwise the next screen might replace the
 * page while the sheet still moves.
 */
const BEFORE_LOGIN = 1000;

interface Props {
  open: boolean;
  setOpen: (open: boolean) => void;
  /** Called once, when the sheet is loaded and can open. */
  setSheetHere: (isHere: boolean) => void;
}

/** Shows one step of a sign-in at a time. The step is stored, for the next start of the app. */
export function SignInSheet({ open, setOpen, setSheetHere }: Props) {
  const dispatch = useDispatch();
  const { step, showStep, ...steps } = useSteps();
  const { watchStep } = steps;
  const ask = useQuestion();
  const [secret, saveSecret] = useState<string | false>(false);
  const [showingTerms, setShowingTerms] = useState(false);
  const [group, goColor] = useState(0);
  const place = useRise(open);
  const abort = useTexts('login.abort_flow_popup');
  const resume = useTexts('login.continue_account_creation');
  // The app mustn't restart by itself: that would close the sheet while the viewer looks for the
  // code in their mail.
  useUnsaved(open);

  useEffect(() => setSheetHere(true), [setSheetHere]);
  useEffect(() => {
    if (open) return;
    const due = dueNow();
    if (due !== 'login') return Keyboard.dismiss();
    const hasLeft = watchStep();
    // The login runs even if the sheet opens again meanwhile, but not if the viewer is signed in by
    // then, or has gone to another step.
    setTimeout(() => {
      if (dueNow() !== 'login') return;
      dispatch(unlessLeft(login(recordNow()), hasLeft)).catch(() => undefined);
    }, BEFORE_LOGIN);
  }, [dispatch, open, watchStep]);

  function startOver() {
    dispatch(tmpCleanup());
    showStep(Step.otherMethod);
  }

  // After "Ja, avbryt" the sheet stays open. If the account is complete, the effect above would
  // still log the viewer in when they close the sheet. To prevent that, `startOver` clears the data
  // of this sign-in.
  const cancel = () => (dueNow() === 'login' ? startOver() : showStep(Step.resume));

  function close() {
    const record = recordNow();
    if (step === Step.resume) return setOpen(false);
    if (!hasAccount(record)) {
      dispatch(tmpCleanup());
      showStep(Step.method);
      return setOpen(false);
    }
    const { email } = record;
    const text = email
      ? abort(
          'body',
          'Ditt konto med e-postadressen {{email}} är nästan klart. Om du avbryter nu behöver du göra kontot klart senare.',
          { email },
        )
      : abort(
          'body_no_email',
          'Ditt konto är nästan klart. Om du avbryter nu behöver du göra kontot klart senare.',
        );
    const buttons = [
      { text: abort('btn_no', 'Nej') },
      { text: abort('btn_cancel', 'Ja, avbryt'), call: cancel },
    ];
    ask(abort('headline', 'Vill du avbryta nu?'), text, buttons);
  }

  const shared = { ...steps, saveSecret, open };
  const isReading = step === Step.terms && showingTerms;
  const screens = {
    [Step.resume]: <AccountExist {...shared} />,
    [Step.method]: <LoginRegister {...shared} />,
    [Step.otherMethod]: <LoginRegister {...shared} />,
    [Step.email]: <EnterEmail {...shared} />,
    [Step.terms]: <TC {...shared} isReading={isReading} setReading={setShowingTerms} />,
    [Step.emailCode]: <EmailCode {...shared} secret={secret} />,
    [Step.phone]: <EnterPhone {...shared} />,
    [Step.phoneCode]: <PhoneCode {...shared} />,
    [Step.birthYear]: <AgeSelect {...shared} goColor={goColor} />,
  };
  const isColoured = step === Step.birthYear;
  const isFull = isColoured || isReading;

  return (
    <ModalLayer
      as={Animated.View}
      name={ACCOUNT_NAME}
      isOpen={open}
      onClose={isReading ? () => setShowingTerms(false) : close}
      // Closing the sheet makes the code in the mail useless, so a careless press of Back mustn't
      // do it.
      ignoresBack
      style={[sheetStyles.sheet, place]}
    >
      {isColoured && <GroupColour group={group} />}
      <SheetBar isWhite={isColoured} onClose={isReading ? undefined : close} />
      <FieldsScroll
        scrollEnabled={!isFull}
        contentContainerStyle={[
          sheetStyles.content,
          isFull && styles.full,
          isColoured && styles.wide,
        ]}
      >
        <FirstHeading
          of={open && `${step} ${isReading}`}
          style={[sheetStyles.frame, isFull && styles.full, isColoured && styles.unframed]}
        >
          {screens[step] ?? screens[Step.method]}
        </FirstHeading>
        {step === Step.resume && (
          <Button
            label={resume('btn_login_another_account', 'Logga in med ett annat konto')}
            border
            angleRight
            onPress={startOver}
          />
        )}
        {(step === Step.resume || step === Step.method) && (
          <LinkText onPress={() => void links.open(build.accountHelp)}>
            {resume('btn_readmore', 'Läs mer om Brakko Konto och hur vi\nhanterar personuppgifter')}
          </LinkText>
        )}
      </FieldsScroll>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  full: { flex: 1 },
  wide: { paddingHorizontal: 0, paddingBottom: insets.bottom },
  unframed: { borderWidth: 0, padding: 0 },
});
