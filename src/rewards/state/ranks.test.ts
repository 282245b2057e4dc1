import { rankProgress } from './ranks';

const table = { 0: [0, 0], 2: [40, 89], 3: [90, 149], 4: [150, 219], 5: [220, 299], 6: [300, 389] };

test.each([
  [4, 180, '43.7', '180/220'],
  [5, 220, '1.2', '220/300'],
  [4, 230, '100.0', '230/220'],
  [4, 100, '0.0', '100/220'],
  [1, 0, '0.0', '0/40'],
  [6, 2500, '100.0', '2500'],
  [6, 0, '0.0', '0'],
  [0, 0, '0.0', '0'],
])('rank %i with %i points fills %s percent and reads %s', (rank, score, fill, words) => {
  const { percent, label } = rankProgress(table, { rank, score });
  expect([percent.toFixed(1), label]).toEqual([fill, words]);
});
