/*
 * Draws an `Image` inside `Arrivals` and checks what a capture gets.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { Arrivals, Image } from './Image';

test('a picture that will be captured is one that a capture can draw', async () => {
  const arrivals = new Set<Promise<void>>();
  await render(
    <Arrivals value={arrivals}>
      <Image source="https://a.example/a.jpg" />
    </Arrivals>,
  );
  const picture = screen.root!;
  expect(picture).toHaveProp('source', { uri: 'https://a.example/a.jpg' });
  expect(picture.type).toBe('Image');
  // Loading resolves the promise that the image added to `arrivals`; otherwise the next line would
  // wait forever.
  await fireEvent(picture, 'load');
  await Promise.all(arrivals);
});
