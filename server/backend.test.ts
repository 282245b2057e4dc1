/*
 * Tests the backend from outside, by the answers to its calls. `app.control` sets the scene, such
 * as users, expired tokens or the state of the contest; `app.call` sends a body as it is, and
 * `app.sealed` sends it sealed, with a token. What a vote has changed is read back through a new
 * login, because the answer to the vote tells only whether it was taken.
 */
import { testApp } from './testApp';

const app = testApp();

const signIn = (userId: string): Promise<{ accessToken: string; refreshToken: string }> =>
  app.control('user', { userId });

describe('tokens', () => {
  // A refresh token works once. The last call shows that using the old one again doesn't end the
  // new one.
  it('renews a pair once; the old refresh token dies, the new one lives', async () => {
    const { refreshToken } = await signIn('lo');
    const renew = (token: string) =>
      app.call('POST', '/tavo/token/refresh', { body: { refreshToken: token } });

    const renewed = await renew(refreshToken);
    expect(renewed.status).toBe(200);
    expect(await renew(refreshToken)).toEqual({
      status: 401,
      body: { type: 'INVALID_GRANT', status: 401 },
    });
    expect((await renew(renewed.body.refreshToken)).status).toBe(200);
  });

  // The order matters: one token is issued before `expire` and one after it, so only the first is
  // too old. The added `x` spoils the fresh one, which then still works unchanged.
  it('refuses expired and made-up tokens, and takes those issued afterwards', async () => {
    const old = await signIn('lo');
    await app.control('expire');
    const fresh = await signIn('lo');

    const login = (token: string) => app.sealed('/login/login', token, { udid: 'abcdefg' });
    const refused = { status: 401, body: { type: 'INVALID_TOKEN' } };
    expect(await login(old.accessToken)).toEqual(refused);
    expect(await login(`${fresh.accessToken}x`)).toEqual(refused);
    expect((await login(fresh.accessToken)).status).toBe(200);
  });

  it('keeps the seeded viewers signed in over a reset, and nobody else', async () => {
    const lo = await signIn('lo');
    // Without a `userId`, this is a user who isn't among the seeded ones, so the reset forgets the
    // token.
    const other = await app.control('user');
    await app.control('reset');
    const login = async (token: string) =>
      (await app.sealed('/login/login', token, { udid: 'abcdefg' })).status;
    expect(await login(lo.accessToken)).toBe(200);
    expect(await login(other.accessToken)).toBe(401);
  });
});

describe('sealed calls', () => {
  it('acts for the user of the token', async () => {
    const { accessToken } = await signIn('milo');
    const answer = await app.sealed('/login/login', accessToken, { udid: 'abcdefg' });
    // The year is counted from today, so the test doesn't age.
    expect(answer.body).toMatchObject({ jury: 2, birthDate: new Date().getFullYear() - 11 });
    expect(Math.abs(answer.body.ts - Date.now())).toBeLessThan(5000);
    // Takes the last entry of the log, so no other call may come between the login and this line.
    expect((await app.log()).at(-1)).toMatchObject({
      method: 'POST',
      path: '/login/login',
      user: 'milo',
      status: 200,
      body: { udid: 'abcdefg' },
      answer: { jury: 2 },
    });
  });

  it('refuses a body that was not sealed for it', async () => {
    const { accessToken: token } = await signIn('lo');
    // The token is good, so only the body can be the reason. The first is plain, the second has
    // the outer form of a sealed one but doesn't open.
    for (const body of [{ udid: 'abcdefg' }, { data: '{"c":"AAAA","e":"AAAA","n":"AAAA"}' }]) {
      expect(await app.call('POST', '/login/login', { token, body })).toEqual({
        status: 400,
        body: { type: 'INVALID_REQUEST' },
      });
    }
  });
});

describe('votes', () => {
  const PHONE = '0701740611';
  // `vote` is the song's total so far, not a number to add.
  const heart = (entry: number, vote: number, round = 1) => ({ entry, vote, type: 'v', round });

  it('keeps the largest total, and judges song, round, device and account', async () => {
    const { accessToken } = await signIn('lo');
    await app.sealed('/login/login', accessToken, { udid: 'abcdefg' });
    const vote = async (votes: unknown[], more = {}) =>
      (
        await app.sealed('/vote/set', accessToken, {
          udid: 'abcdefg',
          votes,
          verified: PHONE,
          ...more,
        })
      ).body;

    expect(await vote([heart(301, 3)])).toEqual({});
    // The 2 for song 301 comes after a 3, as a late call might. It is accepted, but the 3 stays.
    expect(await vote([heart(301, 2), heart(302, 1)])).toEqual({});
    expect(await vote([heart(303, 7)])).toEqual({ type: 'INSUFFICIENT_POT' });
    // One closed song refuses the whole call: song 303 isn't in the list at the end, either.
    expect(await vote([heart(101, 1), heart(303, 1)])).toEqual({ type: 'VOTING_CLOSED' });
    expect(await vote([heart(304, 1, 2)])).toEqual({ type: 'VOTING_CLOSED' });
    expect(await vote([heart(304, 1)], { udid: 'another' })).toEqual({ type: 'UDID_MISMATCH' });
    // Song 304 could be voted for here, so `verified` alone decides.
    for (const verified of ['0700000000', 'lo@kvintora.example?', null]) {
      expect(await vote([heart(304, 1)], { verified })).toEqual({ type: 'NOT_VERIFIED' });
    }

    const login = await app.sealed('/login/login', accessToken, { udid: 'abcdefg' });
    // `toEqual` allows no further entries, so this also proves that the refused calls have left
    // nothing behind.
    expect(login.body.data.votes).toEqual([
      { e: 301, v: 3, type: 'v', r: 1 },
      { e: 302, v: 1, type: 'v', r: 1 },
    ]);
  });

  it.each([
    ['nothing', undefined, []],
    ['what is right', 'nulls', [{ e: 301, v: 2, r: 1 }]],
  ])('counts %s of a call that has something else than hearts', async (_, sparse, counted) => {
    if (sparse) await app.control('sparse', { with: sparse });
    const { accessToken } = await signIn('lo');
    const udid = 'abcdefg';
    // The wrong kinds carry 5 and the real heart 2, so a wrongly counted one would show in the
    // total.
    const made = [0, 1, 2].map((kind) => ({ ...heart(301, 5), type: `t${kind}` }));
    const votes = [...made, { ...heart(302, 5), type: 'h' }, heart(301, 2), null, heart(303, 0)];
    const call = { udid, votes, verified: PHONE };
    // The answer is the same in both cases. Only the login tells whether the good heart was
    // counted.
    expect((await app.sealed('/vote/set', accessToken, call)).body.type).toBe('INVALID_REQUEST');
    const login = await app.sealed('/login/login', accessToken, { udid });
    // The list may be missing if nothing was counted. `toMatchObject` still compares the length of
    // a list, so the zero for song 303 must not appear.
    expect(login.body.data.votes ?? []).toMatchObject(counted);
  });

  it('refuses second-round votes for a song that is through, and for that song alone', async () => {
    const { accessToken } = await signIn('lo');
    const vote = async (entry: number) => {
      const call = { udid: 'abcdefg', votes: [heart(entry, 1, 2)], verified: PHONE };
      return (await app.sealed('/vote/set', accessToken, call)).body;
    };
    // Lists the songs in the order of their places: `place(301, 302)` gives them `fp` 1 and 2.
    const place = (...songs: number[]) => {
      const results = songs.map((eid, index) => ({ eid, cid: 3, dn: 0, fp: index + 1, nr: 2 }));
      return app.control('file', { path: '5/results', merge: { results } });
    };
    // The first answer is for song 301, the second for 302, in both halves of the test.
    const expected = [{ type: 'VOTING_CLOSED' }, {}];
    await place(301);
    await app.control('state', { c: { v: 1, r: '2:' } });
    expect([await vote(301), await vote(302)]).toEqual(expected);
    // The second round is over, and the results list both songs. Late hearts still count, except
    // those for song 301, which won the first round.
    await app.control('state', { c: { v: 0, r: '2:a' } });
    await place(301, 302);
    expect([await vote(301), await vote(302)]).toEqual(expected);
  });

  it('still takes votes that were given just before voting closed', async () => {
    const { accessToken } = await signIn('lo');
    const vote = () =>
      app.sealed('/vote/set', accessToken, {
        udid: 'abcdefg',
        votes: [heart(301, 1)],
        verified: PHONE,
      });
    await app.control('state', { c: { v: 0 } });
    expect((await vote()).status).toBe(200);
    // Moves the clock 61 seconds on instead of waiting. The first vote came right after the
    // closing and was taken; the same vote is now too late.
    const later = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
    expect((await vote()).body).toEqual({ type: 'VOTING_CLOSED' });
    later.mockRestore();
  });
});
