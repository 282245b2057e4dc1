import type { SongTexts } from '../../contest/seasonFiles';

export const songs3: Record<number, SongTexts> = {};
