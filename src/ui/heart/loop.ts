import { breathedIn, heartTriangles } from '@/assets/heartTriangles';
import type { MorphRow } from './morph';

/** The heart breathes: from rest at 0 to breathed in at 1. One row a triangle. */
export const loop: MorphRow[] = heartTriangles.map(({ rest }) => {
  const moved = rest.split(' ').map((vertex) => breathedIn[vertex] ?? vertex);
  return { inputRange: [0, 1], outputRange: [rest, moved.join(' ')] };
});
