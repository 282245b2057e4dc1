/*
 * Answers questions about a video and sends its poster and film, with the films read from a local
 * folder. The details for an id include a `/clips/:id` address on the caller's own origin, and a
 * request there returns the file itself. `isClip` decides for details, listings and films alike
 * whether an id exists. Posters don't consult that folder: they depend on the seasons' data.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { Router } from 'express';
import { artist } from '../../../art/portraits/acts';
import { orderPortrait } from '../../../art/portraits/orderPortrait';
import { inSeconds } from '../../contest/time';
import { seasons } from '../../seed';
import type { Service } from '../../service';
import { openCall } from '../../wire/calls';
import { isRecord } from '../../wire/json';
import { FOR_A_DAY, pictureCall } from '../../wire/pictureCall';
import { notFound } from '../../wire/refusal';
import { withHeaders } from '../../wire/contract';

const CLIPS = join(__dirname, '../../clips');
const HOUR = 3600;

/**
 * The pattern is tested before the disk, so an id with a dot or slash, such as `../x`, never
 * becomes part of a path.
 */
const isClip = (id: string) => /^\w+$/.test(id) && existsSync(join(CLIPS, `${id}.mp4`));

function videoInfo(id: string, origin: string) {
  const titles = { programVersionId: id, programTitle: 'Kvintora' };
  // This id is answered before the file check, so it needs no clip. Its start is worked out anew
  // for each call.
  if (id === 'soon') {
    const liveStartTimeUTC = inSeconds() + HOUR;
    const episodeTitle = 'Uppsnacket';
    return { ...titles, episodeTitle, live: false, liveStartTimeUTC, videoReferences: [] };
  }
  if (!isClip(id)) throw notFound();
  const videoReferences = [{ format: 'hls-ts-full', url: `${origin}/clips/${id}` }];
  return { ...titles, episodeTitle: 'Från repetitionen', live: false, videoReferences };
}

function listables(variables: unknown) {
  // Malformed variables give an empty list, not an error. Ids become text, so 12 can match
  // `12.mp4`; those without a file are then dropped.
  const ids = isRecord(variables) && Array.isArray(variables.ids) ? variables.ids.map(String) : [];
  return ids.filter(isClip).map((id) => ({ id, image: { id, changed: 1 } }));
}

/**
 * A clip's name has its artist's id. Several seasons may have an artist with this id, but only one
 * of these artists has a video.
 */
function poster(name: string) {
  // `clip12.jpg` gives 12. Any other form gives NaN, which matches no season's videos, so the
  // result is undefined.
  const id = Number(/^clip(\d+)\.jpg$/.exec(name)?.[1]);
  const season = seasons.find(({ videos = {} }) => id in videos);
  return season && orderPortrait(artist(id, season.pictures), 'clip', 600);
}

/** The broadcaster's catalogue: facts about a video, its poster, and the film itself. */
export const video: Service = {
  calls: {
    ...withHeaders('Accept, Content-Type, User-Agent', {
      'GET /video/:id': {
        answer: `
          live~, liveStartTimeUTC~, videoReferences { format, url }, programVersionId,
          programTitle?, episodeTitle?`,
      },
      'POST /content': {
        body: 'query, variables { ids }, operationName?',
        answer: 'data { listables { id, image { id, changed? } } }',
      },
    }),
    ...withHeaders('', { 'GET /image/wide/600/:name': {}, 'GET /clips/:id': {} }),
  },
  routes: {
    video: () =>
      Router().get(
        '/:id',
        openCall(({ params, origin }) => videoInfo(params.id, origin)),
      ),
    content: () =>
      Router().post(
        '/',
        openCall(({ body }) => ({ data: { listables: listables(body.variables) } })),
      ),
    image: () =>
      Router().get(
        '/wide/600/:name',
        pictureCall(FOR_A_DAY, ({ name }) => poster(name)),
      ),
    // `sendFile` also answers players that ask for only a part of the file.
    clips: () =>
      Router().get('/:id', ({ params }, response) => {
        if (!isClip(params.id)) throw notFound();
        response.sendFile(`${params.id}.mp4`, { root: CLIPS, maxAge: '1d' });
      }),
  },
};
