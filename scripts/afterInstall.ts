import { makeDerivedAssets } from './assets/derived';

makeDerivedAssets().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
