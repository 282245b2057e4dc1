import { drawArtistClips } from './assets/artistClips/draw';
import { makeDerivedAssets } from './assets/derived';
import { drawFlags } from './assets/flags/draw';
import { drawIntro } from './assets/intro/clip';
import { drawAppIcons } from './assets/pictures/appIcons';
import { drawAvatars } from './assets/pictures/avatars';
import { drawBackgrounds } from './assets/pictures/backgrounds';
import { drawHeartGlows } from './assets/pictures/heartGlows';
import { drawMenuTiles } from './assets/pictures/menuTiles';
import { drawNewRank } from './assets/pictures/newRank';
import { drawOnboarding } from './assets/pictures/onboarding/onboarding';
import { drawRobots } from './assets/pictures/robots';
import { drawSignInScene } from './assets/pictures/signInScene';
import { drawSignInSigns } from './assets/pictures/signInSigns';
import { drawSigns } from './assets/pictures/signs';
import { drawStartField } from './assets/pictures/startField';
import { drawUnknownArtist } from './assets/pictures/unknownArtist';

const groups: Record<string, () => Promise<void>> = {
  made: makeDerivedAssets,
  app: drawAppIcons,
  backgrounds: drawBackgrounds,
  glows: drawHeartGlows,
  artist: drawUnknownArtist,
  avatars: drawAvatars,
  robots: drawRobots,
  signs: drawSigns,
  menu: drawMenuTiles,
  rank: drawNewRank,
  signin: drawSignInSigns,
  splash: drawSignInScene,
  onboarding: drawOnboarding,
  flags: drawFlags,
  startfield: drawStartField,
  intro: drawIntro,
  clips: drawArtistClips,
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
