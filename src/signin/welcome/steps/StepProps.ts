import type { Step } from '../../state/Step';

export interface StepProps {
  /** Shows another step, unless the viewer has left this one already. */
  goStep: (step: Step) => void;
  /** Returns a function that tells whether the viewer has left the step since. */
  watchStep: () => () => boolean;
  /** Whether a call of this step is under way. */
  loading: boolean;
  setLoading: (loading: boolean) => void;
  /** Whether the last press got no answer. `NoAnswer` then tells the viewer. */
  isUnanswered: boolean;
  setUnanswered: (isUnanswered: boolean) => void;
  /** Keeps the secret that must be sent with the code from the mail. */
  saveSecret: (secret: string | false) => void;
  /** Whether the sheet is open. */
  open: boolean;
}
