import { extname, join } from 'node:path';
import express, { Router } from 'express';
import { notFound } from './refusal';

/** Files with a digest in their name never change, so a browser may keep them. */
const HASHED = /[.-][0-9a-f]{20,}\./;

/** Serves the app to a browser: its files, and `index.html` for the address of every screen. */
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
      // A missing picture or script must fail instead of getting the page.
      if (extname(request.path)) throw notFound();
      response.sendFile(join(folder, 'index.html'), {
        cacheControl: false,
        headers: { 'Cache-Control': 'no-store' },
      });
    });
}
