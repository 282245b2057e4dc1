/*
 * Draws pictures and clips by running recipes one after another, and prints how long each took. To
 * the recipes from `art` it adds two that need the server's seed to know whom to draw. Names on
 * the command line choose recipes, and without names all of them run.
 */
import { join } from 'node:path';

import { drawArtistClips } from '../art/recipes/artistClips/draw';
import { drawFilm } from '../art/recipes/liveTv/film';
import { recipes } from '../art/recipes/recipes';
import { songsOf } from '../server/contest/seasonFiles';
import { seasons } from '../server/seed';

const CLIPS = join(__dirname, '../server/clips');

/** Only the backend knows these artists, and `art` may not import it. */
const filmedArtists = seasons.flatMap(({ videos, pictures }) =>
  Object.keys(videos ?? {}).map((id) => ({ id, version: pictures })),
);

/**
 * `onAir` counts from 1 and `place` from 0: with `onAir` 2, the first act gets the id "21".
 */
const [{ competitions, onAir = 1, pictures }] = seasons;
const actsOfTheEvening = songsOf(competitions[onAir - 1]).map(({ artist }, place) => ({
  id: String(10 * onAir + place + 1),
  version: pictures,
  name: artist,
}));

const all: typeof recipes = {
  ...recipes,
  clips: () => drawArtistClips(filmedArtists, CLIPS),
  tvfilm: () => drawFilm(actsOfTheEvening, join(CLIPS, 'tvfilm.mp4')),
};

/** Draws every picture, or those of some recipes: `npm run assets -- flags robots`. */
async function draw(names: string[]): Promise<void> {
  // Checks all names first, so a misspelt one stops the run before anything is drawn.
  const unknown = names.find((name) => !Object.hasOwn(all, name));
  if (unknown) throw new Error(`No recipe "${unknown}". There are: ${Object.keys(all).join(', ')}`);
  for (const name of names.length ? names : Object.keys(all)) {
    const start = Date.now();
    await all[name]();
    console.log(`${name}: ${((Date.now() - start) / 1000).toFixed(1)} s`);
  }
}

draw(process.argv.slice(2)).catch((error: Error) => {
  console.error(error.message);
  process.exitCode = 1;
});
