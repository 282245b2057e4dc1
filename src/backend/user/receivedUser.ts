import * as v from '@/core/shapes';

const text = v.maybe(v.text);
const count = v.maybe(v.numeric);
/** A service sends null to remove the stored text. An unreadable value doesn't change it. */
const textOrNone = v.fallback(v.nullish(v.text), undefined);

export const guardianStatus = v.object({
  state: v.fallback(
    v.picklist(['', 'not-found', 'age-needed', 'needed', 'pending', 'approved', 'not-needed']),
    '',
  ),
  guardianEmail: text,
});

const account = v.object({
  type: v.string(),
  value: v.text,
  verified: v.fallback(v.pipe(v.unknown(), v.transform(Boolean)), false),
});

/** A person from any service. Each service sends only some of these members. */
export const personMembers = {
  userId: text,
  accessToken: v.maybe(v.string()),
  refreshToken: v.maybe(v.string()),
  username: textOrNone,
  firstName: textOrNone,
  lastName: textOrNone,
  email: text,
  accounts: v.maybe(v.listOf(account)),
  profile: v.fallback(v.nullish(v.object({ color: text, imageUrl: text })), undefined),
  birthYear: v.maybe(v.numberOrText),
  birthDate: v.maybe(v.numberOrText),
  jury: count,
  gender: text,
  postal_code: text,
  city: text,
  county: text,
  favoriteSong: text,
  favoriteThisYear: v.fallback(v.nullish(v.numberOrText), undefined),
  collecting: text,
  liked_counter: count,
  onboarding: count,
  termsVersion: count,
  termsKvintoVersion: count,
};

/** What a service doesn't send mustn't overwrite what is known. */
export const withoutMissing = <Person extends object>(person: Person): Person =>
  Object.fromEntries(Object.entries(person).filter(([, value]) => value !== undefined)) as Person;

export const receivedUser = v.pipe(
  v.object(personMembers),
  v.transform((person) => withoutMissing(person)),
);
