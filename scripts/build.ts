import { exportRelease, quickPage, WEB_FOLDER } from './exportApp';

/**
 * Builds the page if needed, and returns its folder. With `--quick` it may still have its unused
 * code.
 */
async function build(): Promise<string> {
  if (process.argv.includes('--quick')) return quickPage();
  await exportRelease();
  return WEB_FOLDER;
}

build().then(console.log, (error: Error) => {
  console.error(error.message);
  process.exit(1);
});
