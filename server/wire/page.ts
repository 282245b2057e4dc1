import { extname, join } from 'node:path';
import express, { Router } from 'express';
import { notFound } from './refusal';

/** Files whose names change with their content never have to be asked for again. */
const HASHED = /[.-][0-9a-f]{20,}\./;

/** The app's page: its files, and for every other address the page itself. */
export function servePage(folder: string): Router {
  return Router()
    .use(
      express.static(folder, {
        index: false,
        setHeaders: (response, path) => {
          const lasting = HASHED.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache';
          response.set('Cache-Control', path.endsWith('.html') ? 'no-store' : lasting);
        },
      }),
    )
    .get('/{*path}', (request, response) => {
      // A missing picture or script must not arrive as a page.
      if (extname(request.path)) throw notFound();
      response.sendFile(join(folder, 'index.html'), {
        cacheControl: false,
        headers: { 'Cache-Control': 'no-store' },
      });
    });
}
