import { globalStore } from '@/core/store/globalStore';
import { showPrompt } from '@/core/life/lifeActions';
import { textsOf } from '@/core/texts/texts';

let question: Promise<boolean> | undefined;

/** The user who is asked. A user in the nether state may come back to the question. */
function holder() {
  const { currentUserId, lastUserId } = globalStore.getState().user;
  return currentUserId ?? lastUserId;
}

function ask(): Promise<boolean> {
  const asked = holder();
  const t = textsOf('messages.general');
  return new Promise((resolve) => {
    const answer = (agreed: boolean) => () => {
      stop();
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
      if (holder() !== asked) answer(false)();
      else if (!life.prompt && user.currentUserId === asked) show();
    });
    show();
  });
}

/**
 * Asks the user to accept the latest terms. If it is called again meanwhile, it returns the same
 * promise.
 */
export function askForTerms(): Promise<boolean> {
  question ??= ask().finally(() => (question = undefined));
  return question;
}
