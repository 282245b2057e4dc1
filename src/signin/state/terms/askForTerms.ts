import { globalStore } from '@/core/store/globalStore';
import { showPrompt } from '@/core/life/lifeActions';
import { textsOf } from '@/core/texts/texts';

let question: Promise<boolean> | undefined;

/** Whose question it is; somebody who is put aside may come back to it. */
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
    // There is one place for prompts: an error may take it, and gives it back when it closes.
    const stop = globalStore.subscribe(() => {
      const { user, life } = globalStore.getState();
      if (holder() !== asked) answer(false)();
      else if (!life.prompt && user.currentUserId === asked) show();
    });
    show();
  });
}

/** Asks the user to accept the latest terms. Whoever asks meanwhile gets the same answer. */
export function askForTerms(): Promise<boolean> {
  question ??= ask().finally(() => (question = undefined));
  return question;
}
