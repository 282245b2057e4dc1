import { readFileSync, writeFileSync } from 'node:fs';
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';

import { fontFiles } from '../layout/fonts';
import type { Place } from '../layout/place';
import type { Screen } from '../layout/rules';
import { Page } from './Page';

/** Where to save the pages that `npm run phones` shows. Other test runs save none. */
export const paintsTo = process.env.PAINT_TO;

/** A page can load a font only from its own folder, so the style sheet contains the fonts. */
const fontSheet = () =>
  fontFiles
    .map(({ name, file }) => {
      const font = readFileSync(file).toString('base64');
      return `@font-face { font-family: "${name}"; src: url(data:font/ttf;base64,${font}) }`;
    })
    .join('\n');

let count = 0;

/** Saves a screen as a web page. The file is called `name`, with a number before it. */
export function paint(folder: string, name: string, places: Place[], screen: Screen): void {
  if (count === 0) writeFileSync(`${folder}/fonts.css`, fontSheet());
  const number = String(++count).padStart(3, '0');
  const page = renderToStaticMarkup(createElement(Page, { places, screen }));
  const file = `${number} ${encodeURIComponent(name)}.html`;
  writeFileSync(`${folder}/${file}`, `<!doctype html>${page}`);
}
