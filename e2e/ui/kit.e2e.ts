/*
 * Opens the app's gallery in a real browser and checks what its pieces look like and how they
 * answer to clicks and keys. A piece is a `region` with a label, and a sample is a labelled
 * `group` inside it, so most tests go from `open` to `piece` or `sample` and from there to a
 * style, a colour or a picture. `colours` and `pictures` read the page once and don't retry, so
 * whatever changes a piece has to be finished before they are called. Callbacks are checked
 * through texts on the page, such as `lockOnClick (1)`, which hold a name and a count.
 */
import { expect, test } from '../support/app';
import type { Locator, Page } from '@playwright/test';

/**
 * Without `exact`, a name would match any label that contains it, in upper or lower case:
 * 'Theme.Button' would also find 'Theme.ButtonGroup', and an action or check on one element would
 * then fail for finding two.
 */
const piece = (page: Page, name: string) => page.getByRole('region', { name, exact: true });
/**
 * The search starts inside the piece because labels such as 'Grupp 6' come back under several
 * pieces.
 */
const sample = (page: Page, name: string, which: string) =>
  piece(page, name).getByRole('group', { name: which, exact: true });

/** All colours of a piece: fills, borders and texts. */
const colours = (place: Locator) =>
  place.evaluate((root) =>
    [...root.querySelectorAll('*')].flatMap((element) => {
      const look = getComputedStyle(element);
      // An element without a border still has a computed border colour. A width of '0px' parses to
      // 0, so that unseen colour is left out. Only the top edge is read.
      const border = parseFloat(look.borderTopWidth) ? [look.borderTopColor] : [];
      // The text colour counts only for an element that has text and no child elements. Containers
      // inherit or pass on a colour that may show nowhere.
      const text = element.children.length || !element.textContent ? [] : [look.color];
      // Duplicates stay in the list, and an element without a background adds its transparent one.
      // The test of the switches relies on this when it counts the white parts.
      return [look.backgroundColor, ...border, ...text];
    }),
  );

/**
 * Gives each `src` as it is written in the page, not resolved to a full address. `evaluateAll`
 * doesn't wait for a match: if no picture is there yet, the result is an empty list.
 */
const pictures = (place: Locator) =>
  place.locator('img').evaluateAll((images) => images.map((image) => image.getAttribute('src')));

/**
 * These are compared as text with computed styles, so they need the browser's spelling, with a
 * space after each comma. In the tests below, pink belongs to group 5, red to 6, blue to 3 and
 * purple to 4, while grey is the tint when nobody is signed in.
 */
const GREY = 'rgb(209, 209, 209)';
const PINK = 'rgb(238, 43, 173)';
const RED = 'rgb(241, 75, 23)';
const BLUE = 'rgb(32, 150, 242)';
const PURPLE = 'rgb(172, 71, 232)';

/**
 * The string is split at single spaces, so each part except the last must end with one. Otherwise
 * two names would melt into one that no piece has.
 */
const KIT =
  'H1 H2 H3 H4 P B I Label Footnote Small Icon Background Input CheckBox SectionHeadline Button ' +
  'ErrorBoundary HandleFriendsInfo Touchable ArtistImage AvatarImage Loader Theme.Button ' +
  'Theme.HeartGlow Theme.ProgressButton Theme.View Theme.WidgetBackground Theme.Switch ' +
  'Theme.ButtonGroup Theme.Icon Theme.BackgroundImage Theme.Text Theme.CloseButton ' +
  'User.BackgroundImage User.Frame baseColors quizColors themes ProfileAvatarImage CodeInput ' +
  'HeartAnim AttentionBadge useInterval LocaleSelector List.rows List.columns';

// The loop runs while the tests are being collected and makes one group of tests per size. The
// width in the title keeps the titles apart, as Playwright doesn't accept the same title twice in
// a file.
for (const viewport of [
  { width: 430, height: 932 },
  { width: 1280, height: 800 },
]) {
  test.describe(`on a page ${viewport.width} wide`, () => {
    test.use({ viewport });
    test('the gallery shows the whole kit, and nothing sticks out', async ({ open }) => {
      const page = await open('/?gallery');
      // This wait also prepares the measurement below, which is taken once: by then each named
      // piece is on the page.
      for (const name of KIT.split(' ')) await expect(piece(page, name)).toBeVisible();
      const cutOff = await page.getByRole('region').evaluateAll((regions) =>
        regions.flatMap((region) => {
          // Only the right edge is compared. An element counts as cut off when it ends further
          // right than its own region, even if it would still fit on the screen.
          const { right } = region.getBoundingClientRect();
          return [...region.querySelectorAll('[dir=auto], [role=button], [role=group]')]
            .filter((element) => element.getBoundingClientRect().right > right)
            .map((element) => `${region.getAttribute('aria-label')}: ${element.textContent}`);
        }),
      );
      // The list holds entries of the form 'label: text', so a failure names the pieces that stick
      // out.
      expect(cutOff).toEqual([]);
    });
  });
}

test('texts have their sizes, and a bold word takes over the rest of its look', async ({
  open,
  page: window,
}) => {
  // The expected sizes fit a scale by width, rounded down: 14 × 300 / 430 is 9.77, which gives
  // 9px, and 18 × 300 / 430 is 12.56, which gives 12px.
  for (const [width, size, line] of [
    [430, '14px', '18px'],
    [300, '9px', '12px'],
  ] as const) {
    // The size is set before the gallery opens, so that the app starts with this width and doesn't
    // have to react to a change.
    await window.setViewportSize({ width, height: 900 });
    const page = await open('/?gallery=P');
    const text = piece(page, 'P').getByText('Ge ditt hjärta');
    await expect(text).toHaveCSS('font-size', size);
    await expect(text).toHaveCSS('line-height', line);
    const bold = text.getByText('den bästa låten');
    // A pattern, because the computed `font-family` may list more fonts than this one, and a plain
    // string would have to match the whole list.
    await expect(bold).toHaveCSS('font-family', /Kanto-Bold/);
    await expect(bold).toHaveCSS('font-size', size);
    await expect(bold).toHaveCSS('color', 'rgb(14, 19, 64)');
  }
  const page = await open('/?gallery=H1');
  await expect(page.getByText('Hela Sverige')).toHaveCSS('color', 'rgb(244, 246, 248)');
  await expect(page.getByText('Alltid vit')).toHaveCSS('color', 'rgb(255, 255, 255)');
});

test('a button parts its style, locks for good, and is flat when disabled', async ({ open }) => {
  const page = await open('/?gallery=Button');
  // This finds the innermost element with the text, while `styled` below is the button around it.
  // Their left paddings differ, 30px and 18px, so a value that ended up on the wrong one of the
  // two would show.
  const label = page.getByText('Egen stil');
  await expect(label).toHaveCSS('font-size', '20px');
  await expect(label).toHaveCSS('color', 'rgb(255, 0, 0)');
  await expect(label).toHaveCSS('padding-left', '30px');
  const styled = page.getByRole('button', { name: 'Egen stil' });
  await expect(styled).toHaveCSS('margin-top', '8px');
  await expect(styled).toHaveCSS('padding-left', '18px');

  const once = page.getByRole('button', { name: 'En gång' });
  // Both clicks reach the same button. The count of 1 below shows that the second one was ignored,
  // and the opacity shows that the button stays locked afterwards.
  await once.dblclick();
  await expect(once).toHaveCSS('opacity', '0.2');
  await expect(page.getByText('lockOnClick (1)')).toBeVisible();

  const closed = page.getByRole('button', { name: 'Stängd' });
  await expect(closed).toHaveCSS('background-color', 'rgb(224, 224, 224)');
  await expect(closed).toHaveCSS('box-shadow', 'none');
});

test('what is touched shrinks and fades, whatever fade is asked for', async ({ open }) => {
  const page = await open('/?gallery=Touchable');
  await page.getByText('Tryck').hover();
  // The mouse button stays down until `mouse.up`, so the checks in between can wait for the
  // pressed look to be reached.
  await page.mouse.down();
  // The text is found in the inner element, but the shrinking and fading happen on its parent.
  const touched = page.getByText('Tryck').locator('..');
  // Computed styles give a scale of 0.9 in this matrix form.
  await expect(touched).toHaveCSS('transform', 'matrix(0.9, 0, 0, 0.9, 0, 0)');
  await expect(touched).toHaveCSS('opacity', '0.8');
  await page.mouse.up();
  await expect(touched).toHaveCSS('opacity', '1');
});

test('a broken piece leaves a card, an empty list leads to the own friends', async ({ open }) => {
  const page = await open('/?gallery');
  await expect(page.getByText('Nämen!')).toBeVisible();
  await expect(
    page.getByText('Ett oväntat fel har inträffat,\nvänligen försök igen.'),
  ).toBeVisible();
  // Exactly one such button may exist. It also makes the click on the next line unambiguous.
  await expect(page.getByRole('button', { name: 'Hantera vänner' })).toHaveCount(1);
  await page.getByRole('button', { name: 'Hantera vänner' }).click();
  await expect(page.getByText(/^\/account/)).toBeVisible();
});

test('artists come in the size of their place, and are replaced when they fail', async ({
  open,
  control,
}) => {
  const rect = '/images/31_rect-1-750.jpg';
  // This must come before `open`, because the pictures are requested while the gallery loads. With
  // 100 failures, repeated requests for this picture fail as well.
  await control.post('fail', { path: rect, status: 404, times: 100 });
  const page = await open('/?gallery=ArtistImage');
  await expect(sample(page, 'ArtistImage', 'card 9999')).toBeVisible();
  // Keeps the image paths whose file name begins with a digit. The dots in the pattern stand for
  // the slashes.
  const asked = async () =>
    (await control.log()).map(({ path }) => path).filter((path) => /^.images.\d/.test(path));
  // How often and in which order the pictures are requested doesn't matter, so duplicates are
  // dropped and the rest is sorted. The exact list also shows that no other size of artist 31 was
  // requested.
  await expect
    .poll(async () => [...new Set(await asked())].sort())
    .toEqual(['/images/31_card-1-330.jpg', rect, '/images/31_square-1-246.jpg']);
  for (const which of ['rect 31', 'live 31']) {
    const place = sample(page, 'ArtistImage', which);
    // Pictures with an opacity of 0 are skipped, as they may stay in the page unseen.
    // `naturalWidth` is above 0 only for a picture that has really loaded.
    const shown = () =>
      place
        .locator('img')
        .evaluateAll((images) =>
          (images as HTMLImageElement[])
            .filter((image) => Number(getComputedStyle(image).opacity) > 0)
            .map(({ src, naturalWidth }) => [/9999_rect/.test(src), naturalWidth > 0]),
        );
    // One visible picture is expected, the replacement, and it has loaded. The failed one may not
    // show beside it.
    await expect.poll(shown).toEqual([[true, true]]);
  }
});

test('an avatar stands over a crescent of its group', async ({ open }) => {
  const page = await open('/?gallery');
  const blue = sample(page, 'AvatarImage.hideBorder', 'Grupp 3');
  expect(await colours(blue)).toEqual(expect.arrayContaining([BLUE, 'rgba(255, 255, 255, 0.05)']));
  const bottoms = await blue.evaluate((root) =>
    [...root.firstElementChild!.children].map((layer) => layer.getBoundingClientRect().bottom),
  );
  // `bottom` grows downwards, so the first layer reaches 5 pixels further down than the second.
  // That strip is the crescent.
  expect(bottoms[0] - bottoms[1]).toBe(5);

  const red = sample(page, 'ProfileAvatarImage', 'Grupp 6');
  expect(await colours(red)).toContain(RED);
  expect(await pictures(red)).toContainEqual(expect.stringContaining('/viewers/lo.jpg'));
});

test('the signed-in viewer colours every piece without a group of its own', async ({ open }) => {
  const page = await open('/?gallery');
  const redraw = page.getByRole('button', { name: 'Rita om' });
  const tinted =
    'AvatarImage ProfileAvatarImage Theme.Button Theme.ProgressButton Theme.WidgetBackground ' +
    'Theme.Switch Theme.ButtonGroup Theme.Icon Theme.Text';
  const background = sample(page, 'Theme.BackgroundImage', 'Utan grupp');
  // Each name is checked with three samples. The one without a group takes the viewer's tint,
  // group 0 may not turn pink, so 0 isn't treated as a missing group, and group 3 stays blue
  // whoever is signed in. The soft checks go on after a failure, so one run reports all names that
  // are wrong.
  const expectTint = async (tint: string, group: number) => {
    for (const name of tinted.split(' ')) {
      expect.soft(await colours(sample(page, name, 'Utan grupp')), name).toContain(tint);
      expect.soft(await colours(sample(page, name, 'Grupp 0')), name).not.toContain(PINK);
      expect.soft(await colours(sample(page, name, 'Grupp 3')), name).toContain(BLUE);
    }
    expect.soft(await colours(piece(page, 'Theme.CloseButton'))).toContain(tint);
    expect
      .soft(await pictures(background))
      .toContainEqual(expect.stringMatching(`bg-${group}-1\\.`));
  };

  // The dispatch below needs `window.app`, which doesn't exist right after a start. A visible
  // button shows that the app is running.
  await redraw.waitFor();
  await page.evaluate(() =>
    window.app.store.dispatch({ type: 'userLoggedIn', data: { userId: 'u1', jury: 5 } }),
  );
  // `expectTint` reads the colours just once, so the pieces are drawn again with the new viewer
  // first.
  await redraw.click();
  await expectTint(PINK, 5);
  await page.evaluate(() => window.app.store.dispatch({ type: 'userLoggedOut' }));
  await redraw.click();
  await expectTint(GREY, 0);
});

test('a progress button is busy at once, calls a little later, and only once', async ({ open }) => {
  const page = await open('/?gallery=Theme.ProgressButton');
  const button = sample(page, 'Theme.ProgressButton', 'Grupp 4').getByRole('button').first();
  await expect(button).toHaveCSS('background-color', PURPLE);
  await expect(button.getByText('Vanlig')).toHaveCSS('color', 'rgb(255, 255, 255)');
  // All of this runs inside the page, so the first two clicks follow each other without a pause,
  // and the waits aren't stretched by calls between the test and the browser.
  const [early, late] = await button.evaluate(async (element) => {
    const wait = (time: number) => new Promise((done) => setTimeout(done, time));
    // Gives for example 'ProgressButton (1)', or undefined as long as nothing has been called.
    const calls = () => /ProgressButton \(\d\)/.exec(document.body.innerText)?.[0];
    (element as HTMLElement).click();
    (element as HTMLElement).click();
    await wait(100);
    const before = [
      calls(),
      getComputedStyle(element).backgroundColor,
      !!element.querySelector('svg'),
    ];
    // The third click comes while the button is busy. At the second reading, about 600 ms after
    // the first click, the count must still be 1.
    (element as HTMLElement).click();
    await wait(500);
    return [before, [calls(), getComputedStyle(element).backgroundColor]];
  });
  expect(early).toEqual([undefined, 'rgba(172, 71, 232, 0.6)', true]);
  expect(late).toEqual(['ProgressButton (1)', 'rgba(172, 71, 232, 0.6)']);
  // Drawing again ends the busy state. `button` is a locator, so it is looked up anew and also
  // works if the element was replaced.
  await page.getByRole('button', { name: 'Rita om' }).click();
  await expect(button).toHaveCSS('background-color', PURPLE);
});

test('switches, choices, boxes and pictures of a group', async ({ open }) => {
  const page = await open('/?gallery=Theme');
  const switches = await colours(sample(page, 'Theme.Switch', 'Grupp 6'));
  expect(switches.filter((colour) => colour === 'rgb(255, 255, 255)')).toHaveLength(2);
  expect(switches).toEqual(expect.arrayContaining([RED, GREY]));

  const other = sample(page, 'Theme.ButtonGroup', 'Grupp 6').getByRole('radio', { name: 'Annat' });
  await other.click();
  await expect(other).toHaveCSS('border-top-width', '4px');
  await expect(page.getByText('onSelected x (1)')).toBeVisible();
  await page.getByRole('button', { name: 'Gå tillbaka' }).click();
  await expect(page.getByText('onClickClose (1)')).toBeVisible();

  const backgrounds = sample(page, 'Theme.BackgroundImage', 'Grupp 4');
  await expect(backgrounds.locator('img').last()).toHaveAttribute('src', /bg-4-1_dark/);
  const glow = sample(page, 'Theme.HeartGlow', 'Grupp 0');
  await expect(glow.locator('img').last()).toHaveAttribute('src', /1_glow/);
  const framed = sample(page, 'Theme.WidgetBackground', 'Grupp 2').locator('div').last();
  await expect(framed).toHaveCSS('border', '2px solid rgb(134, 247, 198)');
  await expect(framed).toHaveCSS('background-color', 'rgb(255, 255, 255)');

  const field = sample(page, 'Theme.View', 'Grupp 1').getByRole('textbox');
  // The letters arrive as single key presses. If the view mounted its field anew after a letter,
  // the field would lose the focus and the rest of the word.
  await field.pressSequentially('hej');
  await expect(field).toHaveValue('hej');
  await expect(field).toBeFocused();

  // The new start happens in the same page, so `page` can still be used. The grey that was
  // required above must be missing with `os=ios`.
  await open('/?gallery=Theme.Switch&os=ios');
  expect(await colours(sample(page, 'Theme.Switch', 'Grupp 6'))).not.toContain(GREY);
});

test('a profile shows the frame and the background that its style names', async ({ open }) => {
  const page = await open('/?gallery=User');
  // `pictures` doesn't wait for anything, so the piece must be there before the loop begins.
  await piece(page, 'User.Frame').waitFor();
  // The first number of a style picks the frame and the third the background: [2, 0, 1] shows
  // frame 2 on background 1. The same list as a quoted string gives the same result. A first
  // number of 0 means no frame, and a sample without a style falls back to the background of group
  // 4.
  for (const [name, frame, background] of [
    ['[2, 0, 1]', /frames\/2.png/, /backgrounds\/1.jpg/],
    ['"[2,0,1]"', /frames\/2.png/, /backgrounds\/1.jpg/],
    ['[0, 0, 3]', null, /backgrounds\/3.jpg/],
    ['Utan teman', null, /bg-4-1\./],
  ] as const) {
    const shown = (await pictures(sample(page, 'User.Frame', name))).join(' ');
    expect.soft(shown, name).toMatch(background);
    if (frame) expect.soft(shown, name).toMatch(frame);
    else expect.soft(shown, name).not.toContain('frames');
  }
  const six = sample(page, 'User.BackgroundImage', 'Grupp 6');
  expect(await pictures(six)).toContainEqual(expect.stringContaining('bg-6-1.'));
});

test('a code is typed, pasted and corrected', async ({ open, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const page = await open('/?gallery=CodeInput');
  const row = sample(page, 'CodeInput', 'Sex siffror');
  // The digits are shown in boxes that follow the input as siblings and are hidden from screen
  // readers.
  const boxes = row.locator('input ~ [aria-hidden=true]');
  const code = async () => (await boxes.allInnerTexts()).join('');
  // The index of the box with a black border, which is where the next digit goes, or -1 if there
  // is none.
  const lit = () =>
    boxes.evaluateAll((all) =>
      all.findIndex((box) => getComputedStyle(box).borderTopColor === 'rgb(0, 0, 0)'),
    );

  await boxes.first().click();
  // The letter is dropped, so three digits remain and the fourth box, index 3, is lit.
  await page.keyboard.type('12a3');
  expect(await code()).toBe('123');
  expect(await lit()).toBe(3);
  for (let key = 0; key < 3; key += 1) await page.keyboard.press('Backspace');
  expect(await code()).toBe('');

  // On Android, "Back" closes the keyboard, but the field keeps the focus. Only a new focus opens
  // the keyboard again.
  await row
    .locator('input:focus')
    .evaluate((field: HTMLElement) => void (field.onfocus = () => (field.title = 'anew')));
  // The field already has the focus. Its title changes only on a focus event, so finding the title
  // proves that the tap took the focus away and gave it back.
  await boxes.first().click();
  await expect(row.getByTitle('anew')).toBeFocused();

  await page.evaluate(() => navigator.clipboard.writeText('123 456'));
  await page.keyboard.press('ControlOrMeta+V');
  expect(await code()).toBe('123456');
  // With all six digits in place, no box is lit.
  expect(await lit()).toBe(-1);
  await expect(row.locator('input:focus')).toHaveValue('123456');

  await boxes.nth(2).click();
  // In a full code, a digit replaces the one in the tapped box: index 2 turns 123456 into 129456.
  // The light moves on to index 3, where the next digits, 8 and 7, replace 4 and 5.
  await page.keyboard.type('9');
  expect(await code()).toBe('129456');
  expect(await lit()).toBe(3);
  await page.keyboard.type('87');
  expect(await code()).toBe('129876');
  await boxes.last().click();
  await page.keyboard.type('7');
  expect(await code()).toBe('129877');
  await expect(page.getByText('"129877" (1)')).toBeVisible();

  // A pasted full code replaces all the digits, whichever box was tapped. The last digit is the
  // index of the box, so the second round can't pass with the code of the first.
  for (const box of [1, 5]) {
    await page.evaluate((at) => navigator.clipboard.writeText(`65 43 2${at}`), box);
    await boxes.nth(box).click();
    await page.keyboard.press('ControlOrMeta+V');
    expect(await code()).toBe(`65432${box}`);
  }
});

test('the heart breathes, and flashes once into the colours of the last group', async ({
  open,
}) => {
  const page = await open('/?gallery=HeartAnim');
  const heart = piece(page, 'HeartAnim');
  const drawing = heart.locator('svg');
  const fills = () =>
    drawing
      .locator('path')
      .evaluateAll((all) => [...new Set(all.map((one) => getComputedStyle(one).fill))].sort());
  // The list must be in the order of `sort()`, which compares the colours as text and not as
  // numbers.
  const blues = [
    'rgb(10, 170, 225)',
    'rgb(17, 151, 220)',
    'rgb(30, 183, 236)',
    'rgb(84, 202, 243)',
  ];
  await expect.poll(fills).toEqual(blues);
  expect((await drawing.boundingBox())?.width).toBe(171);
  const points = () => drawing.locator('path').first().getAttribute('d');
  const before = await points();
  await expect.poll(points).not.toBe(before);

  await heart.getByRole('radio', { name: '6' }).click();
  // The second choice follows at once. In the end only the four colours of group 5 may be left,
  // and none of group 6.
  await heart.getByRole('radio', { name: '5' }).click();
  await expect
    .poll(fills)
    .toEqual(['rgb(229, 22, 160)', 'rgb(238, 43, 173)', 'rgb(246, 67, 186)', 'rgb(254, 83, 197)']);
});

test('a badge counts to 99', async ({ open }) => {
  const page = await open('/?gallery=AttentionBadge');
  const numbers = await piece(page, 'AttentionBadge').innerText();
  // The first line is the heading of the piece. After it each count is followed by its badge: 0
  // has none, 5 and 99 show themselves, and 100 becomes '99+'.
  expect(numbers.split('\n').slice(1)).toEqual(['0', '5', '5', '99', '99', '100', '99+']);
});

test('another language shows at once and after a reload', async ({ open }) => {
  const page = await open('/?gallery=LocaleSelector');
  // Adds a third language, which is why three rows are expected below.
  await page.evaluate(() => {
    const entry = { locale: 'fi-FI', v: 1, name: 'Suomi', short: 'fi', iconUrl: '' };
    window.app.store.dispatch({ type: 'updateLangs', data: entry });
  });
  const light = piece(page, 'LocaleSelector');
  const control = light.getByRole('button', { name: 'Språk' });
  const language = page.locator('html');
  await expect(language).toHaveAttribute('lang', 'sv');
  await control.click();
  const rows = light.getByRole('radio');
  await expect(rows).toHaveCount(3);
  await expect(rows.first()).toHaveCSS('background-color', 'rgb(255, 255, 255)');
  const top = async (place: Locator) => (await place.boundingBox())!.y;
  // The first row lies above the button. With 0 as the precision, the distance may differ from
  // 79.3 by less than half a pixel.
  expect((await top(control)) - (await top(rows.first()))).toBeCloseTo(79.3, 0);

  await piece(page, 'LocaleSelector.black').getByRole('button', { name: 'Språk' }).click();
  // `rows` belongs to the light selector. Its list must close when the black one is opened.
  await expect(rows).toHaveCount(0);
  await piece(page, 'LocaleSelector.black').getByRole('radio', { name: 'English' }).click();
  await expect(page.getByRole('button', { name: 'Language' })).toHaveCount(2);
  await expect(language).toHaveAttribute('lang', 'en');
  // A new start without another choice: the language must come from what the app has stored.
  await open('/?gallery=LocaleSelector');
  await expect(page.getByRole('button', { name: 'Language' })).toHaveCount(2);
  await expect(language).toHaveAttribute('lang', 'en');

  await page.evaluate(() => window.app.store.dispatch({ type: 'setLangInitDone', data: -1 }));
  await expect(page.getByRole('button', { name: 'Language' })).toHaveCount(0);
});

test('the gallery shows what a feature hands it', async ({ open }) => {
  const page = await open('/?gallery=HeartRow');
  await expect(piece(page, 'HeartRow').getByRole('img', { name: '3 av 5 hjärtan' })).toBeVisible();
});
