/*
 * Connects the code page to the check of a mailed code. A code can come from the boxes or from a
 * link that opens the app; both end in `redeemEmailCode`, through the same `useCode`.
 */
import { useEffect, useEffectEvent } from 'react';

import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { links } from '@/device/network/links';
import { redeemEmailCode } from '../stepActions/withEmail';
import { EnteredBar } from '../../parts/sheet/EnteredBar';
import { Step } from '../../state/Step';
import { removeEmail } from '../../state/tmpUserActions';
import type { StepProps } from '../steps/StepProps';
import { useStepAction } from '../steps/useStepAction';
import { CodePage } from './CodePage';
import { useCode } from './useCode';

/**
 * The code at the end of a link from a mail. Other links to the app arrive here too, so the link
 * must be long, and its last part as long as a code.
 */
function codeIn(address: string): string | undefined {
  // Without a slash, `lastIndexOf` gives -1 and `end` is the whole address. That can't be both
  // over 40 and exactly 6 characters long, so the result is undefined.
  const end = address.slice(address.lastIndexOf('/') + 1);
  return address.length > 40 && end.length === 6 ? end : undefined;
}

export function EmailCode({ secret, ...props }: StepProps & { secret: string | false }) {
  const t = useTexts('login.page_4');
  const dispatch = useDispatch();
  // `change` removes the address while this page may still be drawn, so the fallback keeps it a
  // string.
  const email = useAppSelector(({ tmpUser }) => tmpUser.user.email) ?? '';
  const run = useStepAction(props);
  // The secret is only a fallback: `redeemEmailCode` prefers the one in the stored record.
  const code = useCode(props.loading, (entry) => run(redeemEmailCode(email, entry, secret)));

  // An effect event sees the current `loading` and `code`, although the subscription below is made
  // only once.
  const follow = useEffectEvent((address: string) => {
    const entry = codeIn(address);
    // A link that arrives during a request is dropped, not queued. Otherwise `take` checks it at
    // once, even if an earlier code was already sent automatically.
    if (entry && !props.loading) code.take(entry);
  });
  useEffect(() => links.subscribe((address) => follow(address)), []);

  const change = () => {
    dispatch(removeEmail());
    props.goStep(Step.email);
  };
  return (
    <CodePage
      t={t}
      headline={t('headline', 'Fyll i koden som vi skickat till din e-postadress')}
      body={t(
        'body',
        'Det kan ta några minuter innan mejlet dyker upp. Kolla också din skräppostmapp.',
      )}
      type="email"
      code={code}
      open={props.open}
      loading={props.loading}
      isUnanswered={props.isUnanswered}
    >
      <EnteredBar
        label={t('your_email', 'e-postadress du angett')}
        value={email}
        change={t('btn_change', 'Ändra')}
        onChange={change}
      />
    </CodePage>
  );
}
