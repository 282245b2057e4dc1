import { currentUser } from '@/backend/user/currentUser';
import type { Thunk } from '@/core/store/actions';
import { integer } from '@/core/values/numbers';
import { wait } from '@/core/values/wait';
import { onGetAlbums, onGetCardInfo, onGetThemes, toggleInfoLoading } from './cardActions';
import * as api from './cardsApi';
import { getAlbumCover } from './keptPictures';
import type { Album, CardInfo, SentCardInfo } from './records';
import { isListed } from './selectors';

/**
 * If more than this many cards of an album must be loaded, or more than half of the album, it is
 * faster to load the album's whole file.
 */
const MOST_BY_ID = 25;

/**
 * How long the albums wait for their covers, in milliseconds. If a cover is still missing then, the
 * tile of its album fetches it.
 */
const LONGEST_FOR_COVERS = 5000;

/**
 * The cards whose titles, pictures and texts (`CardInfo`) must be loaded: all cards of some albums,
 * and single cards.
 */
export interface Wanted {
  albums: number[];
  ids: string[];
}

export function outdatedIn(albums: Album[], stored: Record<string, CardInfo> = {}): Wanted {
  const wanted: Wanted = { albums: [], ids: [] };
  for (const { id: albumId, cards } of albums) {
    const all = Object.keys(cards);
    const missing = all.filter(
      (id) => !stored[id] || integer(stored[id].version) < integer(cards[id]),
    );
    if (missing.length > Math.min(MOST_BY_ID, all.length / 2)) wanted.albums.push(albumId);
    else wanted.ids.push(...missing);
  }
  return wanted;
}

/**
 * If the file of an album can't be read, the others still count. If the call for single cards
 * fails, this rejects, and stores nothing.
 */
const makeInfoRequests =
  ({ albums, ids }: Wanted): Thunk =>
  async (dispatch, getState) => {
    const infos: Record<string, SentCardInfo> = {};
    for (const album of albums) Object.assign(infos, (await api.requestAlbumCards(album))?.cards);
    if (ids.length) {
      const user = currentUser(getState());
      if (!user) throw new Error('Single cards are described to a signed-in viewer alone.');
      const { data } = await api.requestCardInfo(ids, user);
      if (!Array.isArray(data)) Object.assign(infos, data);
      else for (const info of data) if (info.id) infos[info.id] = info;
    }
    dispatch(onGetCardInfo(infos));
  };

/** Stores the albums last, so that they usually appear together with their cards and covers. */
const getAlbums = (): Thunk => async (dispatch, getState) => {
  const { cardInfo } = getState().rezeduzi3;
  dispatch(toggleInfoLoading(true));
  const file = await api.requestAlbums();
  if (!file) throw new Error("The albums can't be read.");
  const covers = Promise.all(file.albums.map(({ cover }) => getAlbumCover(cover)));
  await Promise.race([covers, wait(LONGEST_FOR_COVERS)]);
  // If some cards' titles and pictures can't be loaded now, the next call tries again.
  await dispatch(makeInfoRequests(outdatedIn(file.albums, cardInfo))).catch(() => {});
  dispatch(onGetAlbums(file));
};

const getThemes = (): Thunk => async (dispatch) => {
  dispatch(toggleInfoLoading(true));
  const file = await api.requestThemes();
  if (file) dispatch(onGetThemes(file));
};

/**
 * Updates the catalogue: the albums, their cards, and the themes of the cards. It goes on even if
 * the viewer signs out meanwhile, because the catalogue is the same for everybody.
 */
export const getVersions = (): Thunk<Promise<true>> => async (dispatch, getState) => {
  const versions = await api.requestVersions();
  await dispatch(getAlbums());
  if (!versions) throw new Error("The catalogue's versions can't be read.");
  if (versions.theme !== getState().rezeduzi3.themesVersion) await dispatch(getThemes());
  return true;
};

/**
 * Loads the titles, pictures and texts of cards that have none on the device. If no stored album
 * lists a card, there must be a new album. Then `getAlbums` loads the albums, and with them all
 * that is missing.
 */
export const getCardInfo =
  (cardIds: string[]): Thunk =>
  async (dispatch, getState) => {
    const state = getState();
    const ids = [...new Set(cardIds)].filter((id) => !state.rezeduzi3.cardInfo?.[id]);
    if (state.rezeduzi3.albums && ids.some((id) => !isListed(state, id)))
      await dispatch(getAlbums());
    else if (ids.length) await dispatch(makeInfoRequests({ albums: [], ids }));
  };
