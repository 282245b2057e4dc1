import { fanNumber } from '../../contest/crowd';
import { isOn, lacksApproval, type Viewer } from '../../contest/viewers';
import { viewerRecords } from '../../world';

/**
 * A viewer's predictions by competition: the ids of the songs, from the first place to the last.
 */
export type Picks = Record<number, number[]>;

const inStartOrder = (cid: number) => [1, 2, 3, 4, 5, 6, 7].map((place) => 100 * cid + place);
const firstThree = (picksOf: (cid: number) => number[]): Picks =>
  Object.fromEntries([1, 2, 3].map((cid) => [cid, picksOf(cid)]));

const seeded: Record<string, Picks> = {
  lo: { 1: [103, 101, 107, 105, 102, 104, 106], 2: [206, 207, 204, 202, 201, 203, 205] },
  vera: {
    1: [103, 107, 101, 105, 102, 104, 106],
    2: [206, 202, 204, 201, 207, 203, 205],
    3: [304, 301, 302, 303, 305, 306, 307],
  },
  otto: firstThree(inStartOrder),
  signe: firstThree((cid) => inStartOrder(cid).toReversed()),
};

export const picksOf = viewerRecords('picks', (viewer): Picks => ({ ...seeded[viewer.userId] }));

/** The made-up viewers `fan1` to `fan150` fill the scoreboards, although they predict nothing. */
export function crowdPoints({ userId }: Viewer, cid: number): number | undefined {
  const fan = fanNumber(userId);
  return fan && ((fan * (10 * cid + 7)) % 139) / 2;
}

export const showsPredictions = (viewer: Viewer): boolean =>
  isOn(viewer.contest?.predictionVisible) && !lacksApproval(viewer);
