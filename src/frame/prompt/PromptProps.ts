import type { PromptButton, PromptRecord } from '@/core/life/lifeActions';

export interface PromptProps {
  prompt: PromptRecord;
  close: () => void;
  /** Does what the button is for, then closes the prompt. */
  press: (button: PromptButton) => void;
}
