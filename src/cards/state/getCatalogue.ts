import { currentUser } from '@/backend/user/currentUser';
import type { Thunk } from '@/core/store/actions';
import { integer } from '@/core/values/numbers';
import { onGetAlbums, onGetCardInfo, onGetThemes, toggleInfoLoading } from './cardActions';
import * as api from './cardsApi';
import { getAlbumCover } from './keptPictures';
import type { Album, CardInfo, SentCardInfo } from './records';
import { isListed } from './selectors';

/** Beyond so many cards of an album, or half of it, its whole file is the cheaper way. */
const MOST_BY_ID = 25;

/** The descriptions to ask for: those of whole albums, and single ones. */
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

/** Passes over a file that can't be read. When the service fails, nothing is stored. */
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

/** The albums are stored last, so that they appear with their covers and their cards. */
const getAlbums = (): Thunk => async (dispatch, getState) => {
  const { cardInfo } = getState().rezeduzi3;
  dispatch(toggleInfoLoading(true));
  const file = await api.requestAlbums();
  if (!file) throw new Error("The albums can't be read.");
  await Promise.all(file.albums.map(({ cover }) => getAlbumCover(cover)));
  // What doesn't come now is still missing, and asked for, the next time.
  await dispatch(makeInfoRequests(outdatedIn(file.albums, cardInfo))).catch(() => {});
  dispatch(onGetAlbums(file));
};

const getThemes = (): Thunk => async (dispatch) => {
  dispatch(toggleInfoLoading(true));
  const file = await api.requestThemes();
  if (file) dispatch(onGetThemes(file));
};

/** Brings the catalogue up to date. It is everybody's, whoever is signed in by then. */
export const getVersions = (): Thunk<Promise<true>> => async (dispatch, getState) => {
  const versions = await api.requestVersions();
  await dispatch(getAlbums());
  if (!versions) throw new Error("The catalogue's versions can't be read.");
  if (versions.theme !== getState().rezeduzi3.themesVersion) await dispatch(getThemes());
  return true;
};

/** Loads the descriptions that the device lacks. A card of no known album tells of a new one. */
export const getCardInfo =
  (cardIds: string[]): Thunk =>
  async (dispatch, getState) => {
    const state = getState();
    const ids = [...new Set(cardIds)].filter((id) => !state.rezeduzi3.cardInfo?.[id]);
    if (state.rezeduzi3.albums && ids.some((id) => !isListed(state, id)))
      await dispatch(getAlbums());
    else if (ids.length) await dispatch(makeInfoRequests({ albums: [], ids }));
  };
