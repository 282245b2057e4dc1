/*
 * Gives hearts in the running app and checks which votes reach the service. Before each test song
 * 301 is put on stage and Lo signs in, and then `openPage` waits for the heart. What was sent is
 * read from the log of `control` through `carried` and `last`, while `failSending` tells the
 * service to refuse or delay votes. A vote carries the total for its song and not the number of
 * new hearts, so a repeated call has to show the same number and a later one a higher number.
 */
import { expect, test, type Control } from '../support/app';
import { isOpen, picture, saidLast, tab } from '../support/eyes';
import { goBack } from '../support/hands';
import { giveHearts, heart, hearts } from '../support/hearts';
import { holdsAnswer } from '../support/holdsAnswer';
import { isKept } from '../support/isKept';
import { LO, Person } from '../support/person';
import { show } from '../support/phone';
import { freezes, passes, rests, takesClock } from '../support/time';
import { goTo, isAt, isReady } from '../support/way';

const SENT = /POST \/vote\/set/;

/** The votes of each call, as [song, total]. */
const carried = async (control: Control) =>
  (await control.log(0, SENT)).map(({ body }) =>
    body.votes.map((vote: any) => [vote.entry, vote.vote]),
  );
/**
 * Undefined as long as nothing has been sent, so it is meant to be polled.
 */
const last = async (control: Control) => (await carried(control)).at(-1);
/**
 * The order says how to answer and how often. `{ times: 0 }` ends an earlier order, so that votes
 * get through again.
 */
const failSending = (control: Control, order: object) =>
  control.post('fail', { path: '/vote/set', ...order });

test.beforeEach(async ({ person, control }) => {
  await control.post('state', { c: { o: 301 } });
  await person.signsIn(LO);
});

async function openPage(person: Person, path = '/vote') {
  await goTo(person.page, path);
  await expect(heart(person.page)).toBeVisible();
}

/** Gives hearts while the service refuses all votes. */
async function givesHeartsThatWait(person: Person, count: number) {
  await openPage(person);
  // The refusals begin before the first heart is given, so none can slip through. Their number is
  // far more than a test uses up, so they last until the test ends them.
  await failSending(person.control, { status: 500, times: 1000 });
  await giveHearts(person.page, count);
}

test('the bar leads to the song on stage, and a full ring is one heart', async ({
  person: { page },
  control,
}) => {
  await page.getByRole('button', { name: 'RÖSTA', exact: true }).click();
  await expect(heart(page)).toBeVisible({ timeout: 1000 });
  await expect(heart(page)).toHaveAccessibleName(
    'Hjärtrösta på Liv Stjärnholm - låt Tusen trianglar',
  );
  await expect(picture(page, 'OMG 2, stängd')).toBeVisible();
  for (let tick = 0; tick < 15; tick += 1) await heart(page).click();
  await expect(hearts(page, 1)).toBeVisible({ timeout: 1000 });
  // The heart shows in the page before its call has to be in the log, so the log is polled before
  // its entry is read.
  await expect.poll(() => control.log(0, SENT)).toHaveLength(1);
  const [{ body, status }] = await control.log(0, SENT);
  expect(status).toBe(200);
  expect(body).toEqual({
    udid: expect.stringMatching(/^[\w-]{7}$/),
    votes: [{ entry: 301, vote: 1, type: 'v', round: 1 }],
    verified: '0701740611',
  });
});

test('a screen reader tells the hearts only to who is still there, and when the voting closes and opens', async ({
  person,
}) => {
  await openPage(person);
  const { page } = person;
  const latest = () => saidLast(page);
  await expect(heart(page)).toHaveAccessibleDescription(/håll sedan kvar .* 0 röster av 5/);
  await giveHearts(page);
  await expect.poll(latest).toContain('Du har lagt  en röst  i omgång1, 4 kvar');
  // `vc` lists the songs that are closed for votes, and the empty list below opens them again.
  await person.directs({ vc: [301] });
  await expect.poll(latest).toBe('Det här bidraget går inte att rösta på just nu.');
  await person.directs({ vc: [] });
  // Fill the ring and leave all at once. On a busy machine, the screen reader would otherwise tell
  // the heart before the viewer has left.
  await heart(page).evaluate((button: HTMLElement) => {
    for (let tick = 0; tick < 14; tick += 1) button.click();
    document.querySelector<HTMLElement>('[role=tab][aria-selected=false]')!.click();
  });
  await expect(hearts(page, 2)).toBeVisible();
  // There is nothing to wait for, as the point is that no message comes. A late one would have
  // replaced the text that is checked next.
  await rests(page, 1000);
  expect(await latest()).toBe('Det här bidraget går inte att rösta på just nu.');
  await person.directs({ v: 0 });
  await expect.poll(latest).toBe('Slussarna är stängda');
  await person.directs({ v: 1 });
  await expect.poll(latest).toBe('Slussarna är öppna');
});

test('a finger that holds the heart fills the ring once, and opens no menu', async ({ person }) => {
  await openPage(person);
  const { page } = person;
  const { x, y, width, height } = (await heart(page).boundingBox())!;
  // Moves to the middle of the heart first, because `mouse.down` acts wherever the pointer is.
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  // A thumb moves a little while it comes to rest.
  await page.mouse.move(x + width / 2 + 9, y + height / 2 + 9);
  await expect(hearts(page, 1)).toBeVisible({ timeout: 5500 });
  // The finger stays down after the ring is full. If the ring filled again, there would be time
  // for a second heart to show before the last check.
  await rests(page, 4500);
  await page.mouse.up();
  await expect(hearts(page, 1)).toBeVisible();
});

test('while a call waits no other leaves, and only what is new follows it', async ({
  person,
  control,
}) => {
  await openPage(person);
  // The first call stays open for 12 seconds, which leaves time to give two more hearts and to
  // turn the page in between.
  await failSending(control, { delayMs: 12_000 });
  await giveHearts(person.page);
  await expect.poll(() => carried(control)).toEqual([[[301, 1]]]);
  await giveHearts(person.page);
  await person.page.getByRole('button', { name: 'Nästa Artist' }).click();
  await expect(heart(person.page)).toHaveAccessibleName(/Ropa så svarar jag/);
  await giveHearts(person.page);
  // The log still holds only the first call, though two more hearts have been given.
  expect(await carried(control)).toHaveLength(1);
  // Song 301 follows with its total of 2, and song 302 with 1. `flat` joins the calls, so it
  // doesn't matter whether the two votes leave in one call or in two.
  await expect
    .poll(async () => (await carried(control)).slice(1).flat())
    .toEqual([
      [301, 2],
      [302, 1],
    ]);
});

test('a moment of too many votes takes no heart from a finger that gives one', async ({
  person,
  control,
}) => {
  await openPage(person);
  const { page } = person;
  const wait = page.getByRole('alertdialog', { name: /Vänta ett tag/ });
  await failSending(control, { status: 429, body: { type: 'TOO_MANY_REQUESTS' }, times: 99 });
  // The answer must be caught before the first heart is given. The function that comes back lets
  // it through later.
  const answers = await holdsAnswer(page, '**/vote/set');
  await giveHearts(page);
  await expect.poll(() => carried(control)).toHaveLength(1);
  const { x, y, width, height } = (await heart(page).boundingBox())!;
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  // The refusal arrives while the finger is down. The second heart must still be finished, and the
  // notice has to wait until the finger has left.
  answers();
  await expect(hearts(page, 2)).toBeVisible({ timeout: 5500 });
  await expect(wait).toBeHidden();
  await page.mouse.up();
  await expect(wait).toBeVisible();
  await failSending(control, { times: 0 });
  // The status and the total of the latest call. Polling goes on past the refused calls until
  // [200, 2] shows that both hearts have been accepted.
  const taken = async () => {
    const { status, body } = (await control.log(0, SENT)).at(-1)!;
    return [status, body.votes.at(-1).vote];
  };
  await expect.poll(taken, { timeout: 30_000 }).toEqual([200, 2]);
  await expect(wait).toBeHidden({ timeout: 1000 });
});

test('a service in trouble gets the same total after each poll, and nobody is told', async ({
  person,
  control,
}) => {
  // Must come before `openPage`, because it reloads the app.
  await takesClock(person.page);
  await openPage(person);
  await failSending(control, { status: 500, times: 2 });
  await giveHearts(person.page);
  // Two calls are refused and the third gets through, which makes three.
  await expect.poll(() => carried(control), { timeout: 40_000 }).toHaveLength(3);
  // As text, each call reads '301,1', and the set melts equal ones into one. A total that had
  // grown with a repeated call would add a second entry.
  expect(new Set((await carried(control)).map(String))).toEqual(new Set(['301,1']));
  expect(await person.state('life.prompt')).toBeNull();
  // Eleven seconds are enough for the main loop to poll again. The vote has been accepted, so no
  // fourth call may follow.
  await passes(person.page, 11);
  expect(await carried(control)).toHaveLength(3);
});

test('hearts that wait outlive a restart and the login that knows nothing of them', async ({
  person,
  control,
}) => {
  const { page } = person;
  await givesHeartsThatWait(person, 2);
  await page.reload();
  await isReady(page);
  await openPage(person);
  await expect(hearts(page, 2)).toBeVisible();
  // A heart given after the restart must be added to the two that waited. If those were lost, the
  // total would be 1 and not 3.
  await giveHearts(page);
  await expect(hearts(page, 3)).toBeVisible();
  await failSending(control, { times: 0 });
  await expect.poll(() => last(control), { timeout: 25_000 }).toContainEqual([301, 3]);
  // The highest total in each call. The list must equal its sorted copy, so no later call may take
  // hearts back. `toSorted` compares as text, which works here because the totals have one digit.
  const totals = (await carried(control)).map((votes) =>
    Math.max(...votes.map((one: any) => one[1])),
  );
  expect(totals).toEqual(totals.toSorted());
});

test.describe('a heart leaves at once', () => {
  test.beforeEach(async ({ person }) => {
    await takesClock(person.page);
    await openPage(person);
  });

  test('when the app is hidden', async ({ person: { page }, control }) => {
    await giveHearts(page);
    // With the clock stopped, the main loop can't send the heart. A call that comes now was caused
    // by hiding the app.
    await freezes(page);
    await show(page, 'background');
    await expect.poll(() => carried(control)).toEqual([[[301, 1]]]);
  });

  test('when its viewer signs out, and nobody else ever sends it', async ({ person, control }) => {
    const { page } = person;
    await giveHearts(page, 4);
    // The main loop may try to send the fifth heart before Lo signs out. Let that fail, so that the
    // heart still waits.
    await failSending(control, { status: 500, times: 1000 });
    await giveHearts(page);
    // The number of calls so far. `since` skips that many, so it sees only what was sent after
    // this point.
    const before = await control.count(SENT);
    await person.does('logout');
    const since = async () => (await carried(control)).slice(before).flat();
    await expect.poll(since, { timeout: 2000 }).toContainEqual([301, 5]);
    await page.waitForFunction(() => !window.app.store.getState().user.currentUserId);
    // The service accepts votes again before Vera signs in, so a heart of Lo's that was sent in
    // her name would get through and show in the log.
    await failSending(control, { times: 0 });
    await person.signsInAs('vera');
    await passes(page, 11);
    const calls = await control.log(0, SENT);
    // The log notes the user of each call. After 11 seconds with Vera signed in, all of them must
    // still be Lo's.
    expect(calls.every(({ user }) => user === 'lo')).toBe(true);
    await person.does('logout');
    await page.waitForFunction(() => !window.app.store.getState().user.currentUserId);
    await person.signsIn(LO);
    // The loop may take ten seconds to begin, and ten more until it polls.
    const sent = async () => (await control.log(0, SENT)).length;
    // When Lo is back, the heart that still waited leaves with exactly one more call.
    await expect.poll(sent, { timeout: 30_000 }).toBe(calls.length + 1);
  });

  test('when the connection is back', async ({ person: { page }, control }) => {
    await giveHearts(page);
    await page.context().setOffline(true);
    await expect(page.getByText('Det verkar ha hänt något med din anslutning')).toBeVisible();
    await page.context().setOffline(false);
    await expect.poll(() => last(control), { timeout: 10_000 }).toEqual([[301, 1]]);
  });
});

test('a vote and the login that the start still owes leave together when the connection is back', async ({
  person,
  control,
}) => {
  const { page } = person;
  await givesHeartsThatWait(person, 2);
  await isKept(page);
  const login = '**/login/login';
  // The app starts with a connection but can't log in, so the login stays owed along with the two
  // hearts.
  await page.route(login, (route) => route.abort('internetdisconnected'));
  await page.reload();
  // First let the whole app load: what tells the viewer that there is no connection must be fetched
  // too.
  await expect(page.getByRole('button', { name: 'RÖSTA', exact: true })).toBeVisible();
  await page.context().setOffline(true);
  await expect(page.getByText('Det verkar ha hänt något med din anslutning')).toBeVisible();
  await failSending(control, { times: 0 });
  // The vote and the login are let through while the page is still offline, so both wait for the
  // connection alone.
  await page.unroute(login);
  // The mark is set just before the connection returns, so calls from before don't count towards
  // the two.
  const since = await control.mark();
  await page.context().setOffline(false);
  const both = /POST \/(vote\/set|login\/login)/;
  await expect.poll(() => control.log(since, both), { timeout: 5000 }).toHaveLength(2);
  // On a slow machine, `window.app` is still being fetched when the connection returns.
  await isReady(page);
  await openPage(person);
  await expect(hearts(page, 2)).toBeVisible();
  await giveHearts(page);
  // Two hearts from before the restart and the new one make 3.
  await expect.poll(() => last(control)).toEqual([[301, 3]]);
});

test('while the answer about friends is on its way, nobody is said not to have voted', async ({
  person,
}) => {
  const { page } = person;
  // Set up before the page opens, so that no answer can arrive early.
  const letThrough = await holdsAnswer(page, '**/friends/votes');
  await openPage(person, '/vote/301');
  // Starts listening before the click and is awaited after it. Otherwise a quick request could be
  // over before anyone listens.
  const asked = page.waitForRequest('**/friends/votes');
  await page.getByText('Vänners röster').click();
  // Without this, the check below would pass before the question was even asked, and would show
  // nothing.
  await asked;
  await expect(page.getByText('Så fort någon av dina kompisar')).toBeHidden();
  letThrough();
  await expect(page.getByText('VeraVisslar')).toBeVisible();
});

test('votes count from the device of the last login; a new login brings what counts', async ({
  person,
  control,
  newDevice,
}) => {
  const { page } = person;
  await openPage(person);
  await giveHearts(page);
  await expect.poll(() => carried(control)).toHaveLength(1);
  // A second login of the same viewer on another device. From then on, hearts from the first
  // device no longer count.
  const other = await newDevice();
  await other.signsIn(LO);
  await other.page.close();
  await giveHearts(page);
  const prompt = page.getByText('Du har redan röstat på en annan enhet.');
  await expect(prompt).toBeVisible();
  await page.getByRole('button', { name: 'Logga ut' }).click();
  await page.waitForFunction(() => !window.app.store.getState().user.currentUserId);
  await person.signsIn(LO);
  await openPage(person);
  // Two hearts were given, but the second came after the other login. The new login brings back
  // the 1 that counts, and the next heart makes it 2.
  await expect(hearts(page, 1)).toBeVisible();
  await giveHearts(page);
  await expect.poll(() => last(control)).toEqual([[301, 2]]);
});

test('the fifth heart gives way to the phone numbers, and friends get to read of it', async ({
  person,
  control,
}) => {
  const { page } = person;
  await openPage(person, '/vote/307');
  await giveHearts(page, 5);
  await expect(heart(page)).toBeHidden();
  await expect(page.getByText('Slut på hjärtan!')).toBeVisible();
  const numbers = page.getByText(/^099-/);
  // A list checks the number of elements, their texts and their order.
  await expect(numbers).toHaveText(['099-333 44 07', '099-111 22 07']);
  // Trophies are posts too and are left out, so that only the post about the vote is counted.
  const posts = async () => (await control.posts()).filter(({ type }) => type !== 'TROPHY');
  await expect.poll(posts).toHaveLength(1);
  expect((await posts())[0]).toMatchObject({
    type: 'VOTE',
    content: '307',
    comp: 3,
  });
  // With the new value of `r`, the heart is back, although all five had been given before.
  await control.post('state', { c: { r: '2:' } });
  await expect(heart(page)).toBeVisible();
});

test('the pages follow the viewer, not the broadcast', async ({ person, control }) => {
  const { page } = person;
  await openPage(person, '/vote/304');
  const pill = page.getByText('Hoppa till liveartisten').last();
  await expect(page.getByText('Orkan i ett vattenglas').last()).toBeVisible();
  await pill.click();
  await expect(heart(page)).toHaveAccessibleName(/Tusen trianglar/);
  await expect(pill).toBeHidden();
  // The arrows stay, so that each of two quick taps counts.
  await page.getByRole('button', { name: 'Nästa Artist' }).dblclick();
  await expect(heart(page)).toHaveAccessibleName(/Gissa vem/);
  await page.getByRole('button', { name: 'Föregående Artist' }).click();
  await rests(page, 700);
  await expect(heart(page)).toHaveAccessibleName(/Ropa så svarar jag/);
  // No song is on stage any more, so there is nothing to jump to and the pill goes away. The page
  // itself stays with its song.
  await control.post('state', { c: { o: 0, vc: [303] } });
  await expect(pill).toBeHidden();
  await expect(heart(page)).toHaveAccessibleName(/Ropa så svarar jag/);

  await page.getByRole('button', { name: 'RÖSTA', exact: true }).click();
  const cards = page.getByRole('button', { name: /OMGÅNG 1/ });
  await expect(page.getByText('KVÄLLENS ANDRA BIDRAG')).toBeVisible();
  await expect(cards.last()).toContainText('Gissa vem');
  await cards.last().click();
  await expect(page.getByText('Det här bidraget går inte att rösta på just nu.')).toBeVisible();
  // The page was opened from a card while no song is on stage, and here the arrows are missing.
  await expect(page.getByRole('button', { name: 'Nästa Artist' })).toBeHidden();
});

test('back from a friend leads to the song that was open, and not to the one on stage by then', async ({
  person,
}) => {
  const { page } = person;
  await person.settles();
  await openPage(person);
  await page.getByText('Vänners röster').click();
  await page.getByText('VeraVisslar').click();
  await isAt(page, '/friend/vera');
  // The stage changes while the friend's page is open. If going back asked for the song on stage,
  // it would lead to 302.
  await person.directs({ o: 302 });
  await goBack(page);
  await isOpen(page, 'Vänners röster');
  await tab(page, 'Rösta').click();
  await expect(heart(page)).toHaveAccessibleName(/Tusen trianglar/);
});

test('whoever opens a song, also the one that is open, or turns to it can vote at once', async ({
  person,
}) => {
  const { page } = person;
  const next = page.getByRole('button', { name: 'Nästa Artist' });
  const previous = page.getByRole('button', { name: 'Föregående Artist' });
  // Each part below starts here, with the heart out of sight, so finding the heart afterwards
  // proves that the page went back to voting.
  const opensFriendsVotes = async () => {
    await tab(page, 'Vänners röster').click();
    await expect(heart(page)).toBeHidden();
  };
  await openPage(person, '/vote/301');
  await opensFriendsVotes();
  // The path is the one that is already open, so nothing changes in the address. The heart must
  // come back all the same.
  await goTo(page, '/vote/301');
  await expect(heart(page)).toHaveAccessibleName(/Tusen trianglar/);

  await opensFriendsVotes();
  await next.click();
  await expect(heart(page)).toHaveAccessibleName(/Ropa så svarar jag/);
  // Lets the page finish its slide first. Turning back during the slide is a case of its own
  // below.
  await rests(page, 700);
  await previous.click();
  await expect(heart(page)).toHaveAccessibleName(/Tusen trianglar/);

  // Turn back while the page still slides out.
  await opensFriendsVotes();
  // Both clicks happen inside the page, 50 ms apart. Two clicks from the test could be so far
  // apart that the slide would be over.
  await next.evaluate(async (arrow: HTMLElement) => {
    arrow.click();
    await new Promise((done) => setTimeout(done, 50));
    document.querySelector<HTMLElement>('[aria-label="Föregående Artist"]')!.click();
  });
  await expect(heart(page)).toHaveAccessibleName(/Tusen trianglar/);

  await opensFriendsVotes();
  await previous.click();
  await page
    .getByRole('button', { name: /Tusen trianglar/ })
    .first()
    .click();
  await expect(heart(page)).toHaveAccessibleName(/Tusen trianglar/);
});
