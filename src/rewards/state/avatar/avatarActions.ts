import { requestAvatar, requestAvatarList, submitAvatar } from '@/backend/accounts/profileClient';
import { errorCheckFor } from '@/backend/errorCheck';
import { reportRankScore } from '@/backend/http/requests';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { profilePictureUpdated, profileUpdated } from '@/backend/user/userEvents';
import { resetAvatar, updateAvatar } from '@/core/life/lifeActions';
import { screenNow, type AskingScreen } from '@/core/life/screenNow';
import { notSaved } from '@/core/notices/notSaved';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { failureCode, membersOf } from '@/core/values/failures';
import { inOrder } from '@/core/values/inOrder';
import { getSvgFile, layerName } from './avatarFiles';
import { onAvatarList, onUserAvatar, type AvatarChoices, type AvatarSection } from './avatarSlice';

const asset = v.object({ asset: v.string(), 'z-index': v.maybe(v.numeric) });
const item = v.object({
  id: v.numeric,
  assets: v.maybe(v.listOf(asset)),
  variants: v.maybe(v.tableOf(v.string())),
});
const category = v.object({
  id: v.text,
  name: v.string(),
  'z-index': v.fallback(v.numeric, 0),
  items: v.fallback(v.listOf(item), []),
});
const partList = v.object({ categories: v.listOf(category) });

const choice = v.object({ item: v.numeric, variant: v.fallback(v.string(), 'default') });
/** The saved choice in each category. For somebody without an avatar, the answer may be empty. */
const outfit = v.nullish(v.tableOf(choice));
const saved = v.fallback(v.object({ url: v.maybe(v.string()) }), {});

/**
 * Added to the `z-index` of the category, so that the further drawings of an item lie above its
 * first one.
 */
const ABOVE = 10;

async function sectionOf(listed: v.Infer<typeof category>, host: string): Promise<AvatarSection> {
  const items = listed.items.map(async (one) => {
    const layers = (one.assets ?? []).map(async (source, place) => ({
      ...(await getSvgFile(layerName(one.id, place, source.asset), `${host}/${source.asset}`)),
      zIndex: source['z-index'] || listed['z-index'] + (place ? ABOVE : 0),
    }));
    return {
      id: one.id,
      category: listed.id,
      variants: one.variants,
      unlockable: 'unlockable' in one,
      layers: await Promise.all(layers),
    };
  });
  return { category: listed.id, name: listed.name, items: await Promise.all(items) };
}

/** Loads the list of all parts for avatars. Resolves with false if that fails. */
export const getAvatarList = () =>
  forViewer(async (dispatch, getState, user) => {
    const host = getState().app.settings?.avatarList?.split('/', 3).join('/') ?? '';
    const list = await requestAvatarList(user, partList).catch(() => null);
    if (!list?.categories.length) return false;
    dispatch(onAvatarList(await Promise.all(list.categories.map((one) => sectionOf(one, host)))));
    return true;
  });

/**
 * How many changes of avatars the service has accepted. If it accepts one while the app reads the
 * viewer's avatar, the answer is out of date.
 */
let saves = 0;
const outfitsOnTheirWay = new Map<string, Promise<unknown>>();

/**
 * Reads which avatar the viewer has saved. Resolves with false if the app still doesn't know it.
 */
export const getUserAvatar = () =>
  forViewer(async (dispatch, getState, user) => {
    const savesBefore = saves;
    const arrival = requestAvatar(user, outfit)
      .catch((failure: unknown) => {
        if (membersOf(failure).status !== 404) throw failure;
      })
      .then((choices) => saves === savesBefore && dispatch(onUserAvatar(choices ?? {})))
      .catch(() => undefined);
    outfitsOnTheirWay.set(user.userId, arrival);
    await arrival;
    return getState().avatar.avatarFetched;
  });

/** Forgets the choices that the service has saved. What the viewer has chosen meanwhile stays. */
const dropChoices =
  (sent: AvatarChoices): Thunk<void> =>
  (dispatch, getState) => {
    const unsaved = Object.entries(getState().life.avatar ?? {});
    dispatch(resetAvatar());
    for (const [section, made] of unsaved) {
      if (made !== sent[section]) dispatch(updateAvatar(section, made.item, made.variant));
    }
  };

const SHOWN_FAILURES = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS', 'DB_ERROR'];

const saveInOrder = inOrder();

/**
 * The service also makes a new profile picture. If the save fails, the viewer is told, and the
 * choices stay unsaved.
 */
export const saveAvatar = (): Thunk => (dispatch) => {
  const screen = screenNow();
  return saveInOrder(() => dispatch(submitChoices(screen)));
};

const submitChoices = (screen: AskingScreen) =>
  forViewer(async (dispatch, getState, user) => {
    const unsaved = getState().life.avatar ?? {};
    // The call replaces the whole outfit, so the app must first know the saved one.
    if (!getState().avatar.avatarFetched) await outfitsOnTheirWay.get(user.userId);
    if (!getState().avatar.avatarFetched) await dispatch(getUserAvatar());
    const { avatarFetched, userAvatar } = getState().avatar;
    if (!avatarFetched) return void dispatch(notSaved());

    const choices = { ...userAvatar, ...unsaved };
    const sender = currentUser(getState()) ?? user;
    const answer = await submitAvatar({ choices }, sender, saved).catch(() => null);
    if (!answer) return void dispatch(notSaved());
    dispatch(onUserAvatar(choices));
    saves += 1;
    dispatch(dropChoices(unsaved));
    const { url } = answer;
    if (url) dispatch(profileUpdated({ profile: { imageUrl: url } }));
    else dispatch(profilePictureUpdated());

    await reportRankScore('avatar').catch((failure: unknown) => {
      const isShown = SHOWN_FAILURES.includes(failureCode(failure));
      if (isShown) void dispatch(errorCheckFor(screen, [failure, 'avatarActions', 'saveAvatar']));
    });
  });
