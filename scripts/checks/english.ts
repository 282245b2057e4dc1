/*
 * Compares the texts that code under `src` asks for, tests left out, with the English ones in both
 * directions, and fails if either side has a key that the other lacks or if placeholders differ.
 */
import { english } from '../../server/texts/english';
import { filesUnder, isTest } from '../sources';
import { askedTexts, faultsIn, unaskedIn } from './askedTexts';

const asked = askedTexts(filesUnder('src').filter((file) => /\.tsx?$/.test(file) && !isTest(file)));
const faults = faultsIn(asked, english).map(
  ({ key, place, problem }) => `${place}  the English of ${key} ${problem}`,
);
for (const key of unaskedIn(asked, english))
  faults.push(`server/texts/english  nobody asks for ${key}`);
if (!asked.length) faults.push('No text is asked for at all: has the type `Texts` another name?');

console.log(
  faults.join('\n') || `All ${asked.length} texts have their English, with the same placeholders.`,
);
process.exitCode = faults.length ? 1 : 0;
