import { useLockdown } from './useLockdown';
import { useSurvey } from './useSurvey';
import { useTilt } from './useTilt';

/** Moves the viewer by itself: into lockdown, to a survey, to the live TV. */
export function ChatBadge() {
  const standUp = useTilt();
  useLockdown(standUp);
  useSurvey();
  return null;
}
