import type { Page } from '@playwright/test';

import { Talker } from '../chat/talker';
import { searchesFor } from '../friends/steps';
import { comesTo } from '../groups/steps';
import { pick } from '../predictions/steps';
import { MENU } from '../settings/steps';
import { expect, test } from '../support/app';
import { field, group } from '../support/eyes';
import { button, typeInto } from '../support/hands';
import { giveHearts } from '../support/hearts';
import type { Person } from '../support/person';
import { goTo, isAt } from '../support/way';

interface Visit {
  path: string;
  /** What Lo does there. */
  does?: (lo: Person) => Promise<unknown>;
  /** What of hers then stands in the page, as a text, a label or a field's value. */
  hers: RegExp;
}

const BANNER = 'Signe har skrivit till dig';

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
    path: '/quiz',
    async does({ page }) {
      await button(page, 'Fortsätt').click();
      await button(page, 'Stäng').click();
    },
    hers: /tuvatjo/,
  },
  {
    path: '/account/profile',
    does: ({ page }) => typeInto(page.getByRole('textbox').first(), 'Hemligheten'),
    hers: /Hemligheten|Sandvik|lo@kvintora|0701740611/,
  },
  { path: '/account/Trophies', hers: /Röstade i Deltävling 5/ },
  // The brown of her hair.
  { path: '/account/avatar', hers: /fill="#633C29"/ },
  {
    path: '/account/theme',
    does: ({ page }) => group(page, 'Tema').getByRole('button', { name: 'Sockervadd' }).click(),
    hers: /Sockervadd, vald/,
  },
  { path: MENU, hers: /viewers\/lo\.jpg/ },
];

/** A profile keeps its tab while the path changes below it, so every visit begins elsewhere. */
async function leaves(page: Page) {
  await goTo(page, '/limbo');
  await expect(page.getByText('Här tog det stopp!')).toBeVisible();
}

/** Opens a screen, and gives what of a pattern stood in the page on the way, however briefly. */
async function glimpses(page: Page, path: string, patterns: RegExp[]) {
  await leaves(page);
  return page.evaluate(
    async ([to, source]) => {
      const found = new Set<string>();
      const look = () =>
        document.body.innerHTML.match(new RegExp(source, 'g'))?.forEach((one) => found.add(one));
      const watcher = new MutationObserver(look);
      watcher.observe(document.body, { subtree: true, childList: true, characterData: true });
      window.app.navigate(to);
      // Counted in frames, which a busy machine stretches with everything else.
      for (let frame = 0; frame < 40; frame++) await new Promise(requestAnimationFrame);
      look();
      watcher.disconnect();
      return [...found];
    },
    [path, patterns.map(({ source }) => source).join('|')],
  );
}

/** Keeps back every answer that is a viewer's own, but for the sign-in's; gives what lets them go. */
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
  // As her friend he would rightly see some of it.
  await control.post('user', { userId: 'lo', friends: ['vera', 'signe'] });
  await control.post('user', { userId: 'otto', trophies: [], predictions: { 3: null } });
  await comesTo(person, '/feed/init');
  await person.directs({ o: 301, p: [3, 4], pr: 2 });

  for (const { path, does, hers } of visits) {
    await test.step(`Lo at ${path}`, async () => {
      await leaves(page);
      await goTo(page, path);
      await does?.(person);
      await expect.poll(async () => hers.test(await page.innerHTML('body'))).toBe(true);
    });
  }
  // A banner comes while the sign-out waits for the push service.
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
  // Without his birth year he would be a child, and be kept from most of the screens.
  expect((await person.me()).birthYear).toBeTruthy();
  const allOfHers = [new RegExp(BANNER), ...visits.map(({ hers }) => hers)];
  const elsewhere = ['/groups/soffan', '/groups/soffan/isChat', '/quiz/game/q3', '/friend/signe'];
  for (const path of [...visits.map((visit) => visit.path), ...elsewhere]) {
    expect.soft(await glimpses(page, path, allOfHers), `waiting at ${path}`).toEqual([]);
  }
  expect(await person.state('group')).toMatchObject({ groups: null });

  release();
  await leaves(page);
  await goTo(page, '/account/Groups');
  await expect(page.getByText('Finalfesten')).toBeVisible();
  for (const { path, hers } of visits) {
    expect.soft(await glimpses(page, path, [hers]), `answered at ${path}`).toEqual([]);
  }
  expect((await person.me()).userId).toBe('otto');
});
