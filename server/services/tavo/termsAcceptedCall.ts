import type { Viewer } from '../../contest/viewers';
import { viewerCall, type Call } from '../../wire/calls';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';

export const latestTerms = (world: World) => Number(world.files.version('tavo/terms/latest'));

/** A call for viewers who have accepted the newest terms of their account. Others are refused. */
export function termsAcceptedCall(world: World, give: (viewer: Viewer, call: Call) => unknown) {
  return viewerCall(world, (viewer, call) => {
    if (viewer.termsVersion < latestTerms(world)) {
      throw new Refusal(403, 'ACCEPTED_TERMS_OUTDATED');
    }
    return give(viewer, call);
  });
}
