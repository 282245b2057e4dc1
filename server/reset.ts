/*
 * Makes a world and fills it with the starting data. `newWorld` only builds it; `reset` then
 * empties it and puts in viewers, files and show before it lets the services add their own data.
 */
import { seededShow } from './contest/evening';
import type { Message } from './contest/outbox';
import { PublishedFiles } from './contest/publishedFiles';
import { seededViewers } from './contest/seededViewers';
import { subscriptionRules } from './graphql/shares';
import type { Service } from './service';
import { Contract } from './wire/contract';
import { merge, type JsonRecord } from './wire/json';
import { World } from './world';

export function newWorld(services: Service[], onSent?: (message: Message) => void): World {
  // The rules get a function because `world` has no value yet at this point. Calling it before the
  // constructor returns would throw.
  const world: World = new World(
    subscriptionRules(services, () => world),
    new Contract(services),
    onSent,
  );
  return world;
}

/** Puts back the data with which the backend starts (the seed). */
export function reset(world: World, services: Service[]) {
  world.clear();
  world.seededAt = world.clock();
  world.viewers = seededViewers();
  const files = services.map((service) => service.files?.(world.seededAt) ?? {});
  world.files = new PublishedFiles(files.reduce(merge, {}) as Record<string, JsonRecord>);
  world.show = seededShow(world, (song) => {
    for (const service of services) service.onSong?.(world, song);
  });
  // All services seed before any settles, so `settle` can count on the seed data of every service.
  for (const service of services) service.seed?.(world);
  for (const viewer of world.viewers.all().filter((one) => one.contest)) {
    for (const service of services) service.settle?.(world, viewer);
  }
  // The seed's viewers stay signed in on their devices.
  world.tokens.keepFor((userId) => Boolean(world.viewers.find(userId)));
  // Comes after `keepFor`, as it ends subscriptions by whether their token is still good.
  world.subscriptions.endRefused();
}
