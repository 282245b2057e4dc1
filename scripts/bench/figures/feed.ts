import type { Figure } from '../figure';
import { idleOn } from '../usualFigures';

export const figures: Figure[] = [idleOn('/feed/init')];
