import { english } from '../../server/texts/english';
import { filesUnder, isTest } from '../sources';
import { askedTexts, lacking } from './askedTexts';

const asked = askedTexts(filesUnder('src').filter((file) => /\.tsx?$/.test(file) && !isTest(file)));
const faults = lacking(asked, english).map(({ key, place }) => `${place}  no English for ${key}`);
if (!asked.length) faults.push('No text is asked for at all: has the type `Texts` another name?');

console.log(faults.join('\n') || `All ${asked.length} texts have their English.`);
process.exitCode = faults.length ? 1 : 0;
