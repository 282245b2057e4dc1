/*
 * Turns a director's order into changes of one viewer. The fields come from the rules here and
 * from the `viewerFields` of the services, and all are checked before a viewer is looked up or
 * made. Then the plain fields are set, next what follows from the birth year, then the contest
 * record, and last the services' own fields.
 */
import { seededViewers } from '../contest/seededViewers';
import {
  guardianStateFor,
  guardianStates,
  type Account,
  type GuardianState,
  type Viewer,
} from '../contest/viewers';
import { viewerGroup } from '../contest/viewerGroup';
import type { Service } from '../service';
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
const guardian: Rule = {
  is: (value) => guardianStates.includes(value as GuardianState),
  words: `one of ${guardianStates.join(', ')}`,
};

/**
 * Fields of this list are copied onto the viewer as they are, so `accounts` replaces the whole
 * list. Only `userId` and `contest` are taken out and handled separately.
 */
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
  contest: orNull(record),
};

/**
 * Carries out `/control/user`: changes the named viewer, or makes a new one. A new viewer is an
 * adult like Lo, but with a username and accounts of their own, and without friends.
 */
export function directViewer(world: World, services: Service[], body: unknown): Viewer {
  const added = services.flatMap(({ viewerFields = {} }) => Object.entries(viewerFields));
  const addedRules = Object.fromEntries(added.map(([name, { rule }]) => [name, rule]));
  const { userId, contest, ...order } = readOrder(body, { ...rules, ...addedRules });
  const given = added.filter(([name]) => name in order);
  // Comes before newAdult, so that a refused order leaves no half-made viewer behind.
  for (const [name, field] of given) field.check?.(world, order[name]);
  const viewer = userId ? world.viewers.find(String(userId)) : newAdult(world, services);
  if (!viewer) throw wrongCall(`There is no viewer "${userId}". Leave "userId" out to make one.`);

  const fields = Object.fromEntries(Object.entries(order).filter(([name]) => name in rules));
  Object.assign(viewer, fields);
  // A guardian state in the same order wins over the one that the birth year would give.
  if (fields.birthYear !== undefined)
    ageTo(viewer, fields.birthYear as number | null, !fields.guardian);
  if (contest === null) viewer.contest = null;
  // Merged after ageTo, so a `jury` or `birthDate` in the order replaces the derived one.
  if (contest) viewer.contest = merge(viewer.contest, contest as JsonRecord);
  for (const [name, field] of given) field.set(world, viewer, order[name]);
  return viewer;
}

/** A new birth year may change the viewer group, and whether a guardian must approve. */
function ageTo(viewer: Viewer, birthYear: number | null, setsGuardian: boolean) {
  if (setsGuardian) viewer.guardian = guardianStateFor(birthYear);
  // With the birth year null, the contest record keeps its old birth date and group.
  if (viewer.contest && birthYear !== null) {
    Object.assign(viewer.contest, { birthDate: birthYear, jury: viewerGroup(birthYear) });
  }
}

function newAdult(world: World, services: Service[]): Viewer {
  // Seeded afresh, because the Lo of the running world may have been changed by earlier orders.
  const lo = seededViewers().find('lo')!;
  // Viewers are never removed, so the count gives a new number each time. With 40 viewers it is
  // 41: the id is "viewer41" and the phone number ends in 1041.
  const number = world.viewers.all().length + 1;
  const userId = `viewer${number}`;
  const values: Record<string, string> = { phone: `070174${String(1000 + number).slice(-4)}` };
  const viewer = world.viewers.add({
    ...lo,
    userId,
    accounts: lo.accounts.map((account): Account => ({
      ...account,
      value: values[account.type] ?? `${userId}@kvintora.example`,
    })),
    username: `Tittare${number}`,
    friends: new Map(),
  });
  // Runs once the viewer is in the world, so that a service can find them there.
  for (const service of services) service.settle?.(world, viewer);
  return viewer;
}
