import type { ProfileColors } from '../colors';
import { fromJson } from '@/core/values/fromJson';

/** Thumbnail, frame, background, and the thumbnail of the background. */
export const THEME_PICTURES = ['th', 'fr', 'bg', 'bgt'] as const;
export type ThemePicture = (typeof THEME_PICTURES)[number];
type Pictures = Partial<Record<ThemePicture, string>>;

/** A look for a profile. */
export interface ProfileTheme {
  /** For the theme of a viewer group: the number of the group. */
  id?: number | string;
  /** The number of the theme. "0" for the theme of a viewer group. */
  theme: string;
  title?: string;
  /** The rank that unlocks it. */
  unlocksAt?: number;
  /** The paths of its pictures, below the address of the themes. `col` has its colours. */
  assets?: Pictures & { col?: ProfileColors };
  /** The addresses of the pictures on the device. */
  local?: Pictures;
}

/** A profile style: the numbers of the themes for the frame, the colours and the background. */
export function readProfileStyle(style: unknown): number[] | null {
  const numbers = fromJson(style);
  return Array.isArray(numbers) ? numbers : null;
}
