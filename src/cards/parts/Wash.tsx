import { VerticalGradient } from '@/ui/pictures/VerticalGradient';

interface Props {
  /** The opacity at the top. At the bottom, nothing of the white is left. */
  from?: number;
  /** Opacities on the way, each after its part of the height. */
  between?: [part: number, opacity: number][];
}

/** White that fades out downwards, so that texts are readable on a background. */
export const Wash = ({ from = 1, between = [[0.7, 0.8]] }: Props) => (
  <VerticalGradient color="white" from={from} between={between} to={0} />
);
