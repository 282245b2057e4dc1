import type { Person } from './person';

/** The viewer has every trophy already, so that no banner comes. */
export async function arrives(person: Person, userId = 'lo'): Promise<void> {
  await person.control.post('user', { userId, trophies: 'all' });
  const details = person.page.waitForResponse('**/friends/get');
  await person.signsInAs(userId);
  await details;
}
