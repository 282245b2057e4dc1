import { forViewer } from '@/backend/user/forViewer';
import { closeOverlay, hideLoader, showLoader, showPrompt } from '@/core/life/lifeActions';
import { getHistory } from '@/core/navigation/globalHistory';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { wait } from '@/core/values/wait';
import { OWN_GROUPS } from './groupPath';

type Change = Thunk<Promise<boolean | undefined>>;

/** For the whole of a change, which may be several requests that are each tried again. */
const PATIENCE = 30_000;
const PAUSE = 500;

/** Shows the loader until the change has ended or is given up. */
export const underLoader =
  (change: Change): Change =>
  async (dispatch) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const givenUp = new Promise<false>((end) => (timer = setTimeout(() => end(false), PATIENCE)));
    dispatch(showLoader());
    try {
      return await Promise.race([dispatch(change), givenUp]);
    } finally {
      clearTimeout(timer);
      dispatch(hideLoader());
    }
  };

/** Leads to the viewer's list of groups half a second from now, without waiting for the change. */
export const changeAndLeave = (change: Change, begins: 'at once' | 'on leaving') =>
  underLoader(
    forViewer(async (dispatch) => {
      const begun = begins === 'at once' && dispatch(change);
      await wait(PAUSE);
      const made = begun || dispatch(change);
      dispatch(closeOverlay());
      void getHistory().navigate?.(OWN_GROUPS);
      return made;
    }),
  );

/** Puts a question before what can't be taken back. */
export function askFirst(question: string, call: () => void) {
  const t = textsOf('group.modal');
  const look = { special: true, style: { minWidth: 200 } };
  return showPrompt(question, [
    { text: t('yes', 'Ja'), call, ...look },
    { text: t('no', 'Nej, gå tillbaka'), ...look },
  ]);
}
