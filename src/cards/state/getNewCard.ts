import { doOnce } from '@/backend/unfinished/doOnce';
import { currentUser } from '@/backend/user/currentUser';
import { hidePrompt, newHofCard, showPrompt } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { textsOf } from '@/core/texts/texts';
import { sameJson } from '@/core/values/compare';
import { randomUuid } from '@/device/system/random';
import { addStreak, addTime, newCard } from './cardActions';
import { requestNewCard } from './cardsApi';
import { getCardInfo } from './getCatalogue';
import { changeCopies, getUserCardsCount } from './getCollection';
import { readCopy } from './records';
import { albumOf } from './selectors';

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

interface Begun {
  key: string;
  /** How many copies of the album's cards the viewer had. */
  held: Record<string, number>;
}

/** What the viewer has of an album, by card id. */
function heldIn(state: RootState, userId: string, album: number): Begun['held'] {
  const collection = state.rezeduzi3.collected?.[userId] ?? {};
  const ids = Object.keys(albumOf(state, album)?.cards ?? {}).filter((id) => id in collection);
  return Object.fromEntries(ids.map((id) => [id, collection[id].total]));
}

/**
 * Fetches an album's next cards, and rejects if that fails. The next try then gets the same cards,
 * if the service had given some. They are stored for the viewer who asked, even if they have left
 * meanwhile. Nobody else sees them.
 */
export const getNewCard =
  (album: number): Thunk =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    if (!user) return;
    const { userId } = user;
    const isStillHere = () => getState().user.currentUserId === userId;
    const heldNow = () => heldIn(getState(), userId, album);
    let begun: Begun = { key: randomUuid(), held: heldNow() };

    const fetchCards = async (known?: object) => {
      const { cards, bonusCard, next, streak } = (await requestNewCard(album, user, begun.key))
        .data;
      const bonus = (cards?.length && bonusCard) || false;
      const copies = [...(bonus ? [bonus] : []), ...(cards ?? [])];
      if (copies.length) {
        try {
          await dispatch(getCardInfo(copies.map((copy) => readCopy(copy).id)));
        } catch {
          // The service has stored them, and the next try gets them again.
          return undefined;
        }
        dispatch(newCard(copies, album, userId, bonus, known));
      }
      if (next && (copies.length || cards === null)) dispatch(addTime(next, album, userId));
      if (streak) dispatch(addStreak(album, userId, streak.bonus, bonus));
      if (!isStillHere()) return true;
      if (streak?.warning) dispatch(warnOfOften());
      if (copies.length) dispatch(newHofCard(copies));
      return true;
    };

    const fetching = doOnce<Begun, true>(`fetch ${album}`, {
      before: () => begun,
      async find(earlier) {
        begun = earlier;
        return undefined;
      },
      async make() {
        // If numbers were loaded after a lost answer, its cards are already counted, but not shown.
        const known = sameJson(begun.held, heldNow()) ? undefined : begun.held;
        const isDone = await dispatch(changeCopies(userId, () => fetchCards(known)));
        if (known && isStillHere()) dispatch(getUserCardsCount()).catch(() => {});
        return isDone;
      },
    });
    await dispatch(fetching).catch((failure: unknown) => {
      if (isStillHere()) throw failure;
    });
  };
