/*
 * Signs viewers in to the contest or registers them, and ties them to the device they call from.
 * Both calls go through `takeDevice`, which compares the time of the call's sign-in with the
 * viewer's latest. The answer to a login is put together from the viewer's record and from what
 * the other services add.
 */
import { Router } from 'express';
import { checkDevice } from '../../contest/ownDevice';
import { readBirthYear } from '../../contest/personalData';
import { contestRecord, type Viewer } from '../../contest/viewers';
import type { Service } from '../../service';
import { viewerCall, type Call } from '../../wire/calls';
import { merge } from '../../wire/json';
import { invalidRequest, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { calls } from './contract';

/** Signs viewers in to the contest, and registers new ones. */
export const login: Service = { calls, routes: { login: routes } };

function routes(world: World, services: Service[]): Router {
  return Router()
    .post(
      '/login',
      viewerCall(world, (viewer, call) => {
        if (!viewer.contest) throw new Refusal(400, 'USER_NOT_FOUND');
        takeDevice(viewer, call);
        const { gender, postal_code } = viewer;
        const known = {
          ...(gender && { gender }),
          ...(postal_code && { postal_code }),
          ...viewer.contest,
          ts: Date.now(),
        };
        // Services without a `login` add an empty object. The merging starts from `known` and
        // follows the order of the services.
        return services.map((service) => service.login?.(world, viewer) ?? {}).reduce(merge, known);
      }),
    )
    .post(
      '/register',
      viewerCall(world, (viewer, call) => {
        const { body } = call;
        if (viewer.contest) throw new Refusal(400, 'ACCOUNT_EXISTS');
        // Read before `takeDevice`, which changes the viewer: a bad year must not move the account
        // to a new device.
        const birthDate = readBirthYear(body.birthDate);
        takeDevice(viewer, call);
        viewer.contest = contestRecord(birthDate, Number(body.termsKvintoVersion) || 0);
        const { jury, termsKvintoVersion } = viewer.contest;
        return { jury, birthDate, termsKvintoVersion, ts: Date.now() };
      }),
    );
}

/**
 * Makes the calling device the viewer's own if their latest sign-in was on this device. Otherwise
 * refuses the call, until they sign in on this device again.
 */
function takeDevice(viewer: Viewer, { body, signedInAt = 0 }: Call) {
  const { udid } = body;
  if (typeof udid !== 'string' || !udid) throw invalidRequest();
  // If the viewer's latest sign-in was at 200, a call signed in at 100 goes to `checkDevice` and
  // changes nothing here. One from 200 or later takes over. With no times on either side, 0 is not
  // less than 0, so the device is taken.
  if (signedInAt < (viewer.signedInAt ?? 0)) checkDevice(viewer, body);
  else Object.assign(viewer, { udid, signedInAt });
}
