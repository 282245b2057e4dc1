import { Router } from 'express';
import { guardianStateFor, type Account, type Viewer } from '../../contest/viewers';
import { openCall, viewerCall } from '../../wire/calls';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { accountRecord } from './accountRecord';
import { agreedCall, latestTerms } from './agreedCall';
import { linkWith } from './linkWith';
import { readAddress } from './readAddress';

/** The signed-in user's account: phone, e-mail address and accepted terms. */
export function tavoUser(world: World): Router {
  const { codes } = world;

  return Router()
    .get('/users/me', agreedCall(world, accountRecord))
    .put(
      '/users/me/phone',
      agreedCall(world, ({ userId }, { body }) => {
        const phone = String(body.phone ?? '');
        if (!/^0\d{9}$/.test(phone)) throw new Refusal(400, 'INVALID_INPUT');
        codes.send(`phone ${userId}`, phone, { phone });
      }),
    )
    .post(
      '/users/me/phone/confirm',
      agreedCall(world, (viewer, { body }) => {
        const asked = codes.check(`phone ${viewer.userId}`, body.code);
        if (!asked) throw new Refusal(400, 'INVALID_CODE');
        codes.used(`phone ${viewer.userId}`);
        setAccount(viewer, { type: 'phone', value: String(asked.phone), verified: true });
      }),
    )
    .patch(
      '/users/me/email',
      agreedCall(world, ({ userId }, { body }) => {
        const email = readAddress(body.email);
        if (world.viewers.byAccount('email', email)) throw new Refusal(409, 'EMAIL_ALREADY_EXISTS');
        codes.send(`email ${userId}`, email, { email }, linkWith);
      }),
    )
    .post(
      '/login/email/verify',
      openCall(({ body }) => {
        const email = readAddress(body.email);
        const viewer = world.viewers.byAccount('email', email);
        // The answer is the same for every address, so that nobody can find out who has one.
        if (viewer) codes.send(`email ${viewer.userId}`, email, { email });
      }),
    )
    .post(
      '/users/me/email/confirmChange',
      agreedCall(world, (viewer, { body }) => {
        const asked = codes.check(`email ${viewer.userId}`, body.code);
        if (!asked) throw new Refusal(400, 'EMAIL_VERIFICATION_ERROR');
        codes.used(`email ${viewer.userId}`);
        setAccount(viewer, { type: 'email', value: String(asked.email), verified: true });
      }),
    )
    .get(
      '/terms/latest',
      openCall(() => world.files.read('tavo/terms/latest')),
    )
    .get(
      '/users/me/terms/status',
      viewerCall(world, ({ termsVersion }) => ({
        isLatest: termsVersion >= latestTerms(world),
        acceptedTermsVersion: termsVersion,
      })),
    )
    .patch(
      '/users/me/terms',
      viewerCall(world, (viewer, { body }) => {
        const version = Number(body.approvedTermsVersion);
        if (version !== latestTerms(world)) throw new Refusal(400, 'INVALID_TERMS_VERSION');
        if (viewer.termsVersion < version) endApproval(viewer);
        viewer.termsVersion = version;
      }),
    );
}

/** A guardian has agreed only to the old terms. The link from then no longer counts. */
function endApproval(viewer: Viewer) {
  if (!['approved', 'pending'].includes(viewer.guardian)) return;
  viewer.guardian = guardianStateFor(viewer.birthYear);
  delete viewer.guardianKey;
}

/** A viewer has one account of each type. A new one replaces the old one. */
function setAccount(viewer: Viewer, account: Account) {
  const index = viewer.accounts.findIndex((one) => one.type === account.type);
  viewer.accounts =
    index < 0 ? [...viewer.accounts, account] : viewer.accounts.with(index, account);
}
