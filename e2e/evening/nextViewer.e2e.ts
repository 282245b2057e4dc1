import type { Page } from '@playwright/test';

import { Collector } from '../cards/collector';
import { Talker } from '../chat/talker';
import { searchesFor } from '../friends/steps';
import { comesTo } from '../groups/steps';
import { pick } from '../predictions/steps';
import { plays } from '../quiz/steps';
import { MENU } from '../settings/steps';
import { expect, test } from '../support/app';
import { field, group } from '../support/eyes';
import { button, typeInto } from '../support/hands';
import { giveHearts } from '../support/hearts';
import type { Person } from '../support/person';
import { goTo, isAt } from '../support/way';

interface Visit {
  path: string;
  /** Opens what has no path of its own. */
  opens?: (viewer: Person) => Promise<unknown>;
  /** What Lo does there. */
  does?: (lo: Person) => Promise<unknown>;
  /** What the page then shows of hers, as a text, a label or the value of a field. */
  hers: RegExp;
}

const BANNER = 'Signe har skrivit till dig';

const toggle = (page: Page, name: string) =>
  page.getByRole('switch', { name, exact: true }).first();

async function opensQuestionBox(viewer: Person) {
  await viewer.dispatch('setActiveLrChat', { stream: 'lr1', name: 'Direkt' });
  await viewer.dispatch('openChatOverlay', true);
  await button(viewer.page, 'Visa chatten').dispatchEvent('click');
  await expect(field(viewer.page, 'Skriv här')).toBeVisible();
}

const visits: Visit[] = [
  { path: '/feed/init', hers: /1 st är live/ },
  {
    path: '/feed',
    does: ({ page }) => button(page, 'Reagera').first().click(),
    hers: /face-lo/,
  },
  { path: '/vote/301', does: ({ page }) => giveHearts(page, 3), hers: /3 av 5 hjärtan/ },
  { path: '/prediction/start', hers: /103 poäng/ },
  { path: '/prediction/3', does: ({ page }) => pick(page, 1, 307), hers: /Plats 1, Rut/ },
  { path: '/account', hers: /LoSandvik/ },
  { path: '/account/rewards', hers: /Nivå [4-9], \d+\/\d+/ },
  {
    path: '/survey/12',
    async does({ page }) {
      await button(page, 'Väck mig!!').click();
      for (let step = 0; step < 5; step++) await page.getByRole('slider').press('ArrowRight');
    },
    hers: /aria-valuetext="Magiskt!"/,
  },
  {
    path: '/account/profile_settings',
    does: ({ page }) => toggle(page, 'Visa min tippning').click(),
    hers: /Visa min tippning: false/,
  },
  {
    path: '/account/profile_push',
    does: ({ page }) => toggle(page, 'Artister').click(),
    hers: /Artister: true/,
  },
  {
    // Otto is in this group too. But Lo has hidden her predictions by now, so he must not see her
    // in its table.
    path: '/groups/soffan',
    does: ({ page }) => expect(page.getByTestId('standing').first()).toBeVisible(),
    hers: /data-testid="standing"(?:(?!data-testid="standing").){0,2500}?LoSandvik/,
  },
  {
    path: '/account/Friends',
    async does({ page }) {
      await searchesFor(page, 'disco');
      await expect(button(page, 'Lägg till DiscoDoris')).toBeVisible();
      await page.keyboard.press('Escape');
    },
    hers: /signalsigne|DiscoDoris/,
  },
  { path: '/account/Groups', hers: /Fikarummets kör|Skatvägen/ },
  {
    path: '/groups/koren',
    does: ({ page }) => expect(page.getByTestId('standing').first()).toBeVisible(),
    hers: /Fikarummets kör|tuvatjo/,
  },
  {
    path: '/groups/koren/isChat',
    async does(lo) {
      const talker = new Talker(lo);
      await talker.sends('Säg inget till Otto');
      await talker.sees('Säg inget till Otto');
      await typeInto(talker.field, 'Han fyller år');
    },
    hers: /Säg inget till Otto|Han fyller år/,
  },
  {
    path: '/groups/details',
    does: ({ page }) => typeInto(field(page, 'Gruppnamn'), 'Överraskningen'),
    hers: /Överraskningen/,
  },
  { path: '/rezeduzi', hers: /Du har samlat 22 av/ },
  {
    path: '/rezeduzi/7/grid/701/0',
    async does({ page }) {
      await page.getByTestId('top-card').click();
      await button(page, 'Ge bort').click();
      await page.getByRole('checkbox', { name: 'Välj signalsigne' }).click();
      await button(page, 'Ge bort 1 kort').click();
      await expect(page.getByText('Ditt kort är på väg!')).toBeVisible();
      await button(page, 'OK').click();
    },
    // Otto has no card of this album, so any number of copies is Lo's.
    hers: /data-testid="copies"/,
  },
  {
    // Lo fetches cards, and leaves before she has seen them all.
    path: '/rezeduzi/5/grid',
    async does(lo) {
      const collector = new Collector(lo);
      await collector.fetches();
      await collector.passes('Nytt kort!', '11. OTILIA SJÖGLANS');
    },
    hers: /Nytt kort!|Du har samlat 1[02] av 28|role="timer"/,
  },
  {
    path: '/quiz',
    async does({ page }) {
      await button(page, 'Fortsätt').click();
      await button(page, 'Stäng').click();
    },
    hers: /tuvatjo/,
  },
  {
    path: '/quiz/result/q1',
    async does({ page, control }) {
      await goTo(page, '/quiz');
      await button(page, 'Ja, nu kör vi!').click();
      await button(page, 'Starta omgång').click();
      await plays(page, control, '111');
    },
    hers: /3 - 2/,
  },
  {
    path: '/account/profile',
    does: ({ page }) => typeInto(page.getByRole('textbox').first(), 'Hemligheten'),
    hers: /Hemligheten|Sandvik|lo@kvintora|0701740611/,
  },
  { path: '/account/Trophies', hers: /Röstade i Deltävling 5/ },
  {
    path: '/account/avatar',
    async does({ page }) {
      await button(page, 'Hattar').click();
      await page.getByTestId('avatar-item-501').click();
      await button(page, 'Spara').click();
      await expect(button(page, 'Stäng: Gå tillbaka')).toBeEnabled();
      await page.getByTestId('avatar-item-502').click();
    },
    // The brown of Lo's hair, and the button that shows only after a change.
    hers: /fill="#633C29"|>Avbryt</,
  },
  {
    path: '/faq',
    opens: opensQuestionBox,
    does: ({ page }) => typeInto(field(page, 'Skriv här'), 'Är Liv kär?'),
    hers: /Är Liv kär/,
  },
  {
    path: '/account/theme',
    does: ({ page }) => group(page, 'Tema').getByRole('button', { name: 'Sockervadd' }).click(),
    hers: /Sockervadd, vald/,
  },
  // Otto has saved no avatar, so any avatar is Lo's.
  { path: MENU, hers: /viewers\/lo\.jpg|images\/avatars/ },
];

/** A profile keeps its tab when only its path changes, so go to another screen first. */
async function leaves(page: Page) {
  await goTo(page, '/limbo');
  await expect(page.getByText('Här tog det stopp!')).toBeVisible();
  await page.evaluate(() => {
    for (const type of ['closeOverlay', 'closeChatOverlay']) window.app.store.dispatch({ type });
  });
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/** Collects what fits the patterns in the page from now on. A switch counts as "its name: true". */
const watchFor = (page: Page, patterns: RegExp[]) =>
  page.evaluateHandle(
    (source) => {
      const found = new Set<string>();
      const look = () => {
        const switches = [...document.querySelectorAll<HTMLInputElement>('[role=switch]')].map(
          (one) => `${one.ariaLabel}: ${one.checked}`,
        );
        const all = document.body.innerHTML + switches.join();
        all.match(new RegExp(source, 'g'))?.forEach((one) => found.add(one));
      };
      const watcher = new MutationObserver(look);
      watcher.observe(document.body, { subtree: true, childList: true, characterData: true });
      return async (frames: number) => {
        // Counted in frames, because they are slower on a busy machine, like everything else.
        for (let frame = 0; frame < frames; frame++) await new Promise(requestAnimationFrame);
        look();
        watcher.disconnect();
        return [...found];
      };
    },
    patterns.map(({ source }) => source).join('|'),
  );

const standsIn = async (page: Page, pattern: RegExp) =>
  (await watchFor(page, [pattern])).evaluate((end) => end(0));

/** Opens a screen, and returns what fitted the patterns at any moment, however short. */
async function glimpses(viewer: Person, { path, opens }: Omit<Visit, 'hers'>, patterns: RegExp[]) {
  await leaves(viewer.page);
  const watch = await watchFor(viewer.page, patterns);
  await goTo(viewer.page, path);
  await opens?.(viewer);
  return watch.evaluate((end) => end(30));
}

/** Holds back every answer with data of a viewer, except those of the sign-in. */
async function holdAnswers(page: Page) {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  const isHeld = ({ pathname }: URL) =>
    !/^\/(tavo|login|static)\/|^\/palvo\/(?!.*(friends|search))/.test(pathname);
  await page.route(isHeld, async (route) => {
    const { authorization } = route.request().headers();
    if (authorization || route.request().method() !== 'GET') await released;
    await route.continue().catch(() => {});
  });
  return release;
}

test.use({ actionTimeout: 30_000 });

test('the next viewer finds nothing of the last one’s, before his answers have come or after', async ({
  person,
  page,
  control,
}) => {
  test.setTimeout(300_000);
  // Lo and Otto must not be friends, or he could see some of what is hers.
  await control.post('user', { userId: 'lo', friends: ['vera', 'signe'] });
  await control.post('user', { userId: 'otto', trophies: [], predictions: { 3: null } });
  await comesTo(person, '/feed/init');
  await person.directs({ o: 301, p: [3, 4], pr: 2 });

  for (const { path, opens, does, hers } of visits) {
    await test.step(`Lo at ${path}`, async () => {
      await leaves(page);
      await goTo(page, path);
      await opens?.(person);
      await does?.(person);
      await expect.poll(() => standsIn(page, hers)).not.toEqual([]);
    });
  }
  // Lets a banner come while the sign-out waits for the push service.
  await person.dispatch('setPushToken', 'her-phone');
  await page.route('**/account/unsubscribe', async (route) => {
    await person.dispatch('addNotice', { id: 'late', type: 'notice', mess: BANNER, prio: 3 });
    await route.continue();
  });
  await button(page, 'Logga ut').click();
  await expect(button(page, 'Logga in')).toBeVisible();

  const release = await holdAnswers(page);
  await person.signsIn('otto@kvintora.example');
  await isAt(page, '/feed/init');
  // Without his birth year he would count as a child, and most screens would be closed.
  expect((await person.me()).birthYear).toBeTruthy();
  const allOfHers = [new RegExp(BANNER), ...visits.map(({ hers }) => hers)];
  const elsewhere = ['/groups/soffan/isChat', '/quiz/game/q3', '/friend/signe'];
  for (const place of [...visits, ...elsewhere.map((path) => ({ path }))]) {
    expect.soft(await glimpses(person, place, allOfHers), `waiting at ${place.path}`).toEqual([]);
  }
  expect(await person.state('group')).toMatchObject({ groups: null });

  // Delay the tables of Otto's groups, so that the groups show before them.
  await control.post('fail', { path: '/friends/predtable', delayMs: 20_000 });
  release();
  await leaves(page);
  await goTo(page, '/account/Groups');
  await expect(page.getByText('Finalfesten')).toBeVisible();
  for (const visit of visits) {
    expect
      .soft(await glimpses(person, visit, [visit.hers]), `answered at ${visit.path}`)
      .toEqual([]);
  }
  expect((await person.me()).userId).toBe('otto');
});
