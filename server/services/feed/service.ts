/*
 * Puts the feed service together: the schema with its resolvers, a route for each picture in
 * `postPictures`, and `presentSong` as the hook for songs.
 */
import { Router } from 'express';
import { postPictures } from '../../../art/served/postPictures';
import type { Service } from '../../service';
import { FOR_A_DAY, pictureCall } from '../../wire/pictureCall';
import { presentSong } from './publish';
import { readerOf } from './records';
import { events, open, own } from './resolvers';
import { schema } from './schema';

function pictureRoutes(): Router {
  const router = Router();
  for (const [name, draw] of Object.entries(postPictures)) {
    router.get(`/${name}`, pictureCall(FOR_A_DAY, draw));
  }
  return router;
}

/** What the programmes, the artists and a viewer's friends have posted. */
export const feed: Service = {
  routes: { images: pictureRoutes },
  graphql: { schema, own, open, events },
  // Sets what `FEEDcreateUserFeed` would, so `FEEDgetUserFeed` answers with a feed instead of
  // null.
  settle: (_, viewer) => {
    readerOf(viewer).hasFeed = true;
  },
  onSong: presentSong,
};
