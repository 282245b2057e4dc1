import { keyboard } from '@/device/keyboard/keyboard';
import { fingers } from '@/device/touch/fingers';
import { isRoundPath } from '@/quiz/state/paths';
import { hasUnsentText } from '@/ui/fields/useOutgoingText';

/** The questions of the quiz have a time limit, and so has a song on stage. */
export const isTimed = (path: string): boolean => isRoundPath(path) || path.startsWith('/vote');

/** Whether somebody is writing or pressing. What they are doing would be lost elsewhere. */
export const areHandsFull = (): boolean =>
  hasUnsentText() || keyboard.isInUse() || fingers.areDown();
