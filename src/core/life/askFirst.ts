import { showPrompt, type PromptButton } from './lifeActions';

interface Answers {
  yes: string;
  no: string;
  style?: PromptButton['style'];
}

/** Asks the viewer a question. Only the answer `yes` calls `call`. */
export const askFirst = (question: string, call: () => void, { yes, no, ...look }: Answers) =>
  showPrompt(question, [
    { text: yes, call, special: true, ...look },
    { text: no, special: true, ...look },
  ]);
