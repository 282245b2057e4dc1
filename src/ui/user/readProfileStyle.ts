import { fromJson } from '@/core/values/fromJson';

/** A profile style: theme numbers of the frame, the colours and the background. */
export function readProfileStyle(style: unknown): number[] | null {
  const numbers = fromJson(style);
  return Array.isArray(numbers) ? numbers : null;
}
