import type { Alternative } from '../../state/surveyApi';

/** The props of what is below a question's heading. */
export interface BlockProps {
  /** The text of the question. */
  heading: string;
  steps: Alternative[];
  /** The question's position in the survey. */
  index: number;
  setAnswer: (alternative: Alternative) => void;
}
