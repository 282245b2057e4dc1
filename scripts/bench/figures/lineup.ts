import type { Figure } from '../figure';
import { idleOn } from '../usualFigures';

export const figures: Figure[] = [
  idleOn('/gamestate'),
  {
    name: 'Memory after ten visits to the start field, by that after two',
    most: 1.1,
    async measure(watched) {
      async function memoryAfter(visits: number) {
        for (let count = 0; count < visits; count++) {
          await watched.navigate('/gamestate');
          await watched.navigate('/feed/init');
        }
        return watched.memory();
      }
      await watched.signedIn('/feed/init');
      const second = await memoryAfter(2);
      return (await memoryAfter(8)) / second;
    },
  },
];
