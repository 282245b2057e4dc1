import { exportApp, quickPage, WEB_FOLDER } from './exportApp';

/** Builds the page if need be and names its folder; with `--quick` it may be an unshaken one. */
async function build(): Promise<string> {
  if (process.argv.includes('--quick')) return quickPage();
  await exportApp('web', WEB_FOLDER);
  return WEB_FOLDER;
}

build().then(console.log, (error: Error) => {
  console.error(error.message);
  process.exit(1);
});
