/*
 * Follows people through signing in, registration, terms, guardian approval, devices and
 * usernames, by calling the backend as the app does. Codes and links that would be mailed are read
 * from `/control/codes`, and `app.control` sets up situations such as new terms or an unknown
 * birth year. The tests reuse the same people and addresses: one registers an address that a later
 * one expects to be unknown. So each test counts on a world without the changes of the others.
 */
import { createHash } from 'node:crypto';
import { testApp } from '../../testApp';

const app = testApp();

const post = (path: string, body: unknown, token?: string) =>
  app.call('POST', path, { body, token });
/**
 * Takes the call before it is awaited, so a check can wrap it directly. An answer without a `type`
 * gives undefined, which stands for success in the tables below.
 */
const type = async (answer: ReturnType<typeof post>) => (await answer).body.type;
/**
 * The address is encoded because a bare `+` in a query would be read as a space.
 */
const codeTo = async (address: string) =>
  (await app.call('GET', `/control/codes?to=${encodeURIComponent(address)}`)).body.code;

const verifier = 'aB3-_xZ';
/**
 * The hash goes along when a code is asked for, and the verifier follows with the code, which
 * shows that both come from the same device. The digest is base64 with `+`, `/` and `=`
 * percent-encoded, not base64url as is usual for PKCE.
 */
const challenge = {
  challenge: encodeURIComponent(createHash('sha256').update(verifier).digest('base64')),
  challengeMethod: 'S256',
};
/**
 * The default verifier fits `challenge`. Pass another one to play a different device.
 */
const confirm = (email: string, code: string, challengeVerifier = verifier) =>
  post('/tavo/login/email/confirm', { email, code, challengeVerifier });

/**
 * Birth years are counted back from this year, so the ages in the tests stay the same whenever
 * they run.
 */
const year = new Date().getFullYear();

// Each step needs the one before it: registration makes the account, its code gives the token, and
// the token then opens phone, profile and contest.
it('lets a new person in, from the address to the contest', async () => {
  const email = 'ny@kvintora.example';
  expect(await type(post('/tavo/login/email', { email, ...challenge }))).toBe('USER_NOT_FOUND');
  await post('/tavo/registration/email', { email, approvedTermsVersion: 2, ...challenge });
  const { accessToken: token } = (await confirm(email, await codeTo(email))).body;

  const phone = '0701740605';
  const enters = (number: string) =>
    app.call('PUT', '/tavo/users/me/phone', { token, body: { phone: number } });
  const accounts = async () => (await app.call('GET', '/tavo/users/me', { token })).body.accounts;
  const address = { type: 'email', value: email, verified: true };
  // The next number replaces this one, as it was never confirmed. That is why the list below has a
  // single phone.
  await enters('0701740699');
  await enters(phone);
  expect(await accounts()).toEqual([address, { type: 'phone', value: phone, verified: false }]);
  await post('/tavo/users/me/phone/confirm', { code: await codeTo(phone) }, token);
  expect(await accounts()).toEqual([address, { type: 'phone', value: phone, verified: true }]);
  expect(await type(enters(phone))).toBe('PHONE_ALREADY_ADDED');

  const profile = (method: string) => app.call(method, '/palvo/users/me/profile', { token });
  expect((await profile('GET')).body.type).toBe('NOT_FOUND');
  // Without a body, the backend makes up a username: letters followed by exactly three digits.
  expect((await profile('PUT')).body.username).toMatch(/^\p{L}+\d{3}$/u);
  expect((await profile('PUT')).body.type).toBe('PROFILE_ALREADY_CREATED');

  // An account doesn't include the contest. This login fails until `/login/register` has been
  // called with the same token.
  const login = () => app.sealed('/login/login', token, { udid: 'abcdefg' });
  expect((await login()).body).toEqual({ type: 'USER_NOT_FOUND' });
  // The contest's terms have a version of their own, apart from the version 2 accepted for the
  // account above.
  const registration = { birthDate: year - 30, udid: 'abcdefg', termsKvintoVersion: 3 };
  expect((await app.sealed('/login/register', token, registration)).body.jury).toBe(4);
  expect((await app.sealed('/login/register', token, registration)).body.type).toBe(
    'ACCOUNT_EXISTS',
  );
  expect((await login()).body).toMatchObject({ jury: 4, pt: 1, data: { votes: [] } });
});

it('takes a code once, from the device that asked for it, and only the newest', async () => {
  const email = 'lo@kvintora.example';
  await post('/tavo/login/email', { email, ...challenge });
  const first = await codeTo(email);
  await post('/tavo/login/email', { email, ...challenge });
  const code = await codeTo(email);

  // Two random codes can be equal. The first would then be valid too, so the check is skipped.
  if (first !== code) expect(await type(confirm(email, first))).toBe('INVALID_CODE');
  // A wrong verifier doesn't use up the code: the next line still gets in with it.
  expect(await type(confirm(email, code, 'another'))).toBe('INVALID_SECRET');
  expect((await confirm(email, code)).status).toBe(200);
  expect(await type(confirm(email, code))).toBe('INVALID_CODE');
});

it('ends a code after ten wrong ones', async () => {
  const email = 'lo@kvintora.example';
  // After nine misses the right code still works, so its answer has no `type`. The tenth miss ends
  // it, and the right code is then refused like a wrong one.
  for (const [misses, outcome] of [
    [9, undefined],
    [10, 'INVALID_CODE'],
  ] as const) {
    await post('/tavo/login/email', { email, ...challenge });
    const code = await codeTo(email);
    // If the real code happened to be `000000`, the first "miss" would sign in and use it up.
    const wrong = code === '000000' ? '111111' : '000000';
    // Awaited one by one, so that all misses are counted before the right code is tried.
    for (let miss = 0; miss < misses; miss++) await confirm(email, wrong);
    expect(await type(confirm(email, code))).toBe(outcome);
  }
});

it('knows the people of the seed by their Google identity', async () => {
  // Has the three parts of a JWT, but only the claims in the middle are real. The header is a
  // filler and the signature is empty.
  const tokenOf = (claims: object) =>
    `x.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.`;
  const login = (claims: object) => post('/tavo/login/google', { externalToken: tokenOf(claims) });
  // `exp` is in seconds and `Date.now()` in milliseconds, hence the division. The token is valid
  // for another minute.
  const lo = { iss: 'google', sub: 'lo@kvintora.example', exp: Date.now() / 1000 + 60 };
  expect((await login(lo)).body).toMatchObject({ userId: 'lo', accessToken: expect.any(String) });
  expect(await type(login({ ...lo, sub: 'nobody' }))).toBe('USER_NOT_FOUND');
  // This token names the right person but ran out in 1970. The one below has an issuer that
  // doesn't fit the provider in the path.
  expect(await type(login({ ...lo, exp: 1 }))).toBe('INVALID_EXTERNAL_TOKEN');
  expect(await type(login({ ...lo, iss: 'apple' }))).toBe('INVALID_EXTERNAL_TOKEN');
});

it('holds back account and profile until new terms are accepted', async () => {
  const token = await app.tokenOf('lo');
  const get = async (path: string) => (await app.call('GET', path, { token })).body;
  // Merging nothing still gives the file a new version, and that alone makes the accepted version
  // 2 outdated.
  await app.control('file', { path: 'tavo/terms/latest', merge: {} });

  expect((await get('/tavo/users/me')).type).toBe('ACCEPTED_TERMS_OUTDATED');
  expect((await get('/palvo/users/me/profile')).type).toBe('ACCEPTED_TERMS_OUTDATED');
  // The status stays readable, and so do the latest terms further down. Otherwise the app couldn't
  // find out what to accept.
  expect(await get('/tavo/users/me/terms/status')).toEqual({
    isLatest: false,
    acceptedTermsVersion: 2,
  });
  const accept = (approvedTermsVersion: number) =>
    app.call('PATCH', '/tavo/users/me/terms', { token, body: { approvedTermsVersion } });
  expect((await accept(2)).body.type).toBe('INVALID_TERMS_VERSION');
  await accept((await get('/tavo/terms/latest')).version);
  expect((await get('/tavo/users/me')).userId).toBe('lo');
});

it('asks a guardian for a child, once the year is known', async () => {
  // Without a birth year the approval starts as `not-found`, and the POST below can still set the
  // year.
  const { accessToken: token } = await app.control('user', { birthYear: null });
  const path = '/tavo/users/me/terms/guardianApproval';
  const state = async (method: string, body?: unknown) =>
    (await app.call(method, path, { token, body })).body;

  expect(await state('GET')).toEqual({ state: 'not-found' });
  expect(await state('POST', { birthYear: year - 12 })).toEqual({ state: 'needed' });
  const pending = { state: 'pending', guardianEmail: 'mor@kvintora.example' };
  expect(await state('PUT', { email: 'mor@kvintora.example' })).toEqual(pending);
  // The link is fetched without a token, as from the guardian's own browser.
  const { link } = await app.get('/control/codes?to=mor@kvintora.example');
  expect(await (await fetch(link)).text()).toContain('Tack!');
  expect(await state('GET')).toEqual({ ...pending, state: 'approved' });
});

it('needs no guardian at 13', async () => {
  const { accessToken: token } = await app.control('user', { birthYear: null });
  // Only the year counts, so somebody who turns 13 later this year needs no guardian either. At
  // 12, in the test above, one is needed.
  const body = { birthYear: year - 13 };
  const path = '/tavo/users/me/terms/guardianApproval';
  expect((await app.call('POST', path, { token, body })).body).toEqual({ state: 'not-needed' });
});

it('lists a new address beside the old one until its code is typed', async () => {
  // Replaces the seeded accounts with this single one, so that the lists below can be compared
  // whole.
  const old = { type: 'email', value: 'tuva@kvintora.example', verified: true };
  const [token, email] = [await app.tokenOf('tuva', { accounts: [old] }), 'ny@kvintora.example'];
  const me = async () => (await app.call('GET', '/tavo/users/me', { token })).body;
  await app.call('PATCH', '/tavo/users/me/email', { token, body: { email } });
  // `email` stays the old address because `accountRecord` prefers a verified one to one that is
  // still waiting for its code.
  expect(await me()).toMatchObject({
    email: old.value,
    accounts: [old, { type: 'email', value: email, verified: false }],
  });
  // Until its code is typed, the new address belongs to nobody, so it can't be used for signing in.
  expect(await type(post('/tavo/login/email', { email, ...challenge }))).toBe('USER_NOT_FOUND');
  await post('/tavo/users/me/email/confirmChange', { code: await codeTo(email) }, token);
  // `toMatchObject` also compares the length of a list, so this shows that the old address is
  // gone.
  expect(await me()).toMatchObject({ email, accounts: [{ value: email, verified: true }] });
});

it('keeps to the device where somebody has signed in last', async () => {
  const [first, second] = [await app.tokenOf('lo'), await app.tokenOf('lo')];
  // Only `/friends/get` is sent `ids`. For the other paths the spread gets `false`, which adds
  // nothing.
  const call = async (path: string, token: string, udid: string) =>
    (await app.sealed(path, token, { udid, ...(path === '/friends/get' && { ids: [] }) })).body;
  const refusal = { type: 'UDID_MISMATCH' };
  // The order matters: the second login moves the account to the device `second`, and the first
  // token is refused from then on.
  await call('/login/login', first, 'first');
  await call('/login/login', second, 'second');
  // Login is in the list too: an older token can't win the account back by signing in again.
  for (const path of ['/login/login', '/account/set-profiledata', '/friends/get']) {
    expect(await call(path, first, 'first')).toEqual(refusal);
    expect(await call(path, second, 'second')).not.toEqual(refusal);
  }
  // A token issued after the other login can move the account back to the first device.
  expect(await call('/login/login', await app.tokenOf('lo'), 'first')).toMatchObject({ jury: 4 });
});

describe('of a child', () => {
  const APPROVAL = '/tavo/users/me/terms/guardianApproval';

  it('believes the first birth year alone', async () => {
    const token = await app.tokenOf('milo');
    const call = async (method: string, path: string, body?: object) =>
      (await app.call(method, path, { token, body })).body;
    // Milo's birth year is known from the start. The posted 1990 must not replace it, and the
    // approval keeps to this with `??=`, which fills only a missing year.
    const born = { birthYear: year - 11 };
    expect(await call('POST', '/palvo/users/me/profile', { birthYear: 1990 })).toMatchObject(born);
    expect(await call('POST', APPROVAL, { birthYear: 1990 })).toEqual({ state: 'needed' });
    expect(await call('GET', '/palvo/users/me/profile')).toMatchObject(born);
  });

  it.each([
    ['milo@kvintora.example', 'INVALID_INPUT'],
    ['Milo@Kvintora.Example', 'INVALID_INPUT'],
    ['MILO+mor@kvintora.example', 'INVALID_INPUT'],
    ['milo@ｋｖintora.example', 'INVALID_INPUT'],
    ['"milo"@kvintora.example', 'INVALID_INPUT'],
    ['<milo@kvintora.example>', 'INVALID_EMAIL_FORMAT'],
  ])('takes no guardian at %s', async (email, type) => {
    const token = await app.tokenOf('milo');
    const { body } = await app.call('PUT', APPROVAL, { token, body: { email } });
    expect(body).toEqual({ type });
    // A refused address must not bring the approval to `pending`.
    expect((await app.call('GET', APPROVAL, { token })).body).toEqual({ state: 'needed' });
  });

  it('keeps a yes over another request, but needs a new one for new terms', async () => {
    const token = await app.tokenOf('milo');
    const call = async (method: string, path: string, body?: object) =>
      (await app.call(method, path, { token, body })).body;
    const state = async () => (await call('GET', APPROVAL)).state;
    const asks = () => call('PUT', APPROVAL, { email: 'mor@kvintora.example' });
    // Opens the link last sent to the guardian and gives the status of the page.
    const follows = async () => {
      const { link } = await app.get('/control/codes?to=mor@kvintora.example');
      return (await fetch(link)).status;
    };
    await asks();
    await follows();
    // With an approval in place, this request returns before it changes the state or sends a new
    // link.
    await asks();
    expect(await state()).toBe('approved');

    await app.control('file', { path: 'tavo/terms/latest', merge: {} });
    const { version: approvedTermsVersion } = await app.get('/tavo/terms/latest');
    const accepts = () => call('PATCH', '/tavo/users/me/terms', { approvedTermsVersion });
    await accepts();
    // The elements are awaited from left to right, so the old link is tried between two looks at
    // the state. It leads nowhere and approves nothing.
    expect([await state(), await follows(), await state()]).toEqual(['needed', 404, 'needed']);
    await asks();
    await follows();
    // Accept the same terms once more, as the app does if the answer was lost. The guardian's new
    // yes must stay.
    await accepts();
    expect(await state()).toBe('approved');
  });
});

it('keeps usernames apart and friendships mutual', async () => {
  const token = await app.tokenOf('tuva');
  const call = (method: string, path: string, body?: unknown) =>
    app.call(method, `/palvo/users${path}`, { token, body });

  expect(await type(call('POST', '/me/profile', { username: 'losandvik' }))).toBe(
    'USERNAME_ALREADY_TAKEN',
  );
  expect((await call('GET', '/search/?q=sandvik')).body.results).toMatchObject([{ userId: 'lo' }]);

  await call('POST', '/me/friends/lo/request', {});
  // Tuva sent the request herself, so she can't accept it. Only the receiver can, as `lo` does
  // below.
  expect((await call('POST', '/me/friends/lo/accept', null)).status).toBe(400);
  const lo = await app.tokenOf('lo');
  const friends = async () =>
    (await app.call('GET', '/palvo/users/me/friends', { token: lo })).body.friends;
  // Looks for one entry among others, since `lo` may have more friends. Tuva's list further down
  // is compared whole.
  expect(await friends()).toContainEqual(
    expect.objectContaining({ userId: 'tuva', state: 'REQUEST_RECEIVED' }),
  );
  await app.call('POST', '/palvo/users/me/friends/tuva/accept', { token: lo, body: null });
  expect((await call('GET', '/me/friends')).body.friends).toMatchObject([
    { userId: 'lo', state: 'FRIENDS' },
  ]);
});

it.each([
  ['LoSandvik\u200B', 'INVALID_INPUT'],
  ['Lo Sandvik', 'INVALID_INPUT'],
  ['L\u043ESandvik', 'INVALID_INPUT'],
  ['', 'INVALID_INPUT'],
  ['LOSANDVIK', 'USERNAME_ALREADY_TAKEN'],
  ['L0SandvIk', 'USERNAME_ALREADY_TAKEN'],
  ['IoSandvik', 'USERNAME_ALREADY_TAKEN'],
  ['KvIntora', 'USERNAME_BLACKLISTED'],
  ['Brakk0', 'USERNAME_BLACKLISTED'],
  ['tuvatjo', undefined],
  ['TuvaTjo', undefined],
  ['LaSandvik', undefined],
])('judges the name "%s" as people see it: %s', async (username, expected) => {
  const token = await app.tokenOf('tuva');
  expect(await type(post('/palvo/users/me/profile', { username }, token))).toBe(expected);
});

it('takes no first name that turns the texts beside it', async () => {
  const token = await app.tokenOf('lo');
  // U+202E makes the text after it run from right to left, so it would also reverse what is shown
  // beside the name.
  const body = { firstName: 'Lo\u202E' };
  expect(await type(post('/palvo/users/me/profile', body, token))).toBe('INVALID_INPUT');
});

it('keeps a name from before for its holder, whatever characters it has', async () => {
  // Has a Cyrillic О and a zero-width space, which a newly chosen name may not have.
  const old = '\u041Eld\u200Bie';
  const otto = await app.tokenOf('otto', { username: old });
  const lo = await app.tokenOf('lo');
  const take = (username: string, token: string) =>
    type(post('/palvo/users/me/profile', { username }, token));
  // The old name is compared by its looks as well, so it blocks `Oldie` for others, while its
  // holder may keep it or change to the plain spelling.
  expect(await take('Oldie', lo)).toBe('USERNAME_ALREADY_TAKEN');
  expect([await take(old, otto), await take('Oldie', otto)]).toEqual([undefined, undefined]);
});

it.each(['username', 'firstName', 'lastName'])('takes no %s that is too long', async (field) => {
  const token = await app.tokenOf('lo');
  const change = (length: number) =>
    type(post('/palvo/users/me/profile', { [field]: 'a'.repeat(length) }, token));
  // Shows that 30 characters pass and 51 don't. The exact limit between them isn't tested.
  expect([await change(30), await change(51)]).toEqual([undefined, 'INVALID_INPUT']);
});
