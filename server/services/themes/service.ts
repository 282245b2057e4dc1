import { Router } from 'express';
import { zipSync } from 'fflate';
import * as art from '../../../art/served/themeArt';
import { render } from '../../../art/tools/drawing';
import { VIEWER_GROUPS } from '../../../src/core/contest/rules';
import type { Service } from '../../service';
import { pictureCall } from '../../wire/pictureCall';
import { BUNDLE, picturesOf, profileThemes, themesFile } from './seed';
import { calls } from './contract';

const WIDTH = 1080;
const THUMBNAIL = 270;

/** The profile themes: their list and their pictures. */
export const themes: Service = {
  calls,
  routes: { themes: routes },
  files: () => ({ themes: themesFile() }),
  seed(world) {
    const signe = world.viewers.find('signe')?.contest;
    if (signe) signe.profileStyle = '[5,5,5]';
  },
};

/** Every picture, by its path. */
const drawings = new Map<string, () => string>();
for (const group of VIEWER_GROUPS) {
  drawings.set(`backgrounds/0_${group}.jpg`, () => art.groupBackground(group, WIDTH));
  drawings.set(`backgrounds/0_${group}_thumb.jpg`, () => art.groupBackground(group, THUMBNAIL));
}
for (const theme of profileThemes) {
  const { th, fr, bg, bgt } = picturesOf(theme.theme);
  drawings.set(th, () => art.themeThumbnail(theme, THUMBNAIL));
  drawings.set(fr, () => art.themeFrame(theme));
  drawings.set(bg, () => art.themeBackground(theme, WIDTH));
  drawings.set(bgt, () => art.themeBackground(theme, THUMBNAIL));
}

/**
 * Draws one picture after the other. If it drew all at once, a screen that asks for a single one
 * meanwhile would have to wait for all of them.
 */
async function makeBundle(): Promise<Buffer> {
  const pictures: Record<string, Buffer> = {};
  for (const [path, draw] of drawings) pictures[path] = await render(draw(), path);
  return Buffer.from(zipSync(pictures));
}

let bundle: Promise<Buffer> | undefined;

function routes(): Router {
  return Router()
    .get(`/${BUNDLE}`, async (_, response) => {
      response.set('Cache-Control', 'no-store').type('zip');
      response.send(await (bundle ??= makeBundle()));
    })
    .get(
      '/:folder/:name',
      // With "no-cache", a browser asks each time whether its picture is still the newest. It must,
      // because a changed picture keeps its name.
      pictureCall('no-cache', ({ folder, name }) => drawings.get(`${folder}/${name}`)?.()),
    );
}
