import { doOnce } from '@/backend/unfinished/doOnce';
import { currentUser } from '@/backend/user/currentUser';
import { serverTime } from '@/core/contest/serverTime';
import { hidePrompt, newHofCard, showPrompt } from '@/core/life/lifeActions';
import { screenNow, type AskingScreen } from '@/core/life/screenNow';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { textsOf } from '@/core/texts/texts';
import { addStreak, addTime, newCard, onGetUserCards } from './cardActions';
import { requestNewCard, requestSelectedUserCards } from './cardsApi';
import { getCardInfo } from './getCatalogue';
import { changeCopies, getUserCardsCount } from './getCollection';
import { readCopy, type CollectedCard, type UserCardRow } from './records';
import { albumOf, clockOf, nextFetchOf } from './selectors';

const warnOfOften =
  (screen: AskingScreen): Thunk<void> =>
  (dispatch) => {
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
    dispatch(screen.tell(showPrompt(text, [ok], 'error', true, false, false, 'SW')));
  };

const tellNothingCame =
  (screen: AskingScreen, next = 0): Thunk<void> =>
  (dispatch) => {
    const t = textsOf('cards');
    const left = next * 1000 - serverTime();
    const text =
      left > 0
        ? `${t('grid.next_card_countdown', 'Du kan hämta nästa kort om')} ${clockOf(left)}`
        : t('general.failed', 'Något gick fel. Försök igen.');
    dispatch(screen.tell(showPrompt(text, false, left > 0 ? 'normal' : 'error')));
  };

/**
 * For each card of an album: how many copies the viewer had before the fetch, and how many of them
 * had no serial number.
 */
type Held = Record<string, Pick<CollectedCard, 'total' | 'unNumbered'>>;

/** `undefined` if the viewer's cards haven't been loaded yet. */
function heldIn(state: RootState, userId: string, album: number): Held | undefined {
  const collection = state.rezeduzi3.collected?.[userId];
  if (!collection) return undefined;
  const ids = Object.keys(albumOf(state, album)?.cards ?? {}).filter((id) => id in collection);
  const counts = ({ total, unNumbered }: CollectedCard) => ({ total, unNumbered });
  return Object.fromEntries(ids.map((id) => [id, counts(collection[id])]));
}

/**
 * The copies that the viewer has got since `held` was read. A copy that was just fetched has the
 * highest serial number, so it is at the end of `sn`.
 */
const copiesSince = (held: Held, rows: UserCardRow[]): string[] =>
  rows.flatMap(({ i, u = 0, sn = [] }) => {
    const { total = 0, unNumbered = 0 } = held[i] ?? {};
    const numbered = sn.slice(Math.max(total - unNumbered, 0));
    return [...numbered, ...Array<number>(Math.max(u - unNumbered, 0)).fill(0)].map(
      (serial) => `${i}:${serial}`,
    );
  });

/**
 * Fetches an album's next cards, and rejects if that fails. If only the answer was lost, the viewer
 * owns the cards already, and the next try shows them. The cards are stored for the viewer who
 * asked, even if they have left meanwhile. Nobody else sees them.
 */
export const getNewCard =
  (album: number): Thunk =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    if (!user) return;
    const { userId } = user;
    const screen = screenNow();
    const isStillHere = () => getState().user.currentUserId === userId;
    const describe = (copies: string[]) =>
      dispatch(getCardInfo(copies.map((copy) => readCopy(copy).id)));

    // Cards of another album may still wait to be shown.
    const present = (copies: string[]) =>
      dispatch(newHofCard([...(getState().life.newHofCard ?? []), ...copies]));
    /** Shows the cards that an earlier try has brought, but couldn't show. */
    const showMissed = async (held: Held) => {
      const { data: rows } = await requestSelectedUserCards(user, { album });
      const missed = copiesSince(held, rows);
      await describe(missed);
      const marked = rows.map((row) => ({ ...row, isNew: !held[row.i], isBonus: false }));
      dispatch(onGetUserCards(userId, marked));
      if (missed.length && isStillHere()) present(missed);
    };

    const fetchCards = async () => {
      const { cards, bonusCard, next, streak } = (await requestNewCard(album, user)).data;
      const bonus = (cards?.length && bonusCard) || false;
      const copies = [...(bonus ? [bonus] : []), ...(cards ?? [])];
      if (copies.length) {
        try {
          await describe(copies);
        } catch {
          // If the cards' titles and pictures can't be loaded, don't show the cards yet. The
          // service has stored them for the viewer, so the next try shows them.
          return undefined;
        }
        dispatch(newCard(copies, album, userId, bonus));
      }
      if (next && (copies.length || cards === null)) dispatch(addTime(next, album, userId));
      if (streak) dispatch(addStreak(album, userId, streak.bonus, bonus));
      if (!isStillHere()) return true;
      if (streak?.warning) dispatch(warnOfOften(screen));
      else if (!copies.length && nextFetchOf(getState(), album) <= serverTime())
        dispatch(tellNothingCame(screen, next));
      if (copies.length) present(copies);
      return true;
    };

    // First load the cards that the viewer has. If the answer to the fetch is lost, the next try
    // compares them with the service's list, and so finds the new ones.
    if (!getState().rezeduzi3.collected?.[userId])
      await dispatch(getUserCardsCount()).catch(() => {});
    if (!isStillHere()) return;

    const fetching = doOnce<Held | undefined, true>(`fetch of ${album}`, {
      before: () => heldIn(getState(), userId, album),
      async find(held, isNew) {
        // With `isNew`, the fetch has just failed, but the service may have given the cards all the
        // same. A message may now ask the viewer to try again, so the next press shows them.
        if (held && !isNew) await dispatch(changeCopies(userId, () => showMissed(held)));
        return undefined;
      },
      make: () => dispatch(changeCopies(userId, fetchCards)),
    });
    await dispatch(fetching).catch((failure: unknown) => {
      if (isStillHere()) throw failure;
    });
  };
