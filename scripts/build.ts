import { exportRelease, quickPage } from './exportApp';

/**
 * Builds the page if needed, and returns its folder. With `--quick` it may still have its unused
 * code.
 */
const build = (): Promise<string> =>
  process.argv.includes('--quick') ? quickPage() : exportRelease();

build().then(console.log, (error: Error) => {
  console.error(error.message);
  process.exit(1);
});
