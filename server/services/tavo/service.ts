/*
 * Joins the sign-in, user and guardian routers with the calls that renew, share and revoke tokens,
 * and publishes the account terms. The token store in `world` does the real work: the calls here
 * pass it a refresh token and turn what comes back into an answer or a refusal. Where tokens are
 * ended, the subscriptions are dealt with straight after.
 */
import { Router } from 'express';
import { readOrder, text, wrongCall } from '../../control/readOrder';
import type { Service } from '../../service';
import { accountTerms } from '../../texts/terms';
import { openCall, viewerCall } from '../../wire/calls';
import { Refusal } from '../../wire/refusal';
import { webToken, type TokenPair } from '../../wire/tokens';
import type { World } from '../../world';
import { tavoGuardian } from './guardian';
import { tavoSignIn } from './signIn';
import { tavoUser } from './user';
import { calls } from './contract';

/** The account service: who somebody is, and the tokens that prove it. */
export const tavo: Service = {
  calls,
  routes: { tavo: routes },
  // The key is also written out in `latestTerms` and in the `/terms/latest` call, so a new name
  // must be set in all three places.
  files: () => ({ 'tavo/terms/latest': accountTerms }),
  orders: { expire },
};

function routes(world: World): Router {
  return Router()
    .use(tavoSignIn(world), tavoUser(world), tavoGuardian(world))
    .post(
      '/token/refresh',
      openCall(({ body }) => granted(world.tokens.renew(body.refreshToken))),
    )
    .post(
      '/login/token',
      openCall(({ body }) => granted(world.tokens.share(body.refreshToken))),
    )
    .post(
      '/token/revoke',
      openCall(({ body }) => {
        // Revoke first: `endRefused` must look at the subscriptions when this token has already
        // stopped counting.
        world.tokens.revoke(body.refreshToken);
        world.subscriptions.endRefused();
      }),
    )
    .post(
      '/token/id',
      viewerCall(world, ({ userId }) => ({
        idToken: webToken({ vexon_user_id: `vexon-${userId}`, user_id_hash: userId }),
      })),
    );
}

function granted(pair: TokenPair | null): TokenPair {
  // The app reads the status from the JSON, so name it there too.
  if (!pair) throw new Refusal(401, 'INVALID_GRANT', { status: 401 });
  return pair;
}

/** Ends the access tokens of one viewer, or of all. */
function expire(world: World, body: unknown) {
  const { userId } = readOrder(body, { userId: text }) as { userId?: string };
  // An unknown viewer is reported before any token is touched. An order without `userId` skips
  // this check and is meant for all viewers.
  if (userId && !world.viewers.find(userId)) throw wrongCall(`There is no viewer "${userId}".`);
  world.tokens.expire(userId);
  world.subscriptions.endRefused();
}
