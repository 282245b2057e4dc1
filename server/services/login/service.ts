import { Router } from 'express';
import { readBirthYear } from '../../contest/personalData';
import { contestRecord } from '../../contest/viewers';
import type { Service } from '../../service';
import { viewerCall } from '../../wire/calls';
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
      viewerCall(world, (viewer, { body }) => {
        if (!viewer.contest) throw new Refusal(400, 'USER_NOT_FOUND');
        viewer.udid = readDevice(body.udid);
        const { gender, postal_code } = viewer;
        const known = {
          ...(gender && { gender }),
          ...(postal_code && { postal_code }),
          ...viewer.contest,
          ts: Date.now(),
        };
        return services.map((service) => service.login?.(world, viewer) ?? {}).reduce(merge, known);
      }),
    )
    .post(
      '/register',
      viewerCall(world, (viewer, { body }) => {
        if (viewer.contest) throw new Refusal(400, 'ACCOUNT_EXISTS');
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
