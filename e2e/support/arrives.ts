import type { Person } from './person';

/** Signs in, with every trophy won so that no banner of theirs comes, and waits for the friends. */
export async function arrives(person: Person, userId = 'lo'): Promise<void> {
  await person.control.post('user', { userId, trophies: 'all' });
  const details = person.page.waitForResponse('**/friends/get');
  await person.signsInAs(userId);
  await details;
}
