import { Router } from 'express';
import { channelLogo } from '../../../art/served/channelLogo';
import { inSeconds } from '../../contest/time';
import type { Service } from '../../service';
import { HERE } from '../../wire/here';
import { FOR_A_DAY, pictureCall } from '../../wire/pictureCall';
import { records } from '../../world';

/** `length` and `startPoint` are in seconds. A recording is shown from `startPoint` on. */
const PROGRAMMES = [
  { title: 'Uppsnacket med Mimmi Storsund', length: 60, live: 0, startPoint: 0 },
  { title: 'Repetitionerna, minut för minut', length: 60, live: 0, startPoint: 60 },
  { title: 'Fråga artisterna i Kvarnhamn', length: 120, live: 1, startPoint: 0, lrId: 'lr1' },
];
const ROUND = PROGRAMMES.reduce((sum, { length }) => sum + length, 0);
const AHEAD = 3600;
const LOGO = JSON.stringify({ f: `${HERE}/images/channel/logo.png`, w: 192, h: 108 });

/**
 * The programmes of the next hour, from the current one on. They follow each other in an endless
 * loop that began when the backend started.
 */
function usualSchedule(seededAt: number): string {
  const now = inSeconds();
  const items = [];
  let endTime = now - ((now - Math.floor(seededAt / 1000)) % ROUND);
  while (endTime < now + AHEAD) {
    for (const { length, ...programme } of PROGRAMMES) {
      const startTime = endTime;
      endTime += length;
      if (endTime > now)
        items.push({ ...programme, startTime, endTime, videoId: 'tvfilm', bug: LOGO });
    }
  }
  return JSON.stringify(items);
}

const directed = records('directedSchedule', (): { schedule?: unknown } => ({}));

/** What the live TV shows, and when. */
export const schedule: Service = {
  routes: {
    images: () => Router().get('/channel/logo.png', pictureCall(FOR_A_DAY, channelLogo)),
  },
  graphql: {
    schema: /* GraphQL */ `
      extend type Query {
        DAVEVIRUgetStreamSchedule: DAVEVIRUStreamSchedule
      }
      extend type Subscription {
        onCreateStream: DAVEVIRUStreamSchedule
      }
      type DAVEVIRUStreamSchedule {
        schedule: AWSJSON
      }
    `,
    open: {
      DAVEVIRUgetStreamSchedule: (world) => ({
        schedule: directed(world).schedule ?? usualSchedule(world.seededAt),
      }),
    },
    events: {
      onCreateStream: { apply: (world, event) => (directed(world).schedule = event.schedule) },
    },
  },
};
