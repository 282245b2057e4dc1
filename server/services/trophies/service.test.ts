/*
 * Checks through the app's own calls which trophies count, which give points and which codes are
 * refused.
 */
import { testApp } from '../../testApp';

const app = testApp();

async function as(userId: string, changes = {}) {
  const token = await app.tokenOf(userId, changes);
  const query = `{ RANKgetRank(userId: "${userId}") { rank { rank score } } }`;
  return {
    win: (code: unknown) =>
      app.call('PUT', '/palvo/users/me/achievements', { token, body: { code } }),
    standing: async () => (await app.graphql(userId, query)).data.RANKgetRank.rank,
    count: async () => (await app.sealed(`/friends/profile/${userId}`, token)).body.trophies,
  };
}

// Lo starts with ten trophies, three of them for ranks, so seven count. Of the codes sent, only 23
// is both new and worth 20 points. Rank 4 begins at 150 and rank 5 at 220, so 200 is still rank 4.
test('a trophy counts and gives points once; the first and those of the ranks give none', async () => {
  const lo = await as('lo');
  expect(await lo.count()).toBe(7);
  for (const code of [23, 23, 1, 104]) expect((await lo.win(code)).status).toBe(200);
  expect([await lo.count(), await lo.standing()]).toEqual([8, { rank: 4, score: 200 }]);
  await lo.win(38);
  expect(await lo.standing()).toEqual({ rank: 5, score: 220 });

  // From here on the director holds the show, so a new trophy no longer changes the rank.
  await app.control('state', { c: {} });
  await lo.win(28);
  expect(await lo.standing()).toEqual({ rank: 5, score: 220 });
});

test.each([
  ['lo', 999, 400],
  ['lo', undefined, 400],
  ['milo', 23, 403],
])('%s is refused the code %p with %i', async (userId, code, status) => {
  expect((await (await as(userId)).win(code)).status).toBe(status);
});
