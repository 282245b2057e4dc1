import type { Step } from '../../state/Step';

/** What the sheet gives each of its steps. */
export interface StepProps {
  /** Shows another step, unless the sheet has moved on by itself. */
  goStep: (step: Step) => void;
  /** A call of any step runs. */
  loading: boolean;
  setLoading: (loading: boolean) => void;
  /** Keeps what proves that a mailed code is redeemed here. */
  saveSecret: (secret: string | false) => void;
  /** The sheet is up. */
  open: boolean;
}
