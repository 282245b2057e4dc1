import { viewerGroup } from '../../contest/viewerGroup';
import type { Viewer } from '../../contest/viewers';

/** A viewer as the profile service tells everybody. */
export function profileOf(viewer: Viewer, origin: string) {
  const { userId, username, firstName, lastName, birthYear, color, contest } = viewer;
  return {
    userId,
    username,
    firstName,
    lastName,
    jury: contest?.jury ?? (birthYear === null ? undefined : viewerGroup(birthYear)),
    profile: { color, imageUrl: `${origin}/images/viewers/${encodeURIComponent(userId)}.jpg` },
  };
}
