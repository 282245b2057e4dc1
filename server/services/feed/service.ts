import { Router } from 'express';
import { postPictures } from '../../../art/served/postPictures';
import type { Service } from '../../service';
import { pictureCall } from '../../wire/pictureCall';
import { presentSong } from './publish';
import { readerOf } from './records';
import { events, open, own } from './resolvers';
import { schema } from './schema';

function pictureRoutes(): Router {
  const router = Router();
  for (const [name, draw] of Object.entries(postPictures)) {
    router.get(`/${name}`, pictureCall('public, max-age=86400', draw));
  }
  return router;
}

/** What the programmes, the artists and a viewer's friends have posted. */
export const feed: Service = {
  routes: { images: pictureRoutes },
  graphql: { schema, own, open, events },
  settle: (_, viewer) => {
    readerOf(viewer).hasFeed = true;
  },
  onSong: presentSong,
};
