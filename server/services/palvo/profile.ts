import { viewerGroup } from '../../contest/viewerGroup';
import type { Viewer } from '../../contest/viewers';
import type { Call } from '../../wire/calls';
import { notFound } from '../../wire/refusal';
import type { World } from '../../world';
import { termsAcceptedCall } from '../tavo/termsAcceptedCall';

/** What the profile service tells everybody about a viewer. */
export function profileOf(viewer: Viewer, origin: string) {
  const { userId, username, firstName, lastName, birthYear, color } = viewer;
  const picture = viewer.picture ?? `images/viewers/${encodeURIComponent(userId)}.jpg`;
  return {
    userId,
    username,
    firstName,
    lastName,
    // Viewers can change their group in the contest, but this service doesn't know that.
    jury: birthYear === null ? undefined : viewerGroup(birthYear),
    profile: { color, imageUrl: `${origin}/${picture}` },
  };
}

/** A call for viewers who have a profile. Others are refused. */
export function profileCall(world: World, give: (viewer: Viewer, call: Call) => unknown) {
  return termsAcceptedCall(world, (viewer, call) => {
    if (viewer.username === null) throw notFound();
    return give(viewer, call);
  });
}
