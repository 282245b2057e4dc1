import { useLockdown } from './useLockdown';
import { useSurvey } from './useSurvey';
import { useTilt } from './useTilt';

/**
 * Despite its name, this draws nothing. It opens another screen without a press: when lockdown
 * begins or ends, when there is a survey, and when the viewer turns the phone to see the live TV.
 */
export function ChatBadge() {
  const standUp = useTilt();
  useLockdown(standUp);
  useSurvey();
  return null;
}
