import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { button } from '../support/hands';
import { LO } from '../support/person';
import { goTo, isAt } from '../support/way';

const DEEP = [
  '/gamestate',
  '/artistinfo/301/3',
  '/vote/start',
  '/prediction/start',
  '/account',
  '/account/profile_select',
  '/account/profile',
  '/quiz',
  '/rezeduzi',
  '/faq',
];

const back = (page: Page) => page.goBack({ waitUntil: 'commit' });

test('back leads through ten pages, and forward again, and only the first page lets go', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  const way = [await person.page.evaluate(() => window.app.path()), ...DEEP];
  for (const path of DEEP) {
    await goTo(page, path);
    await isAt(page, path);
  }
  for (const path of way.slice(0, -1).reverse()) {
    await back(page);
    await isAt(page, path);
  }
  await page.goForward();
  await isAt(page, way[1]);
  await back(page);
  await isAt(page, way[0]);
  await back(page);
  await expect(page).toHaveURL('about:blank');
});

test('what is open closes first, also on the first page', async ({ person, page }) => {
  await person.signsIn(LO);
  const start = await page.evaluate(() => window.app.path());
  await button(page, 'MER').click();
  await expect(page.getByText('Mina inställningar')).toBeVisible();
  await back(page);
  await expect(page.getByText('Mina inställningar')).toBeHidden();
  await isAt(page, start);

  await goTo(page, '/faq');
  await person.dispatch('showPrompt', {
    mess: 'En fråga',
    type: 'normal',
    children: [{ text: 'Ja' }],
  });
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await back(page);
  await isAt(page, '/faq');
  await button(page, 'Ja').click();
  await back(page);
  await isAt(page, start);
});
