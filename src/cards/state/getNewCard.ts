import { currentUser } from '@/backend/user/currentUser';
import { hidePrompt, newHofCard, showPrompt } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { addStreak, addTime, newCard } from './cardActions';
import { requestNewCard } from './cardsApi';
import { getCardInfo } from './getCatalogue';
import { changeCopies } from './getCollection';
import { readCopy } from './records';

const warnOfOften = (): Thunk<void> => (dispatch) => {
  const t = textsOf('messages');
  const text = t(
    'notices.cards_often',
    'Vi ser att du har hämtat kort väldigt ofta. Glöm inte bort att sova också.',
  );
  const ok = {
    text: t('general.btn_ok', 'OK'),
    special: true,
    call: () => void dispatch(hidePrompt()),
  };
  dispatch(showPrompt(text, [ok], 'error', true, false, false, 'SW'));
};

/**
 * Fetches an album's next cards, and rejects if that fails. They are stored for the viewer who
 * asked, even if they have left meanwhile. Nobody else sees them.
 */
export const getNewCard =
  (album: number): Thunk =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    if (!user) return;
    const { userId } = user;
    const isStillHere = () => getState().user.currentUserId === userId;

    const fetching = changeCopies(userId, async () => {
      const { cards, bonusCard, next, streak } = (await requestNewCard(album, user)).data;
      const bonus = (cards?.length && bonusCard) || false;
      const copies = [...(bonus ? [bonus] : []), ...(cards ?? [])];
      if (copies.length) {
        try {
          await dispatch(getCardInfo(copies.map((copy) => readCopy(copy).id)));
        } catch {
          // The service has stored them, so they come with the next numbers.
          return;
        }
        dispatch(newCard(copies, album, userId, bonus));
      }
      if (next && (copies.length || cards === null)) dispatch(addTime(next, album, userId));
      if (streak) dispatch(addStreak(album, userId, streak.bonus, bonus));
      if (!isStillHere()) return;
      if (streak?.warning) dispatch(warnOfOften());
      if (copies.length) dispatch(newHofCard(copies));
    });
    await dispatch(fetching).catch((failure: unknown) => {
      if (isStillHere()) throw failure;
    });
  };
