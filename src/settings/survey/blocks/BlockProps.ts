import type { Alternative } from '../../state/surveyApi';

/** The props of a block: the part below a question's heading, in which the viewer answers. */
export interface BlockProps {
  /** The text of the question. */
  heading: string;
  steps: Alternative[];
  /** The question's position in the survey. */
  index: number;
  setAnswer: (alternative: Alternative) => void;
}
