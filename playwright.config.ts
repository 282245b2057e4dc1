import { defineConfig } from '@playwright/test';

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.e2e.ts',
  fullyParallel: true,
  workers: 4,
  // On a busy machine a test may be too slow, so try again. A real fault fails each time.
  retries: 2,
  timeout: 120_000,
  expect: { timeout: 20_000 },
  reporter: process.env.CI ? 'line' : 'list',
  use: {
    viewport: { width: 430, height: 932 },
    locale: 'sv-SE',
    timezoneId: 'Europe/Stockholm',
    launchOptions: {
      executablePath: process.env.CHROMIUM,
      // Show scrollbars, as people with a mouse have them.
      ignoreDefaultArgs: ['--hide-scrollbars'],
    },
    trace: 'on-first-retry',
  },
});
