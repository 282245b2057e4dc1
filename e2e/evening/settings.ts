import type { BrowserContextOptions } from '@playwright/test';

import { chanceOf } from '../support/chance';

/** Random settings of somebody's phone. The app must work with all of them. */
export function anySettings(owner: string): BrowserContextOptions {
  const { oneOf } = chanceOf('settings', owner);
  return {
    reducedMotion: oneOf(['reduce', 'no-preference'] as const),
    locale: oneOf(['sv-SE', 'en-GB', 'tr-TR', 'ar-EG']),
    timezoneId: oneOf(['Europe/Stockholm', 'America/Los_Angeles', 'Asia/Tokyo']),
    viewport: oneOf([
      { width: 430, height: 932 },
      { width: 360, height: 640 },
      { width: 320, height: 568 },
      { width: 1280, height: 800 },
    ]),
  };
}
