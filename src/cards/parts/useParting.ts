import { showPrompt } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import type { Parted } from '../state/moveCopies';
import { useUnderLoader, type Step } from './useUnderLoader';

/**
 * Gives or throws away copies under the loader. The viewer is told if that has failed, or if an
 * earlier press had worked after all.
 */
export function useParting(least?: number) {
  const t = useTexts('cards.general');
  const dispatch = useDispatch();
  const underLoader = useUnderLoader(least);

  return (parting: Step<Parted>, onDone?: (parted: Parted) => void) =>
    underLoader(parting, (parted) => {
      if (!parted)
        return dispatch(showPrompt(t('failed', 'Något gick fel. Försök igen.'), false, 'error'));
      if (parted === 'earlier') {
        const text = t(
          'earlier',
          'Det gick igenom redan förra gången. Inget mer har hänt med dina kort.',
        );
        dispatch(showPrompt(text));
      }
      onDone?.(parted);
    });
}
