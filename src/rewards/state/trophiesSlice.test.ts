/*
 * Checks whose trophies outlast a restart of the app. One store takes the events and saves its
 * state, then a second store restores from the same phone, and the test compares the user ids in
 * both.
 */
import { startPersistence, restorable } from '@/app/store/persistence';
import { rootReducer } from '@/app/store/rootReducer';
import { putUserInNether, userLoggedIn, userLoggedOut } from '@/backend/user/userEvents';
import type { Action } from '@/core/store/actions';
import { storeOf } from '@/core/store/globalStore';
import { takeNewPhone } from '@/app/testing/phone/phone';
import { getUserAchievementsSuccess } from './trophiesSlice';

/**
 * Stands for a start of the app. The store is handed out only after the saved state is back in it.
 */
async function start() {
  const store = storeOf(restorable(rootReducer));
  const persistence = startPersistence(store);
  await persistence.restored;
  return { store, persistence };
}

test.each<[string, Action[], string[]]>([
  ['their own', [], ['lo']],
  ['their own, also from the error screen,', [putUserInNether()], ['lo']],
  ['nobody’s after a sign-out', [userLoggedOut()], []],
])(
  'of all trophies that a viewer has looked at, %s are there at the next start',
  async (_, last, kept) => {
    takeNewPhone();
    const first = await start();
    const won = { achievements: [] };
    const looks = ['lo', 'vera', 'otto'].map((userId) =>
      getUserAchievementsSuccess({ userId }, won),
    );
    // A login may come while a friend's trophies are on the screen, and must keep them.
    const login = userLoggedIn({ userId: 'lo' });
    for (const sent of [login, ...looks, login, ...last]) first.store.dispatch(sent);
    // Even a sign-out leaves all three in memory. The others are dropped when the next start
    // restores the state.
    expect(Object.keys(first.store.getState().trophies.users)).toHaveLength(3);
    // The second store reads what the first has saved, so the saving must end first.
    await first.persistence.flush();
    expect(Object.keys((await start()).store.getState().trophies.users)).toEqual(kept);
  },
);
