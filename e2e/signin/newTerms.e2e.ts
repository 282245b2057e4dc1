/*
 * Checks what new terms do to a signed-in user, to a sign-in under way and, for the contest's own
 * terms, after a restart. `raise` makes the terms new, `asksTwice` starts two calls inside the
 * page, and `press` gives the viewer's choice. The calls stay open until that choice, so their
 * results are collected on `window.outcomes`, where a test can look before and after it.
 */
import { expect, test } from '../support/app';
import { LO, type Person } from '../support/person';

const ACCEPT = 'Jag godkänner användarvillkoren';
const DECLINE = 'Jag godkänner inte användarvillkoren';

test.describe('new terms', () => {
  const raise = (person: Person) =>
    person.control.post('file', { path: 'tavo/terms/latest', merge: {} });
  const press = (person: Person, name: string) =>
    person.page.getByText(name, { exact: true }).click();
  /** Makes a call, and another one while the first waits for the viewer's consent. */
  const asksTwice = (person: Person) =>
    person.page.evaluate(async () => {
      const { services, store } = window.app;
      const { users, currentUserId } = store.getState().user;
      const me = users[currentUserId];
      const outcomes: any[] = [];
      // Window gets the same array that `note` writes to, so results that arrive after this
      // function has returned can still be read.
      Object.assign(window, { outcomes });
      // Writes to a fixed place instead of pushing, so the first call's result is at 0 whichever
      // call ends first. A failure is kept as its type, a plain string that is easy to compare.
      const note = (call: Promise<any>, at: number) =>
        call.then(
          (value) => (outcomes[at] = value),
          (failure) => (outcomes[at] = failure.type),
        );
      // Not awaited: the call can't end before the viewer has chosen, and the choice comes after
      // this function has returned.
      void note(services.requestUser(me), 0);
      // Looks every 20 ms for the prompt, so the second call starts when the first is already
      // being held.
      while (!store.getState().life.prompt) await new Promise((next) => setTimeout(next, 20));
      void note(services.requestFriends(me), 1);
    });
  const outcomes = (person: Person) => person.page.evaluate(() => (window as any).outcomes);

  test('hold all calls until the user agrees', async ({ person }) => {
    await person.signsIn(LO);
    await person.settles();
    await raise(person);
    await asksTwice(person);
    const prompt = await person.state('life.prompt');
    expect(prompt).toMatchObject({ type: 'terms', closeable: false });
    expect(prompt.children.map(({ text }: { text: string }) => text)).toEqual([ACCEPT, DECLINE]);

    // Another prompt may replace the one with the terms, which must come back afterwards.
    await person.dispatch('hidePrompt');
    await expect.poll(() => person.state('life.prompt.type')).toBe('terms');

    // The call for the friends has gone out, yet neither call may have a result. Waiting for it
    // first makes sure that the empty list isn't just read too early.
    await expect.poll(() => person.callNames(/friends/)).toHaveLength(1);
    expect(await outcomes(person)).toEqual([]);
    await press(person, ACCEPT);
    const friends = expect.any(Array);
    await expect.poll(() => outcomes(person)).toMatchObject([{ userId: 'lo' }, { friends }]);
    // Shows the order after the consent: the terms are accepted, the tokens are exchanged, and
    // then the held calls are made. The friends were already asked for before the consent, so that
    // call is a repeat.
    const names = await person.callNames(/tavo|friends/);
    expect(names).toEqual([
      'PATCH /tavo/users/me/terms',
      'POST /tavo/token/refresh',
      'GET /tavo/users/me',
      'GET /palvo/users/me/friends',
    ]);
    expect(await person.state('user.currentUserId')).toBe('lo');
  });

  test('sign out whoever declines, and are asked anew', async ({ person }) => {
    await person.signsIn(LO);
    await person.settles();
    await raise(person);
    await asksTwice(person);
    await press(person, DECLINE);
    const refusal = 'NOT_ACCEPTED_TERMS';
    // Declining ends both calls with the same refusal, not just the one that brought up the
    // prompt.
    await expect.poll(() => outcomes(person)).toEqual([refusal, refusal]);
    await expect.poll(() => person.state('user.currentUserId')).toBeNull();
    expect(await person.state('life.prompt')).toBeNull();
  });

  test('are a step of the sign-in', async ({ person }) => {
    await raise(person);
    await person.restarts();
    // Takes the sign-in in single steps rather than through the screens, to see the state between
    // the code and the login. The secret from the first step has to go along with the code.
    const secret = await person.does('LoginEmail', LO);
    const given = [LO, await person.codeTo(LO), secret];
    expect(await person.tries('validateEmail', ...given)).toEqual({
      refused: 'ACCEPTED_TERMS_OUTDATED',
    });
    const before = await person.signingIn();
    // The refusal isn't the end of the sign-in. The record already holds a refresh token, with
    // which `acceptedNewTerms` can go on without another code; it sets `needTerms` from 1 to 0 and
    // exchanges that token for a new one.
    expect(before).toMatchObject({ needTerms: 1, refreshToken: expect.any(String) });
    await person.does('acceptedNewTerms');
    const after = await person.signingIn();
    expect(after).toMatchObject({
      needTerms: 0,
      termsVersion: await person.state('app.termsVersion'),
      accounts: [{ type: 'email' }, { type: 'google' }, { type: 'phone' }],
    });
    expect(after.refreshToken).not.toBe(before.refreshToken);
    await person.does('requestPalvoProfile');
    await person.does('login', after);
    expect(await person.state('user.currentUserId')).toBe('lo');
  });

  test('of the contest are asked for after a restart', async ({ person, control }) => {
    await person.signsIn(LO);
    await control.post('file', { path: 'terms', merge: { kvinto: {} } });
    await person.restarts();
    // Reads off the calls of the restart, so that the first match further down is the consent
    // given now.
    await person.calls();
    await press(person, ACCEPT);
    const termsKvintoVersion = await person.state('app.termsKvintoVersion');
    await expect.poll(async () => (await person.me()).termsKvintoVersion).toBe(termsKvintoVersion);
    const accepted = (await person.calls(/verifyterms/))[0];
    expect(accepted?.body).toEqual({ termsKvintoVersion });

    // Lo has just accepted, so the terms must become new once more before there is anything to
    // decline.
    await control.post('file', { path: 'terms', merge: { kvinto: {} } });
    await person.restarts();
    await press(person, DECLINE);
    await expect.poll(() => person.state('user.currentUserId')).toBeNull();
  });
});
