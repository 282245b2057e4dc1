/*
 * Makes the derived assets, and exits with 1 if that fails.
 */
import { makeDerivedAssets } from '../art/icons/derived';

makeDerivedAssets().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
