/*
 * Tests fetching, the public files, the director's orders and the pictures by calling a test app
 * as its viewers would. Orders through `app.control` set up what the seed lacks. The expected
 * numbers follow from the seed's holdings, and each test counts on starting from the seeded state:
 * the archive that one test publishes is gone in the next.
 */
import sharp from 'sharp';
import { testApp } from '../../testApp';

const app = testApp();

async function as(userId: string) {
  const token = await app.tokenOf(userId);
  const post = (path: string, body: unknown = {}) =>
    app.call('POST', `/cards/${path}`, { token, body });
  const data = async (path: string, body?: unknown) => (await post(path, body)).body.data;
  return { token, post, data };
}
const file = (name: string) => app.get(`/cardfiles/${name}.dev.json`);
/**
 * Even an empty draw clears the viewer's waits, so the next fetch needn't wait.
 */
const liftWaits = (userId = 'lo') => app.control('cards', { userId, draw: {} });

test('a fetch gives the two lowest cards that are lacking and a double, then makes one wait', async () => {
  const lo = await as('lo');
  const first = await lo.data('get', { album: 5 });
  // The seed gives this viewer 501 to 510, so 511 and 512 are the first that are lacking. The
  // double is random among the ten held, and the seeded streak of 2 becomes 3.
  expect(first).toMatchObject({
    cards: ['511:0', '512:0', expect.stringMatching(/^5(0\d|10):0$/)],
    streak: { bonus: 3, warning: false },
  });
  // A precision of -1 accepts a difference of less than 5 seconds, which leaves room for rounding
  // and a slow call.
  expect(first.next - Date.now() / 1000).toBeCloseTo(180, -1);
  expect(await lo.data('get', { album: 5 })).toMatchObject({ cards: null, next: first.next });
  // The seed gives 22 different cards, 704 among them with only a serial. The fetch adds two, and
  // the double adds none.
  expect((await app.sealed('/friends/profile/lo', lo.token)).body.cards).toBe(24);
  expect((await lo.post('get', { album: 99 })).status).toBe(404);
  expect((await app.call('POST', '/cards/get', { body: { album: 5 } })).status).toBe(401);
});

test('the seventh day adds a serial that nobody has had, and the eighth counts as the first', async () => {
  // Serials are counted over all viewers, so a 4 in another viewer's hands makes 5 the next one.
  await app.control('cards', { userId: 'vera', rows: [{ i: '712', u: 0, sn: [4] }] });
  const lo = await as('lo');
  // The seeded streak for this album is 6.
  const seventh = await lo.data('get', { album: 7 });
  expect(seventh).toMatchObject({ bonusCard: '712:5', streak: { bonus: 7 } });
  expect(seventh.cards).toHaveLength(3);
  // Card 711 is left out of the answer because the viewer has no copy of it.
  expect(await lo.data('userselectedcards', [{ cardId: '712' }, { cardId: '711' }])).toEqual([
    { i: '712', u: 0, sn: [5] },
  ]);
  await liftWaits();
  const eighth = await lo.data('get', { album: 7 });
  expect([eighth.bonusCard, eighth.streak.bonus]).toEqual([undefined, 1]);
});

test('only cards that somebody has are listed', async () => {
  // The row exists but holds no copies, so a list of all rows would show it.
  await app.control('cards', { userId: 'tuva', rows: [{ i: '701', u: 0, sn: [] }] });
  const tuva = await as('tuva');
  expect((await tuva.post('usercardscount')).body).toEqual({
    transferring: false,
    streak: {},
    data: { cards: [] },
  });
  expect(await tuva.data('user')).toEqual([]);
  expect(await tuva.data('userselectedcards', [{ cardId: '701' }])).toEqual([]);
});

test('the archive is there once it is published, and only once', async () => {
  const lo = await as('lo');
  expect((await lo.post('get', { album: 11 })).status).toBe(404);
  await app.control('cards', { archive: true });
  await app.control('cards', { archive: true });
  // Four albums from the seed and ten from the archive. The second order must add nothing.
  expect((await file('albums')).albums).toHaveLength(14);
  expect((await lo.data('get', { album: 11 })).cards).toContain('1101:0');
});

test('a changed description gets a new version, in the albums file too', async () => {
  await app.control('cards', { info: { 703: { title: 'Ny titel' } } });
  const { albums } = await file('albums');
  expect(albums.map(({ id }: { id: number }) => id)).toEqual([5, 7, 8, 6]);
  expect(albums[1].cards).toMatchObject({ 702: '1', 703: '2' });
  // The variant shows that members which the order didn't name are kept. The unknown id 999 is
  // skipped without an error.
  expect(await (await as('lo')).data('info', ['703', '999'])).toMatchObject([
    { id: '703', title: 'Ny titel', version: '2', variant: 'foil' },
  ]);
});

// Each order has one wrong part: a serial of 0, a copy without its serial, an unknown card and an
// unknown viewer.
test.each([
  { rows: [{ i: '701', sn: [0] }] },
  { draw: { cards: ['513'] } },
  { info: { 999: {} } },
  { userId: 'nobody' },
])('an order with %j is refused whole', async (order) => {
  // `transferring` is valid by itself, so it would show below if an order were carried out in
  // part.
  expect(await app.control('cards', { transferring: true, ...order })).toHaveProperty('message');
  expect((await (await as('lo')).post('usercardscount')).body.transferring).toBe(false);
});

test('the pictures that the files name can be had', async () => {
  const { images } = (await file('info.7')).cards[701];
  const [theme] = (await file('themes')).themes;
  const sizeOf = async (address: string) => {
    const { width, height } = await sharp(await (await fetch(address)).arrayBuffer()).metadata();
    return `${width} x ${height}`;
  };
  const addresses = [images.big.uri, images.thumb.uri, theme.frontImage, theme.backImage];
  expect(await Promise.all(addresses.map(sizeOf))).toEqual([
    '640 x 700',
    '246 x 246',
    '750 x 1025',
    '750 x 1025',
  ]);
});
