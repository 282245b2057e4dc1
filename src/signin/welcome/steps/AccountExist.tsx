/*
 * Reads the stored sign-in record, asks `missingPiece` what it still lacks, and shows the answer
 * as a single card. A press passes the step of that piece to `goOn`, which picks the matching
 * action and hands it to `run`. From there `useStepAction` handles loading, recovery and the move
 * to the next step. If nothing is missing, no card is drawn.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { TYPE_AP } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { useTexts } from '@/core/texts/texts';
import { resumeWithEmail } from '../stepActions/withEmail';
import { resume } from '../stepActions/finishAccount';
import { missingPiece } from '../../state/rules/missingPiece';
import { SheetHeadline } from '../../parts/sheet/SheetText';
import { Step } from '../../state/Step';
import { AccountBox } from './AccountBox';
import { NoAnswer } from '../../parts/sheet/NoAnswer';
import type { StepProps } from './StepProps';
import { useStepAction } from './useStepAction';

/** Offers to complete an account that was only begun. */
export function AccountExist(props: StepProps) {
  const t = useTexts('login.continue_account_creation');
  const run = useStepAction(props);
  // The initializer runs on the first render only. A running action can change the stored user,
  // and reading it on each render could swap or remove the card in the middle of a press.
  const [{ user, piece }] = useState(() => {
    const record = globalStore.getState().tmpUser.user;
    return { user: record, piece: missingPiece(record) };
  });
  // Lower case is for display only; `goOn` passes on the address as it is stored.
  const email = user.email?.toLowerCase() ?? '';

  const goOn = (step: Step) =>
    run(step === Step.emailCode ? resumeWithEmail(user.email ?? '') : resume(step));
  return (
    <View>
      <SheetHeadline>
        {t('headline', 'Vi hittade ett inloggat konto som är nästan klart')}
      </SheetHeadline>
      {piece && (
        <AccountBox
          label={t(piece.key, piece.label)}
          email={user.type === TYPE_AP ? 'Apple' : email}
          onPress={() => void goOn(piece.step)}
        />
      )}
      <NoAnswer isUnanswered={props.isUnanswered} />
    </View>
  );
}
