/*
 * Saves outfits through the running app, then checks which items are accepted and what the
 * resulting pictures look like. Pictures are compared by their pixels, drawings by their SVG text.
 */
import sharp from 'sharp';
import { testApp } from '../../testApp';

const app = testApp();

const OUTFIT = '/palvo/users/me/avatar';
const save = (token: string, item: number, variant = 'default') =>
  app.call('POST', OUTFIT, { token, body: { choices: { hat: { item, variant } } } });

// 503 and 504 lie on either side of what rank 4 unlocks. 505 needs trophy 23 here, so a trophy can
// open what the rank doesn't. 201 exists, but as a haircut, so it isn't found among the hats.
test.each([
  [501, [], 200],
  [503, [], 200],
  [504, [], 400],
  [505, [], 400],
  [505, [23], 200],
  [201, [], 400],
])(
  'at rank 4 the hat %i, with the trophies %p, is answered with %i',
  async (hat, trophies, status) => {
    expect((await save(await app.tokenOf('lo', { trophies }), hat)).status).toBe(status);
  },
);

test("a saved outfit is the viewer's picture, in its colours and in two sizes", async () => {
  const token = await app.tokenOf('lo');
  const { url } = (await save(token, 501, 'Blue')).body;
  const profile = await app.call('GET', '/palvo/users/me/profile', { token });
  expect(profile.body.profile.imageUrl).toBe(url);
  expect(url).toBe(`${app.address()}/images/avatars/lo.png`);
  // `fetch` follows the redirect from the viewer's fixed address to the outfit's own picture.
  const pictureAt = async (address: string) =>
    sharp(Buffer.from(await (await fetch(address)).arrayBuffer()));
  expect((await (await pictureAt(url.replace('.png', '_large.png'))).metadata()).width).toBe(900);
  // A single pixel on the hat. The chosen blue, #2487E0, has 224 blue against 36 red. The hat's
  // own red, #E23B2E, would fail the comparison.
  const hat = (await pictureAt(url)).extract({ left: 150, top: 72, width: 1, height: 1 });
  const [red, , blue] = await hat.raw().toBuffer();
  expect(blue).toBeGreaterThan(red + 80);
});

// The largest drawings of a body, a haircut and a hat.
test.each(['body-1.svg', 'hair-217.svg', 'hat-505.svg'])(
  '%s is small, and plain enough for a phone',
  async (name) => {
    const svg = await (await fetch(`${app.address()}/images/avatar/${name}`)).text();
    // The set keeps each opening tag once, in order of appearance, so one group or gradient would
    // already fail.
    expect([svg.length < 20_000, [...new Set(svg.match(/<\w+/g))]]).toEqual([
      true,
      ['<svg', '<path'],
    ]);
  },
  30_000,
);

test.each([501, 502, 503])(
  'no bun or crest shows above hat %i',
  async (hat) => {
    const token = await app.tokenOf('lo');
    const topWith = async (hair: number) => {
      const choices = {
        hair: { item: hair, variant: 'Black' },
        hat: { item: hat, variant: 'Blue' },
      };
      const { url } = (await app.call('POST', OUTFIT, { token, body: { choices } })).body;
      const picture = sharp(Buffer.from(await (await fetch(url)).arrayBuffer()));
      return picture.extract({ left: 0, top: 0, width: 300, height: 54 }).raw().toBuffer();
    };
    // Item -2 has no drawings, so this strip shows the hat without hair.
    const bald = await topWith(-2);
    // 207 is the crest and 209 the bun. Equal bytes mean that nothing of them shows in the top 54
    // rows.
    for (const hair of [207, 209]) expect((await topWith(hair)).equals(bald)).toBe(true);
  },
  30_000,
);
