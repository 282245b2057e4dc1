import { people, type Person } from '../seed';
import { accountTerms, contestTerms } from '../texts/terms';
import { crowd } from './crowd';
import { contestRecord, newViewer, Viewers } from './viewers';

/**
 * The viewers that the backend starts with: the people in `seed.ts`, and the crowd that fills the
 * lists.
 */
export function seededViewers(): Viewers {
  const viewers = new Viewers();
  for (const person of [...people, ...crowd]) viewers.add(viewerOf(person));
  for (const person of people) {
    for (const friend of person.friends ?? []) viewers.relate(person.userId, friend, 'FRIENDS');
  }
  return viewers;
}

/** A service can also call this in its own `seed`, to add a viewer. */
export function viewerOf(person: Person) {
  const birthYear = new Date().getFullYear() - person.age;
  const [firstName = '', lastName = ''] = person.name.split(' ');
  const address = `${person.userId}@kvintora.example`;
  const contest = {
    ...contestRecord(birthYear, contestTerms.version),
    onboarding: 3,
    ...person.favourites,
    ...(person.collecting && { collecting: person.collecting }),
    ...(person.rank && { rank: person.rank }),
  };
  const confirmed = person.accounts.map((type) => ({
    type,
    value: type === 'phone' ? (person.phone ?? '') : address,
    verified: true,
  }));
  const { enteredPhone: value } = person;
  return newViewer({
    userId: person.userId,
    accounts: value ? [...confirmed, { type: 'phone', value, verified: false }] : confirmed,
    firstName,
    lastName,
    username: person.username,
    birthYear,
    color: person.color,
    termsVersion: accountTerms.version,
    ...(!person.unknownToContest && { contest }),
  });
}
