/*
 * Keeps the trophies of each viewer, shows them as a tree, draws their pictures and gives points
 * for new ones. A code sent by the app is checked against the catalogue and added to the viewer's
 * set, and a first win may raise the score through `givePoints`. The tree, the statistics and the
 * control field all work on that same set. Whether a viewer's tree has been made is recorded
 * separately from what they have won.
 */
import { Router } from 'express';
import { trophyPicture } from '../../../art/served/trophyArt';
import { lacksApproval, mayMeet, type Viewer } from '../../contest/viewers';
import type { Service, ViewerField } from '../../service';
import { FOR_A_DAY, pictureCall } from '../../wire/pictureCall';
import { Refusal } from '../../wire/refusal';
import type { World } from '../../world';
import { profileCall } from '../palvo/profile';
import { catalogue, categories, rankTrophies, START, type Trophy } from './catalogue';
import { metadataRoutes } from './metadata';
import { givePoints, ranks } from './ranks';
import { trophyFiles } from './seed';
import { treeRecord, wonBy } from './won';
import { calls } from './contract';

const isOfRank = (code: number) => rankTrophies.some((trophy) => trophy.code === code);

const trophiesField: ViewerField = {
  rule: {
    is: (value) =>
      value === 'all' || (Array.isArray(value) && value.every((code) => catalogue.has(code))),
    words: 'a list of trophy codes, or "all"',
  },
  set(_, viewer, codes: number[] | 'all') {
    // Replaces the whole set instead of adding to it, so an empty list takes all trophies away. No
    // points are given or taken.
    wonBy(viewer).clear();
    for (const code of codes === 'all' ? catalogue.keys() : codes) wonBy(viewer).add(code);
  },
};

/** What viewers earn: trophies, and the points that raise their rank. */
export const trophies: Service = {
  calls,
  routes: { metadata: metadataRoutes, palvo: profileRoutes, images: pictureRoutes },
  graphql: ranks,
  files: trophyFiles,
  // Marks the tree as made, so that the viewer's first request already gets the full tree and not
  // an empty answer.
  settle: (_, viewer) => {
    treeRecord(viewer).isMade = true;
  },
  // Rank trophies can be in the set, but are not counted.
  statistics: (_, viewer) => ({
    trophies: [...wonBy(viewer)].filter((code) => !isOfRank(code)).length,
  }),
  viewerFields: { trophies: trophiesField },
};

function treeOf(viewer: Viewer, origin: string) {
  const item = ({ code, locked, won, unlocks }: Trophy, place: number) => ({
    info: {
      code,
      sort_order: place + 1,
      description_locked: locked,
      description_unlocked: won,
      image_locked: `${origin}/images/trophies/${code}_locked.png`,
      image_unlocked: `${origin}/images/trophies/${code}.png`,
      unlocks,
    },
    unlocked: wonBy(viewer).has(code),
  });
  const children = categories.map(([name, all], place) => {
    // JavaScript puts number-like keys in ascending order whatever the order of insertion, so
    // `sort_order` is what carries the order of the catalogue.
    const items = Object.fromEntries(all.map((trophy, at) => [trophy.code, item(trophy, at)]));
    return [
      name,
      { info: { name, sort_order: place + 1 }, children: { all: { children: items } } },
    ];
  });
  return { info: { name: 'Kvintora' }, children: Object.fromEntries(children) };
}

function unlock(world: World, viewer: Viewer, code: unknown) {
  if (lacksApproval(viewer)) throw new Refusal(403, 'FORBIDDEN');
  // Never "NOT_FOUND", which would make the app create a profile.
  if (typeof code !== 'number' || !catalogue.has(code)) throw new Refusal(400, 'INVALID_INPUT');
  // Must be read before the code is added, or no trophy would ever count as new. Sending a code
  // again succeeds but gives no points.
  const isFirst = !wonBy(viewer).has(code);
  wonBy(viewer).add(code);
  if (isFirst && code !== START && !isOfRank(code)) givePoints(world, viewer);
  return { code };
}

function profileRoutes(world: World): Router {
  return Router()
    .get(
      '/users/:userId/achievements/kvintora',
      profileCall(world, (asker, { params: { userId }, origin }) => {
        const viewer = userId === 'me' ? asker : world.viewers.find(userId);
        // An unknown viewer and one whom the asker may not meet get the same refusal, so the
        // answer does not tell which it was.
        if (!viewer || !mayMeet(asker, viewer)) throw new Refusal(400, 'INVALID_INPUT');
        const tree = treeRecord(viewer);
        if (tree.isMade) return treeOf(viewer, origin);
        // The first request of viewers for their own tree answers with an empty object and marks
        // it as made; the next one gets the tree. A look by somebody else also gets the empty
        // object, but leaves the mark unset.
        tree.isMade = viewer === asker;
        return {};
      }),
    )
    .put(
      '/users/me/achievements',
      profileCall(world, (viewer, { body }) => unlock(world, viewer, body.code)),
    );
}

function pictureRoutes(): Router {
  return Router().get(
    '/trophies/:name',
    pictureCall(FOR_A_DAY, ({ name }) => {
      // "23_locked.png" gives code 23 and the locked picture, "23.png" the won one. For any other
      // form of name the code becomes NaN, which finds no trophy, so the result is undefined.
      const [, code, locked] = /^([1-9]\d*)(_locked)?\.png$/.exec(name) ?? [];
      const trophy = catalogue.get(Number(code));
      return trophy && trophyPicture(trophy.look, !!locked);
    }),
  );
}
