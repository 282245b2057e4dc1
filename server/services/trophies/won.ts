import type { Viewer } from '../../contest/viewers';
import { isRecord } from '../../wire/json';
import { viewerRecords } from '../../world';
import { catalogue } from './catalogue';
import { itemsUpTo } from './rankTable';
import { wonAtStart } from './seed';

/**
 * The app reads a viewer's trophies as a tree. The service makes the tree when the viewer first
 * asks for it, but still answers that call with nothing. `isMade` says whether there is a tree.
 */
export const treeRecord = viewerRecords('trophyTrees', () => ({ isMade: false }));

/** The codes of a viewer's trophies. */
export const wonBy = viewerRecords('trophies', ({ userId }: Viewer) => new Set(wonAtStart[userId]));

/** The avatar's items that a viewer's trophies and rank have unlocked. */
export function unlockedItems(viewer: Viewer): number[] {
  const standing = viewer.contest?.rank;
  return [
    ...[...wonBy(viewer)].flatMap((code) => catalogue.get(code)?.unlocks ?? []),
    ...itemsUpTo(isRecord(standing) ? Number(standing.rank) : 1),
  ];
}
