/*
 * Answers the calls under `/account` with which viewers change what the contest knows about them.
 * Each handler is wrapped in `contestCall`, which supplies the viewer and their contest record.
 * Some values go into that record, others onto the viewer, and a handler that returns nothing has
 * no data to answer.
 */
import { Router } from 'express';
import { checkDevice } from '../../contest/ownDevice';
import { readBirthYear, readPostalCode } from '../../contest/personalData';
import { viewerGroup } from '../../contest/viewerGroup';
import type { Viewer } from '../../contest/viewers';
import type { Service } from '../../service';
import { viewerCall, type Call } from '../../wire/calls';
import type { JsonRecord } from '../../wire/json';
import { invalidRequest, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { calls } from './contract';

/** The fields of the contest's record that a viewer can change with `/set-profiledata`. */
const PROFILE_DATA = [
  'favoriteSong',
  'favoriteThisYear',
  'predictionVisible',
  'voteVisible',
  'userPostsVisible',
  'collecting',
  'vidoraScore',
  'shareVidora',
  'profileStyle',
  'onboarding',
];

/** The contest's own data about its viewers. */
export const account: Service = { calls, routes: { account: routes } };

function routes(world: World): Router {
  // Refuses viewers who have no contest record, so the handlers below can write to `contest`
  // without a check of their own.
  const contestCall = (give: (viewer: Viewer, contest: JsonRecord, call: Call) => unknown) =>
    viewerCall(world, (viewer, call) => {
      if (!viewer.contest) throw new Refusal(400, 'USER_NOT_FOUND');
      return give(viewer, viewer.contest, call);
    });

  return Router()
    .post(
      '/subscribe',
      contestCall((_, contest, { body }) => {
        const isPhone = ['android', 'ios'].includes(String(body.platform));
        // `topics` must consist of digits alone: 12 and "12" pass, "1a" and "" don't. It is then
        // stored as a number.
        if (!body.token || !isPhone || !/^\d+$/.test(String(body.topics))) throw invalidRequest();
        contest.pt = Number(body.topics);
      }),
    )
    .post(
      '/unsubscribe',
      contestCall(() => undefined),
    )
    .post(
      '/verifyterms',
      contestCall((_, contest, { body }) => {
        const version = Number(body.termsKvintoVersion);
        // "3" and 3 both pass. 3.5 is refused, and so is "abc", which becomes NaN.
        if (!Number.isInteger(version)) throw invalidRequest();
        contest.termsKvintoVersion = version;
      }),
    )
    .post(
      '/set-profiledata',
      contestCall((viewer, contest, { body }) => {
        // Comes before the first write, so if it throws, the viewer is unchanged.
        checkDevice(viewer, body);
        // A missing field leaves the gender as it is, while null or an empty string clears it to
        // null.
        if ('gender' in body) viewer.gender = String(body.gender ?? '') || null;
        if ('postal_code' in body) viewer.postal_code = readPostalCode(body.postal_code);
        // Copies listed fields only. `birthDate` and `jury` aren't in the list, because they must
        // go through `/birthdate` and its lock.
        for (const field of PROFILE_DATA) if (field in body) contest[field] = body[field];
      }),
    )
    .post(
      '/checkjurylock',
      contestCall((viewer) => ({ juryLock: viewer.hasChangedGroup })),
    )
    .post(
      '/birthdate',
      contestCall((viewer, contest, { body }) => {
        if (viewer.hasChangedGroup) throw new Refusal(400, 'JURY_LOCKED');
        const birthDate = readBirthYear(body.birthDate);
        const group = { birthDate, jury: viewerGroup(birthDate) };
        Object.assign(contest, group);
        // Set only after the birth date was read, so a faulty date doesn't use up the change. From
        // then on `/checkjurylock` reports the lock.
        viewer.hasChangedGroup = true;
        return group;
      }),
    )
    .get(
      '/rank/:kind',
      // Leave `/rank/avatar` to the service `avatars`, which gives the viewer points for their
      // avatar.
      ({ params }, _, next) => next(params.kind === 'avatar' ? 'route' : undefined),
      contestCall(() => undefined),
    );
}
