import type { PromptButton, PromptRecord } from '@/core/life/lifeActions';

/** What every face of the dialog is given. */
export interface FaceProps {
  prompt: PromptRecord;
  close: () => void;
  /** Does what the button is for, then closes the prompt. */
  press: (button: PromptButton) => void;
}
