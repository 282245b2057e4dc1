import { Router } from 'express';
import { viewerCall } from '../../wire/calls';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { membershipsOf } from './records';

export function routes(world: World): Router {
  return Router().post(
    '/shareinchat',
    viewerCall(world, ({ userId }, { body }) => {
      const isMember = membershipsOf(world, userId).some(
        ([{ id }, { role }]) => id === body.groupId && role !== 'PENDING',
      );
      if (!isMember) throw new Refusal(403, 'NOT_A_MEMBER');
    }),
  );
}
