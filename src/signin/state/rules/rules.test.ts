/*
 * Checks the rules of the sign-in with tables of inputs and expected results: what the viewer
 * types, which step comes next and which carousel is shown. The rules get plain records, so no
 * store or service is needed. The records further down are shared, and cases spread them to change
 * single fields.
 */
import { unchecked } from '@/core/values/unchecked';
import type { SignInRecord } from '../tmpUserActions';
import { chooseCarousel } from './chooseCarousel';
import { isEmailAddress, mailboxOf } from './emailAddress';
import { isUsername } from './isUsername';
import { missingPiece } from './missingPiece';
import { cleanPhone, fullPhone, groupedPhone, isWholePhoneNumber } from './phoneNumber';
import { stepAfter } from './stepAfter';
import { whenClosed } from './whenClosed';

// A space passes only within quotes, and the last label needs two characters, so "exempel.s"
// fails.
test.each([
  ['anna.berg@exempel.se', true],
  ['"anna berg"@exempel.se', true],
  ['anna+kvintora@post.exempel.se', true],
  ['anna..berg@exempel.se', false],
  ['anna@exempel', false],
  ['anna@exempel.s', false],
  ['anna@@exempel.se', false],
  ['anna berg@exempel.se', false],
  ['anna@exempel.se, bo@exempel.se', false],
])('%s as an address: %s', (text, expected) => {
  expect(isEmailAddress(text)).toBe(expected);
});

// One case for each difference that `mailboxOf` removes: capitals, a tag after the plus, quotes
// and a full-width letter.
test.each(['Milo@Exempel.se', 'milo+mor@exempel.se', '"milo"@exempel.se', 'milo@ｅxempel.se'])(
  'mail to %s reaches Milo',
  (text) => expect(mailboxOf(text)).toBe('milo@exempel.se'),
);

describe('a phone number', () => {
  // The leading 0 goes only from nine digits on: "07017406" keeps it, "070174060" loses it. Groups
  // need exactly nine digits after that. The 0046 inside "700046123" stays, because a country code
  // counts only at the start.
  test.each([
    ['+46 70-174 06 05', '701 74 06 05'],
    ['0046701740605', '701 74 06 05'],
    ['070-174 06 05', '701 74 06 05'],
    ['07017406', '07017406'],
    ['070174060', '70174060'],
    ['0046', ''],
    ['7012345678', '7012345678'],
    ['700046123', '700 04 61 23'],
  ])('%s shows as "%s"', (typed, shown) => {
    expect(cleanPhone(typed)).toBe(shown);
  });

  test('grows into its groups while it is typed', () => {
    // Feeds each result back in with the next digit, as the field does. At the ninth digit the 0
    // drops out, and the tenth completes the groups.
    const shown = [...'0701740605'].reduce((field, digit) => cleanPhone(field + digit), '');
    expect(shown).toBe('701 74 06 05');
    expect(fullPhone(shown)).toBe('0701740605');
    expect(groupedPhone(fullPhone(shown))).toBe('0701 74 06 05');
  });

  // `fullPhone` puts a 0 in front first, so "70174060" has nine digits and is too short, while
  // "7012345678" has eleven and passes: there is no upper limit.
  test.each([
    ['', false],
    ['70174060', false],
    ['701 74 06 05', true],
    ['7012345678', true],
  ])('from the field text "%s" may be sent: %s', (field, expected) => {
    expect(isWholePhoneNumber(fullPhone(field))).toBe(expected);
  });
});

// "é1" is long enough, so it fails for its letter alone.
test.each([
  ['Åsa7', true],
  ['é1', false],
  ['a', false],
  ['a'.repeat(20), true],
  ['a'.repeat(21), false],
  ['anna-b', false],
])('%s as a username: %s', (text, expected) => {
  expect(isUsername(text)).toBe(expected);
});

const email = { type: 'email', value: 'tuva@kvintora.example', verified: true };
const phone = { type: 'phone', value: '0701740605', verified: true };
const tokens = { accessToken: 'a', refreshToken: 'r' };
const google = { type: 'google', value: '1', verified: true };
/**
 * Meets every condition for "login" when the current terms version is 2. The cases below each
 * spoil or vary one field.
 */
const complete: SignInRecord = {
  ...tokens,
  accounts: [google],
  type: 'go',
  userId: 'lo',
  jury: 4,
  termsVersion: 2,
  termsKvintoVersion: 3,
};

test.each<[string, SignInRecord, string]>([
  ['nobody', {}, 'nothing'],
  ['an address whose code is out', { email: email.value, signInProgress: 6 }, 'nothing'],
  ['a half-made account', { ...tokens, accounts: [email], type: 'email' }, 'resume'],
  ['a complete identity', complete, 'login'],
  ['a complete identity in group 0', { ...complete, jury: 0 }, 'login'],
  ['an identity with older terms', { ...complete, termsVersion: 1 }, 'resume'],
  ['an identity without a group', { ...complete, jury: undefined }, 'resume'],
  ['a complete account by e-mail', { ...complete, type: 'email' }, 'resume'],
])('a closed sheet with %s: %s', (_who, record, expected) => {
  // The 2 is the current terms version. Group 0 must still count as a group, so a mere truthiness
  // check on `jury` would break that case.
  expect(whenClosed(record, 2)).toBe(expected);
});

// `undefined` stands for a `null` result: no accounts, nothing lacking, or a phone number that
// isn't ten digits long, such as "07017406055". With two addresses, the verified one decides even
// if it comes second.
test.each<[SignInRecord, string | undefined]>([
  [{ type: 'email' }, undefined],
  [{ type: 'go', accounts: [google] }, 'age'],
  [{ type: 'go', accounts: [google], birthDate: 1990 }, 'age'],
  [{ type: 'go', accounts: [google], birthDate: 1990, jury: 4 }, undefined],
  [{ type: 'email', accounts: [{ ...email, verified: false }] }, 'verify_email'],
  [{ type: 'email', accounts: [email] }, 'phonenumber'],
  [{ type: 'email', accounts: [email], phone: '0701740605' }, 'verify_phone'],
  [{ type: 'email', accounts: [email], phone: '07017406055' }, undefined],
  [{ type: 'email', accounts: [email, { ...phone, verified: false }] }, 'phonenumber'],
  [
    { type: 'email', accounts: [email, { ...phone, verified: false }], phone: phone.value },
    'verify_phone',
  ],
  [{ type: 'email', accounts: [{ ...email, verified: false }, email, phone] }, 'age'],
  [{ type: 'email', accounts: [email, phone], birthDate: 1990 }, 'age'],
])('%j lacks %s', (record, key) => {
  expect(missingPiece(record)?.key).toBe(key);
});

// The steps are written as bare numbers on purpose of the check: renumbering `Step`, whose values
// may be stored on a device, makes these cases fail.
test.each([
  [{ type: 'USER_NOT_FOUND_KVINTO' }, 9],
  [{ type: 'SOCIAL_USER_NOT_FOUND' }, 5],
  [{ type: 'ACCEPTED_TERMS_OUTDATED' }, 5],
  [{ type: 'CANCELED' }, undefined],
  [false, undefined],
  [undefined, undefined],
])('after %j comes step %s', (outcome, step) => {
  expect(stepAfter(outcome)).toBe(step);
});

// With onboarding 1 and a five-digit postal code, carousel 1 is skipped: of three, number 2 is
// shown and 3 stored; of two, none is left and only 2 is stored. A postal code held as a number
// counts too. An `undefined` count falls back to 2.
test.each([
  [{}, 3, { shown: 0, stored: 1 }],
  [{ onboarding: 1 }, 3, { shown: 1, stored: 2 }],
  [{ onboarding: 1, postal_code: '1234' }, 3, { shown: 1, stored: 2 }],
  [{ onboarding: 1, postal_code: '12345' }, 3, { shown: 2, stored: 3 }],
  [{ onboarding: 1, postal_code: unchecked<string>(12345) }, 3, { shown: 2, stored: 3 }],
  [{ onboarding: 1, postal_code: '12345' }, 2, { stored: 2 }],
  [{ onboarding: 2 }, 3, { shown: 2, stored: 3 }],
  [{ onboarding: 2, shareVidora: true }, 3, { stored: 3 }],
  [{ onboarding: 3 }, 3, {}],
  [{ onboarding: 2 }, undefined, {}],
])('%j with %s carousels gets %j', (user, count, expected) => {
  expect(chooseCarousel(user, count)).toEqual(expected);
});
