import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { Router } from 'express';
import type { Service } from '../../service';
import { notFound } from '../../wire/refusal';

const CLIPS = join(__dirname, '../../clips');

/** The artists' videos, whole or in the parts that a player asks for. */
export const clips: Service = { routes: { clips: routes } };

function routes(): Router {
  return Router().get('/:video', ({ params }, response) => {
    const file = `${params.video}.mp4`;
    if (!/^\w+$/.test(params.video) || !existsSync(join(CLIPS, file))) throw notFound();
    response.sendFile(file, { root: CLIPS, maxAge: '1d' });
  });
}
