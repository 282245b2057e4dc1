import type { PromptButton, PromptRecord } from '@/core/life/lifeActions';

/** The props of every kind of prompt. */
export interface PromptProps {
  prompt: PromptRecord;
  close: () => void;
  /** Does what the button is for, then closes the prompt. */
  press: (button: PromptButton) => void;
}
