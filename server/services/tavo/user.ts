/*
 * Lets viewers read their account, add a phone number, change their e-mail address and accept new
 * terms. A number or address is first kept as unconfirmed while a code is sent to it, and the code
 * then turns it into the confirmed one. Reading and changing contact details needs the newest
 * terms. The calls about the terms themselves do not, or a viewer with old terms could never
 * accept the new ones.
 */
import { Router } from 'express';
import { guardianStateFor, type Account, type Viewer } from '../../contest/viewers';
import { openCall, viewerCall } from '../../wire/calls';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { accountRecord } from './accountRecord';
import { termsAcceptedCall, latestTerms } from './termsAcceptedCall';
import { linkWith } from './linkWith';
import { readAddress } from './readAddress';

/** The signed-in user's account: phone, e-mail address and accepted terms. */
export function tavoUser(world: World): Router {
  const { codes } = world;

  return Router()
    .get('/users/me', termsAcceptedCall(world, accountRecord))
    .put(
      '/users/me/phone',
      termsAcceptedCall(world, (viewer, { body }) => {
        const phone = String(body.phone ?? '');
        // Ten digits with a leading zero: "0701234567" passes, while "+46701234567" and
        // "070-1234567" do not.
        if (!/^0\d{9}$/.test(phone)) throw new Refusal(400, 'INVALID_INPUT');
        // Only a confirmed number blocks a new one. A mistyped number that was never confirmed can
        // simply be entered again.
        if (viewer.accounts.some(({ type, verified }) => type === 'phone' && verified)) {
          throw new Refusal(409, 'PHONE_ALREADY_ADDED');
        }
        awaitAccount(viewer, { type: 'phone', value: phone });
        codes.send(`phone ${viewer.userId}`, phone, { phone });
      }),
    )
    .post(
      '/users/me/phone/confirm',
      termsAcceptedCall(world, (viewer, { body }) => {
        const asked = codes.check(`phone ${viewer.userId}`, body.code);
        if (!asked) throw new Refusal(400, 'INVALID_CODE');
        codes.used(`phone ${viewer.userId}`);
        // The number comes from what was stored with the code, not from the request, so only the
        // number that the code was sent to can be confirmed.
        confirmAccount(viewer, { type: 'phone', value: String(asked.phone) });
      }),
    )
    .patch(
      '/users/me/email',
      termsAcceptedCall(world, (viewer, { body }) => {
        const email = readAddress(body.email);
        if (world.viewers.byAccount('email', email)) throw new Refusal(409, 'EMAIL_ALREADY_EXISTS');
        awaitAccount(viewer, { type: 'email', value: email });
        // The key holds the viewer's id and not the address. `/login/email/verify` and
        // `confirmChange` use the same key, so all three must change together.
        codes.send(`email ${viewer.userId}`, email, { email }, linkWith);
      }),
    )
    .post(
      '/login/email/verify',
      openCall(({ body }) => {
        const email = readAddress(body.email);
        const viewer = world.viewers.whoEntered('email', email);
        // An address that nobody has entered gives no error, only no mail. This mail has no link,
        // unlike the one sent when the address is changed.
        if (viewer) codes.send(`email ${viewer.userId}`, email, { email });
      }),
    )
    .post(
      '/users/me/email/confirmChange',
      termsAcceptedCall(world, (viewer, { body }) => {
        const asked = codes.check(`email ${viewer.userId}`, body.code);
        if (!asked) throw new Refusal(400, 'EMAIL_VERIFICATION_ERROR');
        codes.used(`email ${viewer.userId}`);
        confirmAccount(viewer, { type: 'email', value: String(asked.email) });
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
        // Only the newest version can be accepted. An older or a higher one is refused, and so is
        // a missing one, as NaN equals nothing.
        if (version !== latestTerms(world)) throw new Refusal(400, 'INVALID_TERMS_VERSION');
        // This must come before the new version is stored, or the comparison could never be true.
        // Accepting the same version twice leaves the approval alone.
        if (viewer.termsVersion < version) endApproval(viewer);
        viewer.termsVersion = version;
      }),
    );
}

/**
 * New terms end a guardian's approval, which was given for the old ones. The link that the guardian
 * got by mail stops working too.
 */
function endApproval(viewer: Viewer) {
  // In any other state there is neither an approval nor a request to end, so state and key stay as
  // they are.
  if (!['approved', 'pending'].includes(viewer.guardian)) return;
  viewer.guardian = guardianStateFor(viewer.birthYear);
  delete viewer.guardianKey;
}

/**
 * Leaves out `verified`, because `awaitAccount` and `confirmAccount` each set it themselves.
 */
type Entered = Omit<Account, 'verified'>;

/**
 * Adds an address or a phone number that was just entered. A confirmed one of the same type stays
 * beside it until the code is typed.
 */
function awaitAccount(viewer: Viewer, entered: Entered) {
  // Drops only the unconfirmed entry of the same type. With a confirmed address A and a waiting B,
  // entering C leaves A and C.
  const others = viewer.accounts.filter(({ type, verified }) => type !== entered.type || verified);
  viewer.accounts = [...others, { ...entered, verified: false }];
}

/** A viewer has one confirmed account of each type. A new one takes the place of the old one. */
function confirmAccount(viewer: Viewer, entered: Entered) {
  // The index of the first account of this type also fits the filtered list, since nothing before
  // it is removed. From mail A, phone, waiting mail B, confirming B gives place 0 and the list B,
  // phone. Without an earlier entry, the account goes last.
  const place = viewer.accounts.findIndex(({ type }) => type === entered.type);
  const others = viewer.accounts.filter(({ type }) => type !== entered.type);
  const at = place < 0 ? others.length : place;
  viewer.accounts = others.toSpliced(at, 0, { ...entered, verified: true });
}
