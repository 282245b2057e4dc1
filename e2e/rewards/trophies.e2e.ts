/*
 * Follows a trophy from the act that wins it to the banner, the feed post, the rank and the
 * rewards, and checks what happens when the service fails or refuses. Failures are set up through
 * control, the app acts, and the service's log shows which codes were tried. Several checks
 * compare that list exactly, so a trophy tried twice fails them as well as one left out. The later
 * tests cover the trophy tab on a small screen, rank changes pushed from the service, and a
 * child's account.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { group, heading, tab } from '../support/eyes';
import { buttonSaying } from '../support/hands';
import { giveHearts } from '../support/hearts';
import { isAccessible } from '../support/isAccessible';
import { goTo, isAt, scans } from '../support/way';
import { arrivesToWin, trophyPosts, unlocks, wins } from './steps';

const TREE = '/palvo/users/me/achievements/kvintora';

/**
 * The name also tells the state: "Låst: Ändra din profil" becomes "Ändrade profilen" once it is
 * won. The exact match keeps such names apart.
 */
const trophy = (page: Page, name: string) => page.getByRole('img', { name, exact: true });
/**
 * parseFloat drops the unit after the number, and toFixed makes a text with one decimal, so the
 * result is compared with '43.7' and not with a number.
 */
const fillOf = (page: Page) =>
  page.getByTestId('rank-fill').evaluate((fill) => parseFloat(fill.style.width).toFixed(1));

test('a heart wins a trophy, the next one a rank, and the rank brings things to wear', async ({
  person,
  control,
}) => {
  const { page } = person;
  await arrivesToWin(person);
  await goTo(page, '/account');
  await expect(buttonSaying(page, 'Nivå 4, 180/220')).toBeVisible();
  expect(await fillOf(page)).toBe('43.7');
  // Signing in must not win anything by itself, or the exact list of codes further down would be
  // off.
  expect(await unlocks(control)).toEqual([]);

  await goTo(page, '/vote');
  await giveHearts(page);
  await expect(page.getByText('Ny trofé')).toBeVisible();
  await page.getByText('Röstade i Deltävling 3').click();
  await expect(trophy(page, 'Röstade i Deltävling 3')).toBeVisible();
  // The heart brings 20 points, from 180 to 200, which is still short of the 220 that the next
  // rank takes.
  await expect(buttonSaying(page, 'Nivå 4, 200/220')).toBeVisible();
  await expect.poll(() => trophyPosts(control)).toHaveLength(1);
  const [post] = await trophyPosts(control);
  // The content of a post is JSON in a text, so it is parsed before it is compared.
  expect([post.comp, JSON.parse(post.content)]).toMatchObject([3, { code: 23, unlocked: true }]);

  // This trophy is kept secret: nothing on the page mentions the kiosk until its code has been
  // scanned.
  await expect(page.getByText('kiosken')).toHaveCount(0);
  await scans(page, 'KIOSK-1');
  await page.getByText('Grattis! Ny nivå!').click();
  await expect(heading(page, 'Grattis till din nya nivå!')).toBeVisible();
  await expect(group(page, 'Nu har du:')).toContainText(
    'Nytt temaNy ramNytt färgschemaNy bakgrundNy avataroutfit',
  );
  // The rewards of the next rank are folded away until their heading is pressed.
  await expect(page.getByText('Quiz - frågeskrivare')).toHaveCount(0);
  await buttonSaying(page, 'På nästa nivå:').click();
  await expect(page.getByText('Quiz - frågeskrivare')).toBeVisible();
  // An exact list in order of trying. Four codes are tried but only two posts follow, so not every
  // trophy is announced in the feed.
  await expect.poll(() => unlocks(control)).toEqual([23, 40, 104, 105]);
  await expect.poll(() => trophyPosts(control)).toHaveLength(2);

  await goTo(page, '/account/theme');
  // The name occurs in more than one row of the page, so the first is taken.
  await expect(buttonSaying(page, 'Solnedgång').first()).toBeEnabled();
  await goTo(page, '/account/avatar');
  await buttonSaying(page, 'Hattar').click();
  await expect(page.getByTestId('avatar-item-504')).toBeEnabled();
  await expect(page.getByTestId('avatar-item-505')).toBeEnabled();
});

test.describe('in a full arena', () => {
  const fails = { status: 503, times: 2 };
  test.beforeEach(({ control }) => control.post('fail', { path: '/metadata/set.json', ...fails }));

  test('a code that is scanned right after the first sign-in wins, if only later', async ({
    person,
    control,
  }) => {
    const { page } = person;
    // The later times wins over the one in fails, so the trophies stay out of reach for 99 calls
    // and not for 2.
    await control.post('fail', { path: TREE, ...fails, times: 99 });
    await person.signsInAs('lo');
    await goTo(page, '/account');
    await expect(page.getByTestId('profile')).toBeVisible();
    await scans(page, 'ARENA-3');
    await expect(page.getByText('Välkommen till')).toBeVisible();
    // While the viewer's trophies are unknown, the app must not try to win one. The scan has to be
    // remembered instead, also across the restart below.
    expect(await unlocks(control)).toEqual([]);
    // Zero times lifts the failure that was set above.
    await control.post('fail', { path: TREE, times: 0 });
    await person.restarts();
    await wins(person, 28);
  });
});

test('a trophy that the service refuses is not announced, and can be won again', async ({
  person,
  control,
}) => {
  const { page } = person;
  await arrivesToWin(person);
  const refusal = { status: 400, body: { type: 'INVALID_INPUT' } };
  await control.post('fail', { path: 'PUT /palvo/users/me/achievements', ...refusal });
  const saveProfile = () => person.does('updateProfile', { collecting: 'allt' });
  await saveProfile();
  // Saves a second time although the first try was refused. The list [51] below shows that the
  // refusal is not followed by another try in the same run.
  await saveProfile();
  await expect.poll(() => unlocks(control)).toContain(51);
  await goTo(page, '/account/Trophies');
  await expect(trophy(page, 'Låst: Ändra din profil')).toBeAttached();
  expect([await unlocks(control), await trophyPosts(control)]).toEqual([[51], []]);
  await expect(page.getByText('Ny trofé')).toHaveCount(0);

  // After the restart the trophies cannot be fetched, so those on the screen come from what the
  // device kept. The new run may try 51 again, and this time it is accepted.
  await control.post('fail', { path: TREE, status: 500, times: 9 });
  await person.restarts();
  await goTo(page, '/account/Trophies');
  await expect(trophy(page, 'Röstade i Deltävling 1')).toBeVisible();
  await saveProfile();
  await expect(page.getByText('Ny trofé')).toBeVisible();
  await expect(trophy(page, 'Ändrade profilen')).toBeAttached();
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test("the tab shows all that can be won, earlier seasons, and a friend's own", async ({
    person,
    control,
  }) => {
    const { page } = person;
    // Returns the texts that do not fit their box. Two pixels of extra height are allowed, but no
    // extra width.
    const cutTexts = () =>
      page
        .locator('[role=img] [dir=auto]')
        .evaluateAll((texts) =>
          texts
            .filter(
              (one) => one.scrollHeight > one.clientHeight + 2 || one.scrollWidth > one.clientWidth,
            )
            .map((one) => one.textContent),
        );
    await arrivesToWin(person);
    await goTo(page, '/account');
    await person.settles();
    await tab(page, 'Troféer').click();
    await expect(trophy(page, 'Låst: Rösta i Deltävling 3')).toBeVisible();
    await expect(page.getByText(/nivå \d/)).toHaveCount(0);
    expect(await cutTexts()).toEqual([]);
    await isAccessible(page);
    // Sorted, because the two calls may come in either order. A repeated call would make the list
    // too long.
    expect((await person.callNames(/achievements|history/)).sort()).toEqual([
      `GET ${TREE}`,
      'GET /prediction/history',
    ]);

    await expect(group(page, 'Säsong 4').getByRole('img', { name: /^Röstade/ })).toHaveCount(2);
    // Opening one season closes the other, and pressing the open one again leaves none open.
    await buttonSaying(page, 'Säsong 3').click();
    await expect(group(page, 'Säsong 4').getByText(/^Röstade/)).toHaveCount(0);
    await expect(group(page, 'Säsong 3')).not.toContainText('finalen');
    await buttonSaying(page, 'Säsong 3').click();
    await expect(page.getByRole('button', { expanded: true })).toHaveCount(0);

    await control.post('user', { userId: 'vera', trophies: 'all' });
    await tab(page, 'Vänner').click();
    await page.getByText('VeraVisslar').click();
    await expect(trophy(page, 'Nivå 6, 350/390 poäng')).toBeVisible();
    await tab(page, 'Troféer').click();
    await expect(trophy(page, 'Hittade kiosken')).toBeAttached();
    expect(await cutTexts()).toEqual([]);
  });

  test('the rewards follow the rank while they are shown', async ({ person, control }) => {
    const { page } = person;
    // Pushes a new rank as an event from the service, without any trophy being won, so the open
    // page must follow by itself.
    const rise = (rank: number, score: number) =>
      control.post('event', {
        field: 'onRankUpdated',
        payload: { userId: 'lo', rank: { rank, score } },
      });
    await arrivesToWin(person);
    await goTo(page, '/account');
    await buttonSaying(page, 'Nivå 4').click();
    await expect(group(page, 'På nästa nivå:')).toContainText('Ny avataroutfit');
    await expect(group(page, 'På nästa nivå:').locator('svg')).toHaveCount(2);
    await buttonSaying(page, 'Hur fungerar Vovaruziro?').click();
    await expect(page.getByText(/hämta samlarkort/)).toBeInViewport();
    await isAccessible(page);
    await buttonSaying(page, 'Hur fungerar Vovaruziro?').click();
    await expect(page.getByText('Så fungerar Vovaruziro')).toHaveCount(0);

    await rise(6, 300);
    await expect(page.getByText('Du har fått en ny pryl, vad kan de vara?')).toBeAttached();
    await rise(7, 390);
    // At rank 7 the block about the next rank is gone altogether.
    await expect(page.getByText('På nästa nivå:')).toHaveCount(0);
    await rise(20, 2500);
    await expect(page.getByText('2500', { exact: true })).toBeAttached();
    // With 2500 points the bar must stop at full width and not grow beyond it.
    expect(await fillOf(page)).toBe('100.0');
    await person.dispatch('clearAllNotices');
    await buttonSaying(page, 'Stäng').click();
    await expect(page.getByTestId('profile')).toBeVisible();
  });
});

test('a child wins nothing, and is led away from the three screens', async ({
  person,
  control,
  signIn,
}) => {
  const { page } = person;
  await signIn('milo');
  await person.restarts();
  // Without this wait, the empty list at the end could merely mean that the app was not ready to
  // win trophies.
  await expect.poll(() => person.state('trophies.users.milo.achievements.length')).toBe(5);
  // The same code wins a trophy for Lo in the first test.
  await scans(page, 'KIOSK-1');
  for (const path of ['/account/avatar', '/account/rewards', '/account/theme']) {
    await goTo(page, path);
    await isAt(page, '/account/profile_select');
  }
  expect(await unlocks(control)).toEqual([]);
});
