/*
 * Counts how many tiles of a TileGrid have been mounted at each commit, to check that it fills in
 * two steps.
 */
import { render } from '@testing-library/react-native';
import { Profiler, useLayoutEffect } from 'react';

import { TileGrid } from './tiles';

test('a page opens with its first six tiles, and keeps them when the others come', async () => {
  let mounted = 0;
  const counts: number[] = [];
  function Tile() {
    // Runs once per mount, so a tile that was mounted anew would count twice.
    useLayoutEffect(() => void mounted++, []);
    return null;
  }
  await render(
    <Profiler id="grid" onRender={() => counts.push(mounted)}>
      <TileGrid name="Tema">
        {Array.from({ length: 27 }, (_, place) => (
          <Tile key={place} />
        ))}
      </TileGrid>
    </Profiler>,
  );
  // The second step adds the other 21. If it mounted the first six again, the count would be 33.
  expect(counts).toEqual([6, 27]);
});
