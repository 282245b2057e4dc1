import { defineConfig } from '@playwright/test';

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.e2e.ts',
  fullyParallel: true,
  workers: 4,
  // A busy machine can make a test late. A real fault fails each time.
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
      // With a mouse's scrollbars, as people have them.
      ignoreDefaultArgs: ['--hide-scrollbars'],
    },
    trace: 'on-first-retry',
  },
});
