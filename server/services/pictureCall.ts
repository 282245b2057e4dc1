import { createHash } from 'node:crypto';
import type { RequestHandler } from 'express';
import { render } from '../pictures/drawing';
import { pathOf } from '../wire/answer';
import { notFound } from '../wire/refusal';

/**
 * Answers with a picture that is drawn when it is first asked for, and kept. `svgOf` gives nothing
 * for a name that doesn't exist.
 */
export function pictureCall(
  cacheControl: string,
  svgOf: (params: Record<string, string>) => string | undefined,
): RequestHandler {
  const drawn = new Map<string, Promise<Buffer>>();
  return async (request, response) => {
    const name = pathOf(request);
    if (!drawn.has(name)) {
      const svg = svgOf(request.params as Record<string, string>);
      if (!svg) throw notFound();
      drawn.set(name, render(svg, name));
    }
    const picture = (await drawn.get(name))!;
    response.set({
      'Cache-Control': cacheControl,
      ETag: `"${createHash('sha1').update(picture).digest('base64url')}"`,
    });
    response.type(name.endsWith('.png') ? 'png' : 'jpg').send(picture);
  };
}
