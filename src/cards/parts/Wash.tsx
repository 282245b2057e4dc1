import { VerticalGradient } from '@/ui/pictures/VerticalGradient';

/**
 * From top to bottom: each band's part of the height, and the opacity of the white at its two ends.
 * A band begins as the one above it ends.
 */
export type Bands = [share: number, from: number, to: number][];

const SCREEN: Bands = [
  [0.7, 1, 0.8],
  [0.3, 0.8, 0],
];

/** Where each band ends, as a part of the whole height, and the opacity there. */
function endsOf(bands: Bands): [part: number, opacity: number][] {
  let end = 0;
  return bands.map(([share, , to]) => [(end += share), to]);
}

/** White that fades out downwards, so that texts are readable on a background. */
export const Wash = ({ bands = SCREEN }: { bands?: Bands }) => (
  <VerticalGradient color="white" from={bands[0][1]} between={endsOf(bands)} to={0} />
);
