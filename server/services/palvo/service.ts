import { randomInt } from 'node:crypto';
import { Router } from 'express';
import { readBirthYear, readPostalCode } from '../../contest/personalData';
import { isUsername, soundsOfficial } from '../../contest/usernames';
import type { Service } from '../../service';
import { profileCall, profileOf } from './profile';
import type { Viewer } from '../../contest/viewers';
import type { Call } from '../../wire/calls';
import { isRecord } from '../../wire/json';
import { invalidRequest, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { termsAcceptedCall } from '../tavo/termsAcceptedCall';
import { friendsField, palvoFriends, requestsField } from './friends';
import { calls } from './contract';

/** The profile service: what viewers show of themselves, and their friends. */
export const palvo: Service = {
  calls,
  routes: { palvo: routes },
  viewerFields: { friends: friendsField, requests: requestsField },
};

function routes(world: World): Router {
  const own = (viewer: Viewer, { origin }: Call) => ({
    ...profileOf(viewer, origin),
    birthYear: viewer.birthYear ?? undefined,
  });

  return Router()
    .get('/users/me/profile', profileCall(world, own))
    .put(
      '/users/me/profile',
      termsAcceptedCall(world, (viewer, call) => {
        if (viewer.username !== null) throw new Refusal(409, 'PROFILE_ALREADY_CREATED');
        viewer.username = freeUsername(world);
        return own(viewer, call);
      }),
    )
    .post(
      '/users/me/profile',
      profileCall(world, (viewer, call) => {
        changeProfile(world, viewer, call.body);
        return own(viewer, call);
      }),
    )
    .get('/users/me/demographic', profileCall(world, demographics))
    .post(
      '/users/me/demographic',
      profileCall(world, (viewer, { body }) => {
        if (!Array.isArray(body.demographics)) throw invalidRequest();
        for (const { prop, value } of body.demographics.filter(isRecord)) {
          if (prop === 'gender') viewer.gender = String(value ?? '') || null;
          if (prop === 'postal_code') viewer.postal_code = readPostalCode(value);
        }
        return demographics(viewer);
      }),
    )
    .use(palvoFriends(world));
}

/**
 * Leaves out fields without a value. Otherwise the app would delete the values that it has stored
 * for them.
 */
function demographics({ gender, postal_code }: Viewer) {
  const known = Object.entries({ gender, postal_code }).filter(([, value]) => value);
  return { demographics: known.map(([prop, value]) => ({ prop, value })) };
}

/** Longer names are refused. The app never sends more than 30 characters. */
const LONGEST_NAME = 50;

function checkName(world: World, viewer: Viewer, name: string) {
  if (!isUsername(name)) throw new Refusal(400, 'INVALID_INPUT');
  if (soundsOfficial(name)) throw new Refusal(400, 'USERNAME_BLACKLISTED');
  if (world.viewers.isTaken(name, viewer)) throw new Refusal(409, 'USERNAME_ALREADY_TAKEN');
}

function changeProfile(world: World, viewer: Viewer, body: Call['body']) {
  const texts = ['username', 'firstName', 'lastName', 'color'] as const;
  // Check only the values that change. The app may also send the old ones, and an old username may
  // break a newer rule.
  const given = texts.filter((field) => body[field] !== undefined && body[field] !== viewer[field]);
  // Refuse invisible characters. Some would begin a new line, others turn the letters around.
  const isText = (value: unknown) =>
    typeof value === 'string' && value.length <= LONGEST_NAME && !/\p{C}/u.test(value);
  if (!given.every((field) => isText(body[field]))) throw new Refusal(400, 'INVALID_INPUT');
  if (given.includes('username')) checkName(world, viewer, String(body.username));
  // A known birth year can't be changed. The app gets the old one in the answer.
  if (body.birthYear !== undefined) viewer.birthYear ??= readBirthYear(body.birthYear);
  for (const field of given) viewer[field] = String(body[field]);
}

const FIRST = ['Glad', 'Snabb', 'Modig', 'Lugn', 'Pigg', 'Rolig', 'Stolt', 'Klurig'];
const SECOND = ['Trumpet', 'Refräng', 'Igelkott', 'Konfetti', 'Trumma', 'Lärka', 'Gitarr', 'Komet'];

function freeUsername(world: World): string {
  const any = (words: string[]) => words[randomInt(words.length)];
  for (;;) {
    const name = `${any(FIRST)}${any(SECOND)}${randomInt(100, 1000)}`;
    if (!world.viewers.isTaken(name)) return name;
  }
}
