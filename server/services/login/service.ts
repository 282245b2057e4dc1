import { Router } from 'express';
import { songsOf } from '../../contest/seasonSongs';
import { contestRecord, type Viewer } from '../../contest/viewers';
import { votesOf } from '../../contest/votes';
import { viewerCall } from '../../wire/calls';
import { invalidRequest, Refusal } from '../../wire/refusal';
import type { World } from '../../world';

/** Lets an account into the contest: known viewers by a login, new ones by a registration. */
export function loginService(world: World): Router {
  return Router()
    .post(
      '/login',
      viewerCall(world, (viewer, { body }) => {
        if (!viewer.contest) throw new Refusal(400, 'USER_NOT_FOUND');
        viewer.udid = readDevice(body.udid);
        const { gender, postal_code } = viewer;
        return {
          ...(gender && { gender }),
          ...(postal_code && { postal_code }),
          ...viewer.contest,
          data: { ...(viewer.contest.data as object), votes: currentVotes(world, viewer) },
          ts: Date.now(),
        };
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

/** Those of the competition on air. */
function currentVotes(world: World, viewer: Viewer) {
  const songs = songsOf(world, world.show.state().c?.c);
  return votesOf(viewer).filter((vote) => songs.includes(vote.e));
}

function readDevice(udid: unknown): string {
  if (typeof udid !== 'string' || !udid) throw invalidRequest();
  return udid;
}

/** Years may come as text; only those of living people are taken. */
export function readBirthYear(given: unknown): number {
  const year = Number(given);
  const age = new Date().getFullYear() - year;
  if (!Number.isInteger(year) || age < 0 || age > 130) throw new Refusal(400, 'INVALID_INPUT');
  return year;
}
