import { randomUUID } from 'node:crypto';
import { Router } from 'express';
import { readBirthYear } from '../../contest/personalData';
import { guardianStateFor, lacksApproval, type Viewer } from '../../contest/viewers';
import { viewerCall } from '../../wire/calls';
import { notFound, Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { readAddress } from './readAddress';

const PATH = '/users/me/terms/guardianApproval';

const thanks = `<!doctype html>
<html lang="sv">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width">
  <title>Tack!</title>
  <body style="font: 18px/1.5 sans-serif; max-width: 30em; margin: 4em auto; padding: 0 1em">
    <h1>Tack!</h1>
    <p>Du har godkänt att ditt barn använder Kvintora. Nu är det bara att fortsätta i appen.</p>
  </body>
</html>`;

/**
 * Finds the mailbox to which an address belongs. Mail for "Milo+mor@…" arrives at "milo@…", and so
 * does mail for the same address in quotes or wide letters. Without this function, children could
 * approve themselves with another spelling of their own address.
 */
const mailboxOf = (address: string) =>
  address
    .normalize('NFKC')
    .toLowerCase()
    .replace(/^"(.*)"(?=@)/, '$1')
    .replace(/^([^+@]*)\+[^@]*(?=@)/, '$1');

const isOwn = ({ accounts }: Viewer, address: string) =>
  accounts.some(({ type, value }) => type === 'email' && mailboxOf(value) === mailboxOf(address));

/** A guardian's approval of a child: asked for in the app, given through a mailed link. */
export function tavoGuardian(world: World): Router {
  const status = ({ guardian: state, guardianEmail }: Viewer) => ({ state, guardianEmail });

  return Router()
    .get(PATH, viewerCall(world, status))
    .post(
      PATH,
      viewerCall(world, (viewer, { body }) => {
        viewer.birthYear ??= readBirthYear(body.birthYear);
        const isOpen = viewer.guardian === 'not-found' || viewer.guardian === 'age-needed';
        if (isOpen) viewer.guardian = guardianStateFor(viewer.birthYear);
        return status(viewer);
      }),
    )
    .put(
      PATH,
      viewerCall(world, (viewer, { body, origin }) => {
        const email = readAddress(body.email);
        if (isOwn(viewer, email)) throw new Refusal(400, 'INVALID_INPUT');
        // This viewer has an approval already, or needs none. So ask nobody.
        if (!lacksApproval(viewer)) return status(viewer);
        viewer.guardianEmail = email;
        viewer.guardian = 'pending';
        viewer.guardianKey = randomUUID();
        const link = `${origin}/tavo/guardian/${viewer.guardianKey}`;
        world.outbox.send({ to: email, code: null, link });
        return status(viewer);
      }),
    )
    .get('/guardian/:key', ({ params }, response) => {
      const child = world.viewers.all().find((one) => one.guardianKey === params.key);
      if (!child) throw notFound();
      child.guardian = 'approved';
      response.set('Cache-Control', 'no-store').type('html').send(thanks);
    });
}
