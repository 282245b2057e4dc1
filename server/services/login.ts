/*
 * Answers the two calls by which an account enters the contest. Whether the viewer has a `contest`
 * record decides which one works: `/login` needs it, and `/register` makes it and refuses those
 * who have it.
 */
import { Router } from 'express';
import { contestRecord } from '../contest/viewers';
import { viewerCall } from '../wire/calls';
import { invalidRequest, Refusal } from '../wire/refusal';
import type { World } from '../world';

/** Lets an account into the contest: known viewers by a login, new ones by a registration. */
export function loginService(world: World): Router {
  return Router()
    .post(
      '/login',
      viewerCall(world, (viewer, { body }) => {
        if (!viewer.contest) throw new Refusal(400, 'USER_NOT_FOUND');
        viewer.udid = readDevice(body.udid);
        // These two are left out of the answer when they are empty.
        const { gender, postal_code } = viewer;
        return {
          ...(gender && { gender }),
          ...(postal_code && { postal_code }),
          ...viewer.contest,
          ts: Date.now(),
        };
      }),
    )
    .post(
      '/register',
      viewerCall(world, (viewer, { body }) => {
        if (viewer.contest) throw new Refusal(400, 'ACCOUNT_EXISTS');
        // The year and the device are both read before the record is made, so a bad value leaves
        // the viewer unregistered and free to try again.
        const birthDate = readBirthYear(body.birthDate);
        viewer.udid = readDevice(body.udid);
        viewer.contest = contestRecord(birthDate, Number(body.termsKvintoVersion) || 0);
        const { jury, termsKvintoVersion } = viewer.contest;
        return { jury, birthDate, termsKvintoVersion };
      }),
    );
}

function readDevice(udid: unknown): string {
  if (typeof udid !== 'string' || !udid) throw invalidRequest();
  return udid;
}

/** Years may come as text; only those of living people are taken. */
export function readBirthYear(given: unknown): number {
  const year = Number(given);
  // Counts calendar years only. In 2030, 1900 gives 130 and is taken, while 1899 gives 131 and is
  // refused.
  const age = new Date().getFullYear() - year;
  if (!Number.isInteger(year) || age < 0 || age > 130) throw new Refusal(400, 'INVALID_INPUT');
  return year;
}
