import { chromium, type Browser } from '@playwright/test';

import { startBackend } from '../server/start';
import { exportApp, WEB_FOLDER } from './exportApp';
import { findChromium } from './findChromium';

const FOLDER = 'dist/gallery';
const SIZES = [
  { width: 430, height: 932 },
  { width: 320, height: 568 },
  { width: 1280, height: 800 },
];

/** One picture of each piece, because a picture of all would be too long. */
async function photograph(browser: Browser, address: string, viewport: (typeof SIZES)[0]) {
  const page = await browser.newPage({ viewport, locale: 'sv-SE' });
  const piece = process.argv[2] ?? '';
  await page.goto(`${address}/?gallery=${piece}`);
  const sections = page.getByRole('region');
  await sections.first().waitFor();
  for (const section of await sections.all()) {
    // The app has measured its screen already, so a taller window only shows more of the page.
    const { height = 0 } = (await section.boundingBox()) ?? {};
    const room = Math.ceil(height) + 100;
    await page.setViewportSize({ ...viewport, height: Math.max(viewport.height, room) });
    await section.scrollIntoViewIfNeeded();
    // Pictures load when they come into view, and the heart needs a moment for its colours.
    await page.waitForLoadState('networkidle');
    await page.waitForTimeout(500);
    const name = await section.getAttribute('aria-label');
    await section.screenshot({ path: `${FOLDER}/${viewport.width}/${name}.png` });
  }
  await page.close();
}

async function saveGallery(): Promise<void> {
  await exportApp('web', WEB_FOLDER);
  const { address, close } = await startBackend({ port: 0, page: WEB_FOLDER });
  const browser = await chromium.launch({ executablePath: await findChromium() });
  for (const size of SIZES) await photograph(browser, address, size);
  console.log(`The pictures lie in ${FOLDER}.`);
  await browser.close();
  await close();
}

saveGallery().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
