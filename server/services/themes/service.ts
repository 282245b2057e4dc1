import { Router } from 'express';
import { groupBackground, themeBackground, themeFrame } from '../../../art/served/themeArt';
import type { Service } from '../../service';
import { pictureCall } from '../../wire/pictureCall';
import { profileThemes } from './seed';

const WIDTH = 1080;
const THUMBNAIL = 270;

/** The pictures of the profile themes. Their names stay when they change, so they are asked for again. */
export const themes: Service = {
  routes: { themes: routes },
  files: () => ({ themes: { version: 1, bundle: { zip: 'v1.zip' }, themes: [] } }),
};

function routes(): Router {
  return Router().get(
    '/:folder/:name',
    pictureCall('no-cache', ({ folder, name = '' }) => {
      const [, group, theme, thumbnail] =
        /^(?:0_([1-7])|([1-9]))(_thumb)?\.(?:jpg|png)$/.exec(name) ?? [];
      const pixels = thumbnail ? THUMBNAIL : WIDTH;
      const known = profileThemes.find((one) => one.theme === theme);
      const isJpeg = name.endsWith('.jpg');
      if (folder === 'backgrounds' && group && isJpeg)
        return groupBackground(Number(group), pixels);
      if (folder === 'backgrounds' && known && isJpeg) return themeBackground(known, pixels);
      if (folder === 'frames' && known && !isJpeg && !thumbnail) return themeFrame(known);
      return undefined;
    }),
  );
}
