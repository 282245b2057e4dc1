import { createHash } from 'node:crypto';
import type { RequestHandler } from 'express';
import { render } from '../../art/tools/drawing';
import { pathOf } from './answer';
import { notFound } from './refusal';

/** An SVG, or a picture that is being drawn. `undefined` if there is none of that name. */
export type Drawing = string | Promise<Buffer> | undefined;

/**
 * How long a phone may keep a picture. With `FOR_GOOD`, it never asks again, so a new picture needs
 * a new name.
 */
export const FOR_GOOD = 'public, max-age=31536000, immutable';
export const FOR_A_DAY = 'public, max-age=86400';

/** Answers with a picture. It is drawn when it is first asked for, and then kept. */
export function pictureCall(
  cacheControl: string,
  draw: (params: Record<string, string>) => Drawing,
): RequestHandler {
  const drawn = new Map<string, Promise<Buffer>>();
  return async (request, response) => {
    const name = pathOf(request);
    if (!drawn.has(name)) {
      const drawing = draw(request.params as Record<string, string>);
      if (!drawing) throw notFound();
      const picture = typeof drawing === 'string' ? render(drawing, name) : drawing;
      drawn.set(name, picture);
      picture.catch(() => drawn.delete(name));
    }
    const picture = (await drawn.get(name))!;
    response.set({
      'Cache-Control': cacheControl,
      ETag: `"${createHash('sha1').update(picture).digest('base64url')}"`,
    });
    response.type(name.endsWith('.png') ? 'png' : 'jpg').send(picture);
  };
}
