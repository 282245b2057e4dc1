import { rel } from '@/core/deviceMetrics';
import type { BannerRoom } from '../stream/TitleBanner';

export const WIDE = 16 / 9;

/** The position of the controls, from the lower left corner of the frame. */
export const CONTROLS = { left: 30, bottom: 30, width: 140, height: 36 };
const GAP = 6;
const NARROWEST_BANNER = 200;

/** How much of the frame's left and lower side the system covers. */
export interface Edges {
  left: number;
  bottom: number;
}

export interface Size {
  width: number;
  height: number;
}

/** The largest picture that fits into a frame. */
export function pictureIn(frame: Size): Size {
  const width = Math.min(frame.width, frame.height * WIDE);
  return { width, height: width / WIDE };
}

const usualBannerRoom = (frame: Size, size: number): BannerRoom => ({
  bottom: 40 * size,
  maxWidth: 0.8 * pictureIn(frame).width,
});

/**
 * The small player's controls are in its middle. That is lower on a small phone, so the banner
 * below them must be lower too.
 */
export const miniBannerRoom = (frame: Size) => ({ ...usualBannerRoom(frame, 1), bottom: rel(40) });

/**
 * The space for a banner. If it would cover the controls, it goes beside them, or above them if
 * that is too narrow.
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
