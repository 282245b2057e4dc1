import { hasUnsaved } from '@/core/life/unsaved';
import { keyboard } from '@/device/keyboard/keyboard';
import { fingers } from '@/device/touch/fingers';
import { isRoundPath } from '@/quiz/state/paths';

/**
 * Whether a screen shows something that doesn't wait for the viewer: a question of the quiz, or a
 * song on stage.
 */
export const isTimed = (path: string): boolean => isRoundPath(path) || path.startsWith('/vote');

/**
 * Whether somebody is writing, choosing or pressing. Leading them to another screen now would lose
 * what they are doing.
 */
export const areHandsFull = (): boolean => hasUnsaved() || keyboard.isInUse() || fingers.areDown();
