import type { Alternative } from '@/backend/http/surveyApi';

/** What stands under a question's heading gets these. */
export interface BlockProps {
  /** The question in words. */
  heading: string;
  steps: Alternative[];
  /** The question's place in the survey. */
  index: number;
  setAnswer: (alternative: Alternative) => void;
}
