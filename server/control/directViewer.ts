import { seededViewers } from '../contest/seededViewers';
import {
  guardianStateFor,
  guardianStates,
  type Account,
  type GuardianState,
  type Viewer,
} from '../contest/viewers';
import { viewerGroup } from '../contest/viewerGroup';
import { isRecord, merge, type JsonRecord } from '../wire/json';
import type { World } from '../world';
import { count, orNull, readOrder, record, text, wrongCall, type Rule } from './readOrder';

const accounts: Rule = {
  is: (value) =>
    Array.isArray(value) &&
    value.every(
      (one) =>
        isRecord(one) &&
        typeof one.type === 'string' &&
        typeof one.value === 'string' &&
        typeof one.verified === 'boolean',
    ),
  words: 'a list of {type, value, verified}',
};
const ids: Rule = {
  is: (value) => Array.isArray(value) && value.every((one) => typeof one === 'string'),
  words: 'a list of user ids',
};
const guardian: Rule = {
  is: (value) => guardianStates.includes(value as GuardianState),
  words: `one of ${guardianStates.join(', ')}`,
};

const rules = {
  userId: text,
  accounts,
  firstName: text,
  lastName: text,
  username: orNull(text),
  birthYear: orNull(count),
  gender: orNull(text),
  postal_code: orNull(text),
  termsVersion: count,
  guardian,
  friends: ids,
  contest: orNull(record),
};

/** Changes the named viewer, or makes a new adult like Lo, as a call to the control surface says. */
export function directViewer(world: World, body: unknown): Viewer {
  const { userId, friends, contest, ...fields } = readOrder(body, rules);
  const viewer = userId ? world.viewers.find(String(userId)) : newAdult(world);
  if (!viewer) throw wrongCall(`There is no viewer "${userId}". Leave "userId" out to make one.`);
  const strangers = ((friends ?? []) as string[]).filter((id) => !world.viewers.find(id));
  if (strangers.length) throw wrongCall(`"friends" names nobody: ${strangers.join(', ')}.`);

  Object.assign(viewer, fields);
  if (fields.birthYear !== undefined)
    ageTo(viewer, fields.birthYear as number | null, !fields.guardian);
  if (contest === null) viewer.contest = null;
  if (contest) viewer.contest = merge(viewer.contest, contest as JsonRecord);
  if (friends) {
    for (const id of [...viewer.friends.keys()]) world.viewers.relate(viewer.userId, id);
    for (const id of friends as string[]) world.viewers.relate(viewer.userId, id, 'FRIENDS');
  }
  return viewer;
}

/** Another birth year moves a viewer to another group, and under a guardian's care or out of it. */
function ageTo(viewer: Viewer, birthYear: number | null, setsGuardian: boolean) {
  if (setsGuardian) viewer.guardian = guardianStateFor(birthYear);
  if (viewer.contest && birthYear !== null) {
    Object.assign(viewer.contest, { birthDate: birthYear, jury: viewerGroup(birthYear) });
  }
}

function newAdult(world: World): Viewer {
  const lo = seededViewers().find('lo')!;
  const number = world.viewers.all().length + 1;
  const userId = `viewer${number}`;
  const values: Record<string, string> = { phone: `070174${String(1000 + number).slice(-4)}` };
  return world.viewers.add({
    ...lo,
    userId,
    accounts: lo.accounts.map((account): Account => ({
      ...account,
      value: values[account.type] ?? `${userId}@kvintora.example`,
    })),
    username: `Tittare${number}`,
    friends: new Map(),
    announcement: { ...lo.announcement, userId },
  });
}
