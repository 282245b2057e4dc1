import { termsAnswered } from '@/backend/unfinished/unfinishedSlice';
import { globalStore } from '@/core/store/globalStore';
import { showPrompt } from '@/core/life/lifeActions';
import { textsOf } from '@/core/texts/texts';

/**
 * The question whether the viewer accepts the new terms, while it is open. After a "no" it is kept
 * until they are signed out. That takes a while, and they mustn't be asked again meanwhile.
 */
let question: Promise<boolean> | undefined;

/**
 * The user who is asked. On the error screen (the "nether state") nobody is signed in. The question
 * then still belongs to the last user, who may come back.
 */
function holder() {
  const { currentUserId, lastUserId } = globalStore.getState().user;
  return currentUserId ?? lastUserId ?? '';
}

function ask(): Promise<boolean> {
  const asked = holder();
  const t = textsOf('messages.general');
  return new Promise((resolve) => {
    let isOpen = true;
    const forget = () => {
      stop();
      question = undefined;
    };
    const answer = (agreed: boolean) => () => {
      if (!isOpen) return;
      isOpen = false;
      if (agreed) forget();
      const { termsVersion, termsKvintoVersion } = globalStore.getState().app;
      const versions = agreed ? { termsVersion, termsKvintoVersion } : {};
      globalStore.dispatch(termsAnswered({ userId: asked, ...versions }));
      resolve(agreed);
    };
    const buttons = [
      {
        text: t('terms_accept', 'Jag godkänner användarvillkoren'),
        special: true,
        call: answer(true),
      },
      {
        text: t('terms_decline', 'Jag godkänner inte användarvillkoren'),
        special: true,
        call: answer(false),
      },
    ];
    const show = () => globalStore.dispatch(showPrompt('', buttons, 'terms', false));
    // Only one prompt can be open. An error may replace this one, so show it again afterwards.
    const stop = globalStore.subscribe(() => {
      const { user, life } = globalStore.getState();
      if (holder() !== asked) {
        isOpen = false;
        forget();
        resolve(false);
      } else if (isOpen && !life.prompt && user.currentUserId === asked) show();
    });
    show();
  });
}

/** Asks the user to accept the latest terms of the account and of the contest. */
export function askForTerms(): Promise<boolean> {
  question ??= ask();
  return question;
}
