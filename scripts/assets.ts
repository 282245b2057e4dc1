import { makeDerivedAssets } from './assets/derived';
import { drawFlags } from './assets/flags/draw';
import { drawIntro } from './assets/intro/clip';
import { drawBusyAnimation } from './assets/loader/busy';
import { drawStartField } from './assets/pictures/startField';

const groups: Record<string, () => Promise<void>> = {
  made: makeDerivedAssets,
  loader: drawBusyAnimation,
  intro: drawIntro,
  flags: drawFlags,
  startfield: drawStartField,
};

async function draw(names: string[]): Promise<void> {
  const unknown = names.find((name) => !(name in groups));
  if (unknown)
    throw new Error(`No group "${unknown}". There are: ${Object.keys(groups).join(', ')}`);
  for (const name of names.length ? names : Object.keys(groups)) {
    const start = Date.now();
    await groups[name]();
    console.log(`${name}: ${((Date.now() - start) / 1000).toFixed(1)} s`);
  }
}

draw(process.argv.slice(2)).catch((error: Error) => {
  console.error(error.message);
  process.exitCode = 1;
});
