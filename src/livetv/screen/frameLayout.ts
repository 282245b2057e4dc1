import { rel } from '@/core/deviceMetrics';
import type { BannerRoom } from '../stream/TitleBanner';

export const WIDE = 16 / 9;

/**
 * The size of the controls, and their distance from the left and the lower edge of the frame. If
 * the system covers such an edge, `Edges` is added to the distance. The small player has its
 * controls in the middle.
 */
export const CONTROLS = { left: 30, bottom: 30, width: 140, height: 36 };
const GAP = 6;
const NARROWEST_BANNER = 200;

/** How far the system's bars, or a notch, reach into the frame from the left and from below. */
export interface Edges {
  left: number;
  bottom: number;
}

export interface Size {
  width: number;
  height: number;
}

/** The size of the largest 16:9 picture that fits into a frame. */
export function pictureIn(frame: Size): Size {
  const width = Math.min(frame.width, frame.height * WIDE);
  return { width, height: width / WIDE };
}

const usualBannerRoom = (frame: Size, size: number): BannerRoom => ({
  bottom: 40 * size,
  maxWidth: 0.8 * pictureIn(frame).width,
});

/**
 * In the small player, the banner is below the controls, which are in the middle. On a small phone
 * the player is less high, so the banner must be nearer to the player's lower edge.
 */
export const miniBannerRoom = (frame: Size) => ({ ...usualBannerRoom(frame, 1), bottom: rel(40) });

/**
 * The space for a banner, which is centred. If the banner is as low as the controls, it gets at
 * most the width that is free beside them. If that is too little, it keeps its usual width and
 * moves above them.
 */
export function bannerRoomByControls(frame: Size, size: number, edges: Edges): BannerRoom {
  const usual = usualBannerRoom(frame, size);
  const belowPicture = (frame.height - pictureIn(frame).height) / 2;
  const above = edges.bottom + CONTROLS.bottom + CONTROLS.height + GAP - belowPicture;
  const beside = frame.width - 2 * (edges.left + CONTROLS.left + CONTROLS.width + GAP);
  if (usual.bottom >= above) return usual;
  if (beside < NARROWEST_BANNER) return { ...usual, bottom: above };
  return { ...usual, maxWidth: Math.min(usual.maxWidth, beside) };
}
