import type { SongTexts } from '../../contest/seasonFiles';

export const songs5: Record<number, SongTexts> = {};
