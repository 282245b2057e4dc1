/*
 * Checks that the person's record in the app and the data at the services change together. The
 * tests call the app's actions through `person`, using `tries` where a refusal is expected, and
 * then compare the record, the calls and the prompt. A change that the service has refused or not
 * received must leave the old value in the record.
 */
import { expect, test } from '../support/app';
import { LO, nameOf } from '../support/person';

const YEAR = new Date().getFullYear();

test('a profile changes at the services first', async ({ person, control }) => {
  await person.signsIn(LO);
  await person.settles();
  await person.does('updateProfile', { voteVisible: false });
  const [sent] = await person.calls(/account|palvo/);
  // The app's `false` goes out as the string '0', together with the device's ID, while the record
  // keeps a boolean.
  expect([sent.path, sent.body]).toEqual([
    '/account/set-profiledata',
    { voteVisible: '0', udid: await person.state('app.deviceID') },
  ]);
  expect((await person.me()).voteVisible).toBe(false);
  await person.does('updateProfile', { username: 'Nova', favoriteSong: 'Regnbron' });
  expect(await person.me()).toMatchObject({ username: 'Nova', favoriteSong: 'Regnbron' });

  expect(await person.tries('updateProfile', { username: 'tuvatjo' })).toEqual({
    refused: 'USERNAME_ALREADY_TAKEN',
  });
  expect(await person.state('life.prompt')).toBeNull();
  // Attempts a rename that must fail for the reason arranged beforehand, and compares the prompt's
  // code. Without an argument no prompt may show: being offline passes quietly, while a 500 shows
  // UN-USER-UPDA.
  const keepsName = async (prompt?: string) => {
    await person.does('updateProfile', { username: 'Ljus' });
    expect((await person.me()).username).toBe('Nova');
    expect((await person.state('life.prompt'))?.code).toBe(prompt);
  };
  await person.page.context().setOffline(true);
  await keepsName();
  await person.page.context().setOffline(false);
  await control.post('fail', { path: 'POST /palvo/users/me/profile', status: 500 });
  await keepsName('UN-USER-UPDA');
});

test('another e-mail address counts once confirmed, another viewer group once', async ({
  person,
}) => {
  await person.signsIn(LO);
  const { accounts, birthYear } = await person.me();
  const email = 'lo.ny@kvintora.example';
  await person.does('changeUserEmail', email);
  // Until the code is given, the old address stays in both the record and its accounts.
  expect(await person.me()).toMatchObject({ email: LO, accounts });
  await person.does('confirmValidation', email, await person.codeTo(email));
  expect(await person.me()).toMatchObject({
    email,
    accounts: [{ type: 'email', value: email, verified: true }, ...accounts.slice(1)],
  });
  await person.tries('changeUserEmail', 'tuva@kvintora.example');
  expect((await person.state('life.prompt')).code).toBe('EAEC-USER-CHAN');

  await person.does('changeBirthDate', YEAR - 20);
  // An age of 20 gives group 3. The change moves `birthDate` and leaves `birthYear` as it was, so
  // the two must not be taken for one value. Afterwards the lock is set, which rules out a second
  // change.
  expect(await person.me()).toMatchObject({ jury: 3, birthDate: YEAR - 20, birthYear });
  expect(await person.state('life.juryLock')).toEqual({ lockChecked: true, isLocked: true });
});

test('whoever has no profile gets one on the first call', async ({ person, control }) => {
  await person.signsIn(LO);
  await person.settles();
  await control.post('user', { userId: 'lo', username: null });
  const profile = await person.asks('requestProfile', await person.me());
  expect(profile.username).toMatch(/\d{3}$/);
  // The app answers the 404 by making a profile and reading it again, so the caller gets the
  // profile as the service has it.
  expect((await person.calls(/profile/)).map((call) => [nameOf(call), call.status])).toEqual([
    ['GET /palvo/users/me/profile', 404],
    ['PUT /palvo/users/me/profile', 200],
    ['GET /palvo/users/me/profile', 200],
  ]);
  await person.asks('submitSearchFriends', 'http a&b', await person.me());
  // The space and the `&` have to be encoded. A bare `&` would end the parameter, and the service
  // would search for "http a".
  expect(await person.callNames(/search/)).toEqual(['GET /palvo/users/search/?q=http%20a%26b']);
});
