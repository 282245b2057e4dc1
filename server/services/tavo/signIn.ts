/*
 * Lets people sign in or register, either in two steps with a code by mail or in one step with a
 * token from Google or Apple. By mail, the first call stores the app's challenge beside the code,
 * and the confirming call must bring both the code and the matching verifier. Login and
 * registration share that confirming call, which creates the viewer if the address has none yet.
 * With a provider, the viewer is found or created at once.
 */
import { createHash, randomUUID } from 'node:crypto';
import { Router } from 'express';
import { newViewer, type Viewer } from '../../contest/viewers';
import { openCall } from '../../wire/calls';
import type { JsonRecord } from '../../wire/json';
import { invalidRequest, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { accountRecord } from './accountRecord';
import { linkWith } from './linkWith';
import { readAddress } from './readAddress';
import { readIdentity } from './readIdentity';

/** Signing in and registering, with a code by e-mail or with Google or Apple. */
export function tavoSignIn(world: World): Router {
  const { codes, tokens } = world;
  const router = Router();

  // What is stored with the code here is what `codes.check` hands back on confirmation. `more`
  // carries the accepted terms version of a registration, because no viewer exists yet that could
  // hold it.
  const sendCode = (email: string, { challenge, challengeMethod }: JsonRecord, more = {}) => {
    if (typeof challenge !== 'string' || challengeMethod !== 'S256') throw invalidRequest();
    codes.send(signInOf(email), email, { challenge, ...more }, linkWith);
  };
  const register = (known: Partial<Viewer>) =>
    world.viewers.add(newViewer({ userId: randomUUID(), ...known }));
  const signedIn = (viewer: Viewer) => ({
    ...accountRecord(viewer),
    ...tokens.issue(viewer.userId),
  });

  router.post(
    '/login/email',
    openCall(({ body }) => {
      const email = readAddress(body.email);
      if (!world.viewers.byAccount('email', email)) throw new Refusal(404, 'USER_NOT_FOUND');
      sendCode(email, body);
    }),
  );

  router.post(
    '/registration/email',
    openCall(({ body }) => {
      const email = readAddress(body.email);
      if (world.viewers.byAccount('email', email)) throw new Refusal(409, 'EMAIL_ALREADY_EXISTS');
      // A missing or unreadable version becomes 0. If the newest terms are version 3, such a
      // viewer is refused by `termsAcceptedCall` until they accept them.
      sendCode(email, body, { termsVersion: Number(body.approvedTermsVersion) || 0 });
    }),
  );

  router.post(
    '/login/email/confirm',
    openCall(({ body }) => {
      const email = readAddress(body.email);
      const asked = codes.check(signInOf(email), body.code);
      if (!asked) throw new Refusal(400, 'INVALID_CODE');
      // The stored challenge must be percent-encoded base64. A SHA-256 hash gives 44 base64
      // characters ending in "=", so a matching challenge ends in "%3D". A wrong verifier stops
      // here, before the code is marked as used.
      if (asked.challenge !== challengeOf(String(body.challengeVerifier))) {
        throw new Refusal(400, 'INVALID_SECRET');
      }
      codes.used(signInOf(email));
      // Looked up again, since the code does not tell whether it was asked for by a login or a
      // registration. A known address just signs in.
      const viewer =
        world.viewers.byAccount('email', email) ??
        register({
          accounts: [{ type: 'email', value: email, verified: true }],
          termsVersion: Number(asked.termsVersion),
        });
      return tokens.issue(viewer.userId);
    }),
  );

  // The provider's name serves three times: in the path, as the issuer that the token must name,
  // and as the type of the account.
  for (const provider of ['google', 'apple']) {
    router.post(
      `/login/${provider}`,
      openCall(({ body }) => {
        const identity = readIdentity(provider, body.externalToken);
        const viewer = world.viewers.byAccount(provider, identity.id);
        if (!viewer) throw new Refusal(404, 'USER_NOT_FOUND');
        return signedIn(viewer);
      }),
    );

    router.post(
      `/registration/${provider}`,
      openCall(({ body }) => {
        const { id, email, firstName, lastName } = readIdentity(provider, body.externalToken);
        if (world.viewers.byAccount(provider, id)) {
          throw new Refusal(409, 'SOCIAL_ID_ALREADY_EXISTS');
        }
        if (email && world.viewers.byAccount('email', email)) {
          throw new Refusal(409, 'EMAIL_ALREADY_EXISTS');
        }
        const accounts = [{ type: provider, value: id, verified: true }];
        // The mail address goes first in the list, and is left out if the token brought none.
        if (email) accounts.unshift({ type: 'email', value: email, verified: true });
        const termsVersion = Number(body.approvedTermsVersion) || 0;
        return signedIn(register({ accounts, firstName, lastName, termsVersion }));
      }),
    );
  }
  return router;
}

/**
 * The prefix keeps these codes apart from those for a changed address, which are stored under
 * `email` and the viewer's id.
 */
const signInOf = (email: string) => `sign-in ${email}`;

/**
 * The app sends the challenge when it asks for a code, and the verifier with the code. So a code is
 * of no use to anybody else.
 */
const challengeOf = (verifier: string) =>
  encodeURIComponent(createHash('sha256').update(verifier).digest('base64'));
