/*
 * Fetches pictures and clips from a running test app and checks what really arrives. The pictures
 * are decoded, so a wrong format or size shows even if the header is right. Paths that name no
 * picture must give a 404, and each entry of the cast is read once without drawing it.
 */
import { testApp } from './testApp';
import sharp from 'sharp';
import { artist, viewer } from '../art/portraits/acts';
import { cast } from '../art/portraits/cast';

const app = testApp();

// The last number in a portrait's path is its width; the height follows from the framing. A card
// is 1.4 times as high as wide, so 330 gives 462.
it.each([
  ['/images/31_square-1-246.jpg', 'jpeg', 246, 246],
  ['/images/31_rect-1-750.jpg', 'jpeg', 750, 500],
  ['/images/31_live-1-750.jpg?c=123', 'jpeg', 750, 500],
  ['/images/31_card-1-330.jpg', 'jpeg', 330, 462],
  ['/images/31_rect-2-750.jpg', 'jpeg', 750, 500],
  ['/images/season5-1-600.jpg', 'jpeg', 600, 840],
  ['/images/logo3-1-600.png', 'png', 600, 840],
  ['/images/viewers/lo.jpg', 'jpeg', 300, 300],
  ['/images/icons/Svenska.png', 'png', 120, 75],
  ['/themes/backgrounds/0_7.jpg', 'jpeg', 1080, 2340],
  ['/themes/backgrounds/0_7_thumb.jpg', 'jpeg', 270, 585],
  ['/themes/frames/2.png', 'png', 450, 450],
])('draws %s as what its name says', async (path, format, width, height) => {
  const response = await fetch(app.address() + path);
  expect(response.headers.get('content-type')).toBe(`image/${format}`);
  const metadata = await sharp(Buffer.from(await response.arrayBuffer())).metadata();
  expect(metadata).toMatchObject({ format, width, height });
});

// Each path is close to a good one. `constructor` is a name that plain objects inherit, so looking
// up a framing without care would find something.
it.each([
  '/images/31_square-1-750.jpg',
  '/images/31_square-9-246.jpg',
  '/images/999_square-1-246.jpg',
  '/images/31_constructor-1-246.jpg',
  '/images/season5-2-600.jpg',
  '/images/logo5-1-600.jpg',
  '/images/viewers/nobody.jpg',
  '/themes/backgrounds/0_8.jpg',
  '/themes/frames/0_1.png',
])('has no picture %s', async (path) => {
  const answer = await app.call('GET', path);
  expect(answer).toEqual({ status: 404, body: { type: 'NOT_FOUND' } });
});

test('everybody in the cast can be read', () => {
  for (const name of Object.keys(cast)) {
    const [version, id] = name.split('/');
    const { group, members } = version === 'viewer' ? viewer(id) : artist(id, Number(version));
    // The name is in the comparison so that a failure tells which entry is wrong.
    expect([name, group > 0, members.every(({ age }) => age > 0)]).toEqual([name, true, true]);
  }
});

test('plays a part of a clip', async () => {
  const whole = await fetch(`${app.address()}/clips/clip31`);
  expect(whole.headers.get('content-type')).toBe('video/mp4');
  // Both ends of a range count, so this asks for four bytes. An MP4 file starts with a box: four
  // bytes for its size, then its type, `ftyp`.
  const part = await fetch(`${app.address()}/clips/clip31`, { headers: { Range: 'bytes=4-7' } });
  expect([part.status, await part.text()]).toEqual([206, 'ftyp']);
  expect((await fetch(`${app.address()}/clips/clip99`)).status).toBe(404);
});
