/*
 * Checks the gallery's long lists by what a viewer would see: which rows are in sight, and where
 * they lie. `listOn` wraps a page with the ways to measure and move a list, and the `show` fixture
 * opens one and waits until it is still. `wheel` returns only when the rows have stopped moving,
 * so its result can be compared directly. `press` doesn't wait for that, so after it a test has to
 * call `atRest` or poll.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';

/**
 * The upper limit for rows in the page at one time, whether they are visible or not. It is far
 * below the length of the long list, so a list that mounts everything fails.
 */
const MOST_MOUNTED = 40;

/** One of the gallery's lists, as a viewer sees and scrolls it. */
function listOn(page: Page) {
  const frame = page.getByTestId('list');
  /** The first line of each visible row, and how far it is below the top edge of the list. */
  const inSight = () =>
    frame.evaluate((element) => {
      // `top` is measured from the upper edge of the list and `below` from its lower edge, so a
      // row that ends flush with the list has a `below` of 0. Rows that reach in by a pixel or
      // less don't count. Rounding can give -0, which `toEqual` tells apart from 0, and `|| 0`
      // removes it.
      const { top, bottom } = element.getBoundingClientRect();
      return [...element.querySelectorAll<HTMLElement>('[role=listitem]')]
        .filter((row) => row.checkVisibility({ opacityProperty: true }))
        .map((row) => ({ name: row.innerText.split('\n')[0], box: row.getBoundingClientRect() }))
        .filter(({ box }) => box.bottom > top + 1 && box.top < bottom - 1)
        .sort((one, other) => one.box.top - other.box.top || one.box.left - other.box.left)
        .map(({ name, box }) => ({
          name,
          top: Math.round(box.top - top) || 0,
          below: Math.round(bottom - box.bottom) || 0,
        }));
    });
  const frames = () =>
    page.evaluate(async () => {
      for (let count = 0; count < 10; count++) await new Promise(requestAnimationFrame);
    });
  /** What is visible once nothing has moved for some frames. */
  async function atRest() {
    let before = '';
    // The loop has no limit of its own, so a list that never comes to rest ends with the timeout
    // of the test. An empty list doesn't count as being at rest.
    for (;;) {
      await frames();
      const rows = await inSight();
      if (rows.length && JSON.stringify(rows) === before) return rows;
      before = JSON.stringify(rows);
    }
  }
  return {
    frame,
    frames,
    atRest,
    // Gives undefined while the row is out of sight, so a poll simply tries again.
    row: async (name: string) => (await inSight()).find((row) => row.name === name),
    // Hidden rows are included, because the limit concerns what is mounted and not what can be
    // seen.
    mounted: () => frame.getByRole('listitem', { includeHidden: true }).count(),
    press: (name: string) => page.getByRole('button', { name, exact: true }).click(),
    async wheel(distance: number) {
      // The browser sends wheel events to whatever is under the pointer.
      await frame.hover();
      await page.mouse.wheel(0, distance);
      return atRest();
    },
  };
}

const listTest = test.extend<{ show: (piece: string) => Promise<ReturnType<typeof listOn>> }>({
  show: ({ open }, use) =>
    use(async (piece) => {
      const list = listOn(await open(`/?gallery=List.${piece}`));
      await list.atRest();
      return list;
    }),
});

listTest('of 5,000 rows a few are mounted, from header to footer', async ({ show, page }) => {
  const list = await show('rows');
  await expect(page.getByText('Här börjar det')).toBeInViewport();
  for (const distance of [700, 3000, 40_000, -2000]) {
    const rows = (await list.wheel(distance)).filter(({ name }) => name.startsWith('Rad'));
    expect(await list.mounted()).toBeLessThanOrEqual(MOST_MOUNTED);
    // Rows of any height follow each other without a gap, except at a heading.
    for (const [index, row] of rows.slice(1).entries()) {
      // A heading stands before rows such as 'Rad 101' and 'Rad 126', whose numbers leave 1 when
      // divided by 25. There a gap to the row before is right.
      if (Number(row.name.slice(4)) % 25 === 1) continue;
      // `rows[index]` is the row before, as the loop starts at the second one. If that row ends
      // 240 pixels down in a list 600 high, its `below` is 360, and the next row must begin at
      // 240: together 600. The one pixel allows for rounding.
      expect(Math.abs(row.top + rows[index].below - 600)).toBeLessThanOrEqual(1);
    }
  }
  await list.press('Slutet');
  await expect(page.getByText('Det var alla')).toBeInViewport();
  await list.press('Början');
  await expect(page.getByText('Här börjar det')).toBeInViewport();
});

listTest('the heading of the rows in sight stays at the top', async ({ show }) => {
  const list = await show('rows');
  await list.wheel(600);
  expect(await list.row('Från 100')).toMatchObject({ top: 0 });
  await list.press('Mitten');
  // Row and heading are both expected at 0, because the heading lies over the row that was jumped
  // to.
  await expect.poll(() => list.row('Rad 2610')).toMatchObject({ top: 0 });
  await expect.poll(() => list.row('Från 2600')).toMatchObject({ top: 0 });
});

listTest('a row doesn’t inherit the state of the one whose views it gets', async ({ show }) => {
  const list = await show('rows');
  const marked = list.frame.locator('[aria-current=true]');
  await list.frame.getByText('Rad 102').click();
  await expect(marked).toHaveCount(1);
  await list.wheel(5000);
  await list.wheel(500);
  // Row 102 may still be mounted and marked. What counts is that no other row carries its mark.
  await expect(marked.filter({ hasNotText: 'Rad 102' })).toHaveCount(0);
});

listTest('rows that arrive above show at the top, and move nothing below', async ({ show }) => {
  const list = await show('rows');
  await list.press('Nya ovanför');
  expect((await list.atRest())[0].name).toBe('Rad 97');
  // Even 5 pixels away from the top, the list must keep its place instead of showing the new rows.
  for (const distance of [5, 900, 5000]) {
    const before = await list.wheel(distance);
    await list.press('Nya ovanför');
    // Where the header was, new rows may show.
    expect((await list.atRest()).slice(-before.length)).toEqual(before);
  }
});

listTest(
  'a mouse’s scrollbar takes no room, and the keys scroll as well',
  async ({ show, page }) => {
    const list = await show('rows');
    // The first child is what scrolls. Its `clientWidth` leaves out a scrollbar that takes up
    // room, so equal widths mean that none does.
    const room = () =>
      list.frame.evaluate(({ firstElementChild: scroller, clientWidth }) => [
        scroller!.clientWidth,
        clientWidth,
      ]);
    const [inside, outside] = await room();
    expect(inside).toBe(outside);
    await list.frame.getByText('Rad 102').click();
    await page.keyboard.press('PageDown');
    await expect.poll(async () => (await list.atRest())[1].top).toBe(0);
  },
);

for (const piece of ['rows', 'startsAtEnd']) {
  listTest(`a list that was hidden comes back as it was: ${piece}`, async ({ show }) => {
    const list = await show(piece);
    // Both lists are moved away from the edge at which they open, so that a list that merely
    // starts anew would be noticed.
    const before = await list.wheel(piece === 'rows' ? 4000 : -300);
    // Notes the highest number of rows that are mounted at any change. A count at the end would
    // miss a list that briefly mounts everything while it is shown again.
    await list.frame.evaluate((frame) => {
      const note = () => {
        const count = frame.querySelectorAll('[role=listitem]').length;
        frame.dataset.most = `${Math.max(count, Number(frame.dataset.most ?? 0))}`;
      };
      note();
      new MutationObserver(note).observe(frame, { childList: true, subtree: true });
    });
    await list.press('Dölj');
    await expect(list.frame).toBeHidden();
    await list.frames();
    // The new row arrives while the list is hidden, and still may not shift what was in sight.
    await list.press(piece === 'rows' ? 'Nya ovanför' : 'Ny rad');
    await list.press('Visa');
    expect(await list.atRest()).toEqual(before);
    expect(Number(await list.frame.getAttribute('data-most'))).toBeLessThanOrEqual(MOST_MOUNTED);
  });
}

listTest('columns share the width, and the list tells what is in sight', async ({ show, page }) => {
  const list = await show('columns');
  const rows = await list.wheel(2000);
  // Tiles with the same `top` stand side by side, so there are four columns. This is also why the
  // text may be off by 4 below: that is one whole line of tiles.
  expect(rows.filter(({ top }) => top === rows[0].top)).toHaveLength(4);
  const told = await page.getByText(/\d+ till \d+/).innerText();
  const [first, last] = /(\d+) till (\d+)/.exec(told)!.slice(1).map(Number);
  // The margin of a tile may be visible while the tile isn't.
  expect([0, 4]).toContain(Number(rows[0].name) - first);
  expect([0, 4]).toContain(last - Number(rows.at(-1)!.name));
});

listTest('a chat opens at its end, and follows only who is there', async ({ show }) => {
  const list = await show('startsAtEnd');
  expect((await list.atRest()).at(-1)).toMatchObject({ name: 'Rad 60', below: 0 });
  await list.press('Ny rad');
  await expect.poll(() => list.row('Rad 61')).toMatchObject({ below: 0 });
  // Two new rows arrive while the viewer is 20 and then about 300 pixels away from the end.
  // Neither moves the list, and so the last row is 63 afterwards.
  for (const distance of [-20, -300]) {
    const before = await list.wheel(distance);
    await list.press('Ny rad');
    expect(await list.atRest()).toEqual(before);
  }
  await list.press('Slutet');
  await expect.poll(() => list.row('Rad 63')).toMatchObject({ below: 0 });
});

listTest('a chat’s older pages arrive above what is being read', async ({ show, page }) => {
  await page.clock.install();
  // The list's library corrects its guess of the new rows' heights only for 300 ms. On a busy machine
  // they are measured later, so for the library no time goes by.
  await page.addInitScript(() => {
    const now = Date.now();
    Date.now = () => now;
  });
  const list = await show('startsAtEnd');
  // Each page holds 20 rows: the chat opens with 41 to 60, then 21 to 40 and 1 to 20 arrive.
  // `index + 1` checks that each visit to the start asks for just one more page.
  for (const [index, oldest] of ['Rad 41', 'Rad 21'].entries()) {
    const before = await list.wheel(-5000);
    await expect(page.getByText(`onNearStart (${index + 1})`)).toBeVisible();
    expect(before[0]).toMatchObject({ name: oldest, top: 0 });
    // The older page arrives only when the clock moves, so `before` is certain to show the state
    // without it.
    await page.clock.fastForward(1000);
    expect(await list.atRest()).toEqual(before);
  }
  expect((await list.wheel(-5000))[0].name).toBe('Rad 1');
});

listTest('a short chat stands at the bottom', async ({ show }) => {
  const list = await show('short');
  expect((await list.atRest()).at(-1)).toMatchObject({ name: 'Rad 2', below: 0 });
});
