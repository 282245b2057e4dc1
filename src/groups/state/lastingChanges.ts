import { forViewer } from '@/backend/user/forViewer';
import { askFirst } from '@/core/life/askFirst';
import { closeOverlay } from '@/core/life/lifeActions';
import { screenNow } from '@/core/life/screenNow';
import { underLoader } from '@/core/life/underLoader';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { wait } from '@/core/values/wait';
import { leadToOwnGroups } from './groupPath';

type Change = Thunk<Promise<boolean | undefined>>;

const PAUSE = 500;

/**
 * Makes a change, and after half a second leads from the screen to the viewer's groups, without
 * waiting for the answer. `begins` says whether the change is sent at once or only after that half
 * second.
 */
export const changeAndClose = (
  change: Change,
  begins: 'at once' | 'on closing',
  screen = screenNow(),
) =>
  underLoader(
    forViewer(async (dispatch) => {
      const begun = begins === 'at once' && dispatch(change);
      await wait(PAUSE);
      const made = begun || dispatch(change);
      if (screen.isOpen()) {
        dispatch(closeOverlay());
        leadToOwnGroups();
      }
      return made;
    }),
    screen,
  );

/** Asks before somebody leaves, is removed or becomes admin. */
export function confirmChange(question: string, call: () => void) {
  const t = textsOf('group.modal');
  const answers = { yes: t('yes', 'Ja'), no: t('no', 'Nej, gå tillbaka') };
  return askFirst(question, call, { ...answers, style: { minWidth: 200 } });
}
