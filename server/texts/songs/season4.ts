import type { SongTexts } from '../../contest/seasonFiles';

export const songs4: Record<number, SongTexts> = {};
