import type { ProfileColors } from '../colorStyles';
import { fromJson } from '@/core/values/fromJson';

/** A look that a viewer can give the own profile. */
export interface ProfileTheme {
  /** Of a viewer group's own theme: the number of the group. */
  id: number | string;
  /** "0" for a viewer group's own theme. */
  theme: string;
  title?: string;
  /** The rank that unlocks it. */
  unlocksAt?: number;
  /** Paths below the base of the themes, and the colours. */
  assets?: { bg?: string; fr?: string; bgt?: string; th?: string; col?: ProfileColors };
  /** Addresses of the pictures that are on the device. */
  local?: { bg?: string; fr?: string; bgt?: string; th?: string };
}

/** A profile style: theme numbers of the frame, the colours and the background. */
export function readProfileStyle(style: unknown): number[] | null {
  const numbers = fromJson(style);
  return Array.isArray(numbers) ? numbers : null;
}
