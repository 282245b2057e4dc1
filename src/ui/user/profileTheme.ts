import type { ProfileColors } from '../colorStyles';
import { fromJson } from '@/core/values/fromJson';

/** Thumbnail, frame, background and the background's thumbnail. */
export const THEME_PICTURES = ['th', 'fr', 'bg', 'bgt'] as const;
export type ThemePicture = (typeof THEME_PICTURES)[number];
type Pictures = Partial<Record<ThemePicture, string>>;

/** A look that a viewer can give the own profile. */
export interface ProfileTheme {
  /** Of a viewer group's own theme: the number of the group. */
  id?: number | string;
  /** "0" for a viewer group's own theme. */
  theme: string;
  title?: string;
  /** The rank that unlocks it. */
  unlocksAt?: number;
  /** Paths below the base of the themes, and the colours. */
  assets?: Pictures & { col?: ProfileColors };
  /** Addresses of the pictures that are on the device. */
  local?: Pictures;
}

/** A profile style: theme numbers of the frame, the colours and the background. */
export function readProfileStyle(style: unknown): number[] | null {
  const numbers = fromJson(style);
  return Array.isArray(numbers) ? numbers : null;
}
