import { useLockdown } from './useLockdown';
import { useSurvey } from './useSurvey';
import { useTilt } from './useTilt';

/**
 * Leads the viewer to another page without a press: to the voting when lockdown begins, to a new
 * survey, and to the live TV when they turn the phone.
 */
export function ChatBadge() {
  const standUp = useTilt();
  useLockdown(standUp);
  useSurvey();
  return null;
}
