/*
 * Checks the progress bar's numbers directly, and `updateRank` through the store, with the
 * unlocking of trophies replaced by a mock that records their numbers.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { currentUser } from '@/backend/user/currentUser';
import { globalStore } from '@/core/store/globalStore';
import { rankProgress, updateRank } from './ranks';

const mockUnlocked = jest.fn();
jest.mock('./achievements', () => ({
  unlockRewards: (trophy: number) => async () => mockUnlocked(trophy),
}));

/**
 * Rank 1 is missing, so a bar for rank 2 would start from 0.
 */
const table = { 0: [0, 0], 2: [40, 89], 3: [90, 149], 4: [150, 219], 5: [220, 299], 6: [300, 389] };

// Rank 4 runs from 149 to 220, so 180 points give 31/71, or 43.7 percent. Rank 6 has no next rank:
// any points fill the bar, and none leave it empty.
test.each([
  [4, 180, '43.7', '180/220'],
  [5, 220, '1.2', '220/300'],
  [4, 230, '100.0', '230/220'],
  [4, 100, '0.0', '100/220'],
  [1, 0, '0.0', '0/40'],
  [6, 2500, '100.0', '2500'],
  [6, 0, '0.0', '0'],
  [0, 0, '0.0', '0'],
])('rank %i with %i points fills %s percent and reads %s', (rank, score, fill, words) => {
  const { percent, label } = rankProgress(table, { rank, score });
  expect([percent.toFixed(1), label]).toEqual([fill, words]);
});

// Trophies run from the last rank up to, but not including, the new one. A fall to rank 1 wins
// nothing and shows no notice.
test.each([
  [5, [3, 4], 1],
  [3, [], 0],
  [1, [], 0],
])('to rank %i: trophies %p, %i notices', async (rank, trophies, notices) => {
  mockUnlocked.mockClear();
  const rewards = [1, 2, 3, 4, 5].map((r) => ({ r, trophy: String(r) }));
  const pulse = { ranks: { version: 1, rewards }, themes: { version: 1 }, juryThemes: [] };
  startFakeServices(() => ({}), { pulse });
  signIn('lo', { rank: { rank: 3, score: 90 } });
  await globalStore.dispatch(updateRank({ rank, score: 240 }));
  expect(mockUnlocked.mock.calls).toEqual(trophies.map((trophy) => [trophy]));
  const state = globalStore.getState();
  expect(JSON.stringify(state.notice).match(/"type":"rank"/g) ?? []).toHaveLength(notices);
  expect(currentUser(state)).toMatchObject({
    rank: { rank, score: 240 },
    lastRank: { rank: 3, score: 90 },
  });
});
