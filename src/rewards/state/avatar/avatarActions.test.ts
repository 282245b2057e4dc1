/*
 * Runs the avatar thunks in the global store against a fake service and checks the requests sent
 * and the state left behind. Each test starts on a new phone, signed in, with one unsaved choice,
 * the hat, and with an outfit not yet loaded. A test steers the service by replacing an entry of
 * `answers`, or by holding an answer back to fix the order in which overlapping requests end. The
 * last tests check how layers are stacked and how files are named.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { takeNewPhone } from '@/app/testing/phone/phone';
import { pictureAt } from '@/app/testing/phone/pictures';
import { heldBack } from '@/app/testing/waiting';
import { currentUser } from '@/backend/user/currentUser';
import { updateAvatar } from '@/core/life/lifeActions';
import { resetAll } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { pictureName } from '../../avatar/saveImage';
import { getAvatarList, getUserAvatar, saveAvatar } from './avatarActions';
import { layerName } from './avatarFiles';

type Answer = ReturnType<Parameters<typeof startFakeServices>[0]>;
/**
 * By HTTP method. The entry is looked up at each request, so a test can replace it after the
 * services have started.
 */
let answers: Record<string, () => Answer>;
let sent: SentRequest[];

const HAIR = { item: 202, variant: 'Brown' };
const HAT = { item: 501, variant: 'default' };
const PICTURE = { body: { url: 'https://pictures/new.png' } };
const { dispatch, getState } = globalStore;

/**
 * Holds back the answers to a method until `release` is called. `hasLeft` resolves once the
 * service is asked, so a test can wait until the request is really on its way.
 */
function hold(method: string) {
  const { answer, release } = heldBack<Awaited<Answer>>();
  const hasLeft = new Promise<void>((resolve) => (answers[method] = () => (resolve(), answer)));
  return { hasLeft, release };
}
const posts = () => sent.filter(({ method }) => method === 'POST').map(({ body }) => body);
const picture = () => currentUser(getState())?.profileImage;

beforeEach(() => {
  takeNewPhone();
  answers = { GET: () => ({ body: { hair: HAIR } }), POST: () => PICTURE };
  // Rank reports are answered apart, so an answer that a test sets for a method reaches only the
  // avatar requests.
  sent = startFakeServices(({ method, url }) =>
    url.includes('/rank/') ? { sealed: {} } : answers[method](),
  );
  signIn();
  dispatch(updateAvatar('hat', 501));
});

test('a save waits for the outfit that is on its way', async () => {
  const outfit = hold('GET');
  void dispatch(getUserAvatar());
  const saving = dispatch(saveAvatar());
  outfit.release({ body: { hair: HAIR } });
  await saving;
  expect(posts()).toEqual([
    { choices: { body: { item: 1, variant: 'Pale' }, hair: HAIR, hat: HAT } },
  ]);
  // The save sends no GET of its own, because it awaits the one already under way. The last GET is
  // the rank report that follows an accepted save.
  expect(sent.map(({ method }) => method)).toEqual(['GET', 'POST', 'GET']);
  expect([getState().life.avatar, picture()]).toEqual([null, expect.stringContaining('new.png')]);
});

test('a new face shows, though the phone keeps the old one and the service gives the same address', async () => {
  const ask = fetch;
  for (const face of ['old', 'new']) {
    // Only the picture's address gets the face; `startsWith` also matches if something is appended
    // to it. `ask` is taken before the loop, so the second round doesn't wrap the first.
    global.fetch = async (address, order) =>
      String(address).startsWith(PICTURE.body.url) ? new Response(face) : ask(address, order);
    await dispatch(saveAvatar());
    expect(await pictureAt(picture())).toBe(face);
  }
});

// The number is how many POSTs are sent. Without a known outfit there is none, since a save
// replaces the whole outfit and would lose the saved hair.
test.each<[string, string, Awaited<Answer>, number]>([
  ["the outfit can't be read", 'GET', { status: 500 }, 0],
  ['the save is refused', 'POST', { status: 500 }, 1],
])('when %s, all stays as it was, and the viewer is told', async (_, method, failure, count) => {
  answers[method] = () => failure;
  await dispatch(getUserAvatar());
  await dispatch(saveAvatar());
  expect([posts().length, getState().life.avatar, picture()]).toEqual([
    count,
    { hat: HAT },
    undefined,
  ]);
  expect(sent.filter(({ url }) => url.includes('/rank/'))).toEqual([]);
  expect(getState().notice.stack).toMatchObject([{ mess: expect.stringContaining('Försök') }]);
});

test('a choice made during a save stays unsaved, and an older outfit undoes nothing', async () => {
  await dispatch(getUserAvatar());
  // The outfit is already loaded here, so the save doesn't wait for the second GET, which is held
  // back until the save is over.
  const [outfit, save] = [hold('GET'), hold('POST')];
  const fetching = dispatch(getUserAvatar());
  const saving = dispatch(saveAvatar());
  dispatch(updateAvatar('beard', 301, 'Grey'));
  save.release(PICTURE);
  await saving;
  outfit.release({ body: { hat: { item: -1, variant: 'default' } } });
  await fetching;
  // The beard wasn't among the choices sent, so `dropChoices` puts it back after the reset. The
  // late outfit would remove the hat, but is ignored because `saves` has risen since it was
  // requested.
  expect(getState().life.avatar).toEqual({ beard: { item: 301, variant: 'Grey' } });
  expect(getState().avatar.userAvatar.hat).toEqual(HAT);
});

test.each(['GET', 'POST'])("a late answer to a %s is not the next viewer's", async (method) => {
  const late = hold(method);
  const saving = dispatch(saveAvatar());
  // The viewer may change only after the held request has left. For POST, that is after the outfit
  // has arrived.
  await late.hasLeft;
  dispatch(resetAll());
  signIn('otto');
  // One body serves both cases: `hair` for the outfit, `url` for the save.
  late.release({ body: { hair: HAIR, ...PICTURE.body } });
  await saving;
  const { avatar, life } = getState();
  expect([Object.keys(avatar.userAvatar), avatar.avatarFetched, life.avatar, picture()]).toEqual([
    ['body'],
    false,
    null,
    undefined,
  ]);
});

test('layers are stacked from their category, unless they say where', async () => {
  const assets = [
    { asset: 'a.svg' },
    { asset: 'b.svg', 'z-index': 0 },
    { asset: 'c.svg', 'z-index': 5 },
  ];
  const items = [{ id: -2, assets, unlockable: false }];
  answers.GET = () => ({
    body: { categories: [{ id: 'hair', name: 'Hår', 'z-index': 20, items }] },
  });
  await dispatch(getAvatarList());
  const [{ layers, unlockable }] = getState().avatar.avatarParts[0].items;
  // The first layer takes the category's 20. The second has 0, which counts as not given, so it
  // gets 20 + 10. The third keeps its own 5. `unlockable` is true although the item says false,
  // because only the presence of the key counts.
  expect([layers.map(({ zIndex }) => zIndex), unlockable]).toEqual([[20, 30, 5], true]);
});

// The last part hashes the name without folder and ending: "abc" gives (97 * 31 + 98) * 31 + 99 =
// 96354, and an empty name 0. With another hash, devices would no longer find their stored
// drawings.
test.each([
  ['images/eyes_closed.svg', '12-0-1365389335'],
  ['abc.svg', '12-0-96354'],
  ['.svg', '12-0-0'],
])('%s is kept as %s', (asset, name) => expect(layerName(12, 0, asset)).toBe(name));

test.each([
  ['LoSandvik', 'losandvik.png'],
  ['../a\\b.c', '___a_b.c.png'],
])('the picture of %s is named %s', (username, name) => expect(pictureName(username)).toBe(name));
