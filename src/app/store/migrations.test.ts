/*
 * Runs `migrate` on small hand-made records at chosen versions and compares the slices that come
 * out. The first tests pin the newest step and both ends of the version range. The last one passes
 * today's initial state through each starting version from -1 on and lets `readSlice` judge the
 * result. The records are plain objects, so neither a store nor a phone is involved.
 */
import { membersOf } from '@/core/values/failures';
import { migrate, SCHEMA_VERSION } from './migrations';
import { readSlice } from './readSlice';
import { rootReducer } from './rootReducer';

test('the newest migration carries a record of the version before it', () => {
  const record = {
    app: { onboardingSteps: 2, pushTopics: 5 },
    locale: { lng: 'en_gb', resources: { x: 1 } },
    trophies: { achievements: [1], external: { v: 9 } },
  };
  // `migrate` has to return new objects. This copy is compared with the input at the end, and
  // would differ if a step had written into it.
  const before = structuredClone(record);
  const { app, locale, trophies } = migrate(record, 51);
  expect(app).toMatchObject({ onboardingSteps: 3, pushTopics: 5, appVersion: 47 });
  expect(locale).toMatchObject({ lng: 'se_sv', langs: [{ short: 'sv' }], resources: { x: 1 } });
  expect(trophies).toEqual({ achievements: [1], external: { v: -1 } });
  expect(record).toEqual(before);
});

test('a record of today or of a newer app stays as it is', () => {
  const record = { app: { appVersion: 99 } };
  expect(SCHEMA_VERSION).toBe(52);
  // Version 52 slices the list from 53, and 60 from 61, so no step runs in either case.
  expect(migrate(record, 52)).toEqual(record);
  expect(migrate(record, 60)).toEqual(record);
});

test('the oldest record, even an empty one, becomes a signed-out state of today', () => {
  const user = { currentUserId: 'lo', users: { lo: {} } };
  const migrated = migrate({ user, quiz: { games: {} }, votes: { users: { lo: [] } } }, -1);
  expect(migrated.user).toMatchObject({ currentUserId: null, users: {}, lastUserId: null });
  expect(migrated.app).toMatchObject({ appVersion: 47, settings: null, programs: [] });
  expect(migrated.votes).toMatchObject({ users: {}, usersHero: {}, votePipe: {} });
  expect(Object.keys(membersOf(migrated.predictions))).toContain('comp7');
  // The step to version 3 drops `quiz`, because it isn't among the slices kept there.
  expect(migrated).not.toHaveProperty('quiz');
  expect(Object.keys(migrate({}, -1)).sort()).toEqual(Object.keys(migrated).sort());
});

test('a record of version 40 keeps its user but not the sign-in that was under way', () => {
  const user = { currentUserId: 'lo', users: { lo: { username: 'Lo' } }, lastUserId: 'tuva' };
  const migrated = migrate({ user, tmpUser: { user: { email: 'x' } } }, 40);
  expect(migrated.user).toEqual({ ...user, lastUserId: null });
  expect(migrated.tmpUser).toEqual({ user: {} });
});

test('whatever its version, no migration makes a slice unreadable', () => {
  const text = JSON.stringify(rootReducer(undefined, { type: 'start' }));
  for (let version = -1; version < SCHEMA_VERSION; version++) {
    const slices = Object.entries(migrate(JSON.parse(text), version));
    const refused = slices.filter(([slice, value]) => readSlice(slice, value) === undefined);
    // The version stands in both arrays so that a failure names it.
    expect([version, refused]).toEqual([version, []]);
  }
});
