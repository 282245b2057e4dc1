import type { Viewer } from '../../contest/viewers';
import { viewerRecords } from '../../world';
import { wonAtStart } from './seed';

/** The codes of a viewer's trophies. */
export const wonBy = viewerRecords(({ userId }: Viewer) => new Set(wonAtStart[userId]));
