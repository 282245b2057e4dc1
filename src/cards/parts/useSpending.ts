import { forViewer } from '@/backend/user/forViewer';
import { showPrompt } from '@/core/life/lifeActions';
import { screenNow } from '@/core/life/screenNow';
import { underLoader } from '@/core/life/underLoader';
import { isUnderWay, underWay } from '@/core/life/underWay';
import { addNotice } from '@/core/notices/notices';
import type { Thunk } from '@/core/store/actions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { wait } from '@/core/values/wait';
import { useIsShown } from '@/ui/useIsShown';
import type { Spent } from '../state/moveCopies';

interface Ending {
  /** Shown in a banner if the viewer has gone on to another screen. */
  news: string;
  /** Called once the change is made, if the viewer is still on the same screen. */
  onDone?: (spent: Spent) => void;
}

/**
 * `spend` gives, exchanges or throws away copies of a card. The loader shows for at least `least`
 * milliseconds. If an earlier press has worked although it seemed to fail, this one changes
 * nothing, and a prompt says so. While any screen changes copies of this card, `isSpending` is
 * true, and `spend` sends nothing.
 */
export function useSpending(cardId: string, least = 0) {
  const t = useTexts('cards.general');
  const dispatch = useDispatch();
  const isShown = useIsShown();
  const way = `copies of ${cardId}`;
  const isSpending = useAppSelector((state) => isUnderWay(state, way));

  const spend = (spending: Thunk<Promise<Spent | undefined>>, { news, onDone }: Ending) => {
    const screen = screenNow();
    const failed = () => 'failed' as const;
    const lasting: Thunk<Promise<Spent | 'failed'>> = async (store) => {
      const [spent] = await Promise.all([store(spending).catch(failed), wait(least)]);
      return spent ?? 'failed';
    };
    void dispatch(
      forViewer(async (store) => {
        const outcome = await store(underWay([way], underLoader(lasting, screen)));
        // The loader covers the button for fingers, but not for a keyboard. So this may be a second
        // press, which changes nothing: the first one reports the result.
        if (!outcome) return;
        if (outcome === 'failed') {
          const text = t('failed', 'Något gick fel. Försök igen.');
          return void store(screen.tell(showPrompt(text, false, 'error')));
        }
        if (outcome === 'earlier') {
          const text = t(
            'earlier',
            'Det gick igenom redan förra gången. Inget mer har hänt med dina kort.',
          );
          store(screen.tell(showPrompt(text)));
        } else if (!screen.isOpen()) store(addNotice({ body: news, link: 'app://rezeduzi' }));
        if (isShown() && screen.isOpen()) onDone?.(outcome);
      }),
    );
  };
  return { spend, isSpending };
}
