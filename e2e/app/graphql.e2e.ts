/*
 * Runs the app's own GraphQL client inside the page and judges it from two sides: by what the
 * client returns or hears there, and by the calls that the service has logged. Both tests sign Lo
 * in first, since the client is created with the access token that the store holds for that user.
 * One then follows queries past an expired token. The other follows a subscription while the test
 * posts events through the control.
 */
import { expect, test } from '../support/app';
import { LO, nameOf } from '../support/person';

test.describe('the GraphQL service', () => {
  test('knows the user by the token, which is renewed when it has run out', async ({
    person,
    control,
  }) => {
    await person.signsIn(LO);
    await person.settles();
    // Taken before the tokens expire, so that the query below can send one that has surely run
    // out.
    const { accessToken } = await person.me();
    await control.post('expire');
    const answers = await person.page.evaluate(async (deadToken) => {
      const { services, store } = window.app;
      const token = store.getState().user.users.lo.accessToken;
      const client = await services.createClient(token);
      // Compared inside the page, because an object loses its identity on its way out of evaluate.
      const isSame = client === (await services.createClient(token));
      const own = await client.query(
        'query Mine { FEEDgetUserUnfollow { userId } }',
        {},
        { headers: { authorization: deadToken } },
      );
      // This query passes no token along, and the log shows it answered with 200 for no user.
      const open = await client
        .query('query Open { FEEDlistGlobalPosts { nextToken } }')
        .then(Object.keys);
      return { isSame, own, open };
    }, accessToken);
    expect(answers).toEqual({
      isSame: true,
      own: { FEEDgetUserUnfollow: { userId: 'lo' } },
      open: ['FEEDlistGlobalPosts'],
    });
    const calls = await person.calls(/Mine|Open|refresh/);
    // Compare each kind of call by itself: another call may have noticed the expired token first,
    // and all share its renewal.
    const ofKind = (kind: RegExp) =>
      calls.filter((call) => kind.test(nameOf(call))).map(({ status, user }) => [status, user]);
    expect(ofKind(/refresh/)).toEqual([[200, null]]);
    // The dead token is refused once. The client then repeats the query by itself with the renewed
    // one, so the caller sees an answer and no error.
    expect(ofKind(/Mine/)).toEqual([
      [401, null],
      [200, 'lo'],
    ]);
    expect(ofKind(/Open/)).toEqual([[200, null]]);
  });

  test('tells live events to those whom they are for', async ({ person, control }) => {
    await person.signsIn(LO);
    await person.page.evaluate(async () => {
      const { services, store } = window.app;
      const client = await services.createClient(store.getState().user.users.lo.accessToken);
      const heard: object[] = [];
      // Kept on the window, since the list must outlive this evaluate and be read by later ones.
      Object.assign(window, { heard });
      client.subscribe(
        'subscription Rank($userId: ID!) { onRankUpdated(userId: $userId) { rank { rank score } } }',
        { userId: 'lo' },
        { next: (data: object) => heard.push(data) },
      );
    });
    const event = (score: number) => ({ onRankUpdated: { rank: { rank: 2, score } } });
    const tell = (userId: string, score: number) =>
      control.post('event', {
        field: 'onRankUpdated',
        payload: { userId, ...event(score).onRankUpdated },
      });
    const heard = () => person.page.evaluate(() => (window as any).heard);
    await expect
      .poll(async () => {
        // Sent again at each poll, because an event that comes before the subscription stands may
        // reach nobody. The list can therefore hold score 60 several times.
        await tell('lo', 60);
        return heard();
      })
      .toContainEqual(event(60));
    // Events come in their order, so Tuva's would be there before Lo's next one.
    await tell('tuva', 61);
    await tell('lo', 62);
    await expect.poll(heard).toContainEqual(event(62));
    expect(await heard()).not.toContainEqual(event(61));
  });
});
