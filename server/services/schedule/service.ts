import type { Service } from '../../service';
import { records } from '../../world';

const PROGRAMMES = [
  { title: 'Uppsnacket med Mimmi Storsund', videoId: 'clip31', lrId: 'lr1' },
  { title: 'Repetitionerna, minut för minut', videoId: 'clip32', lrId: 'lr2' },
  { title: 'Ur arkivet: låtarna vi aldrig glömde', videoId: 'clip35', lrId: 'lr3' },
];
/** Of each programme, in seconds. */
const LENGTH = 600;
const AHEAD = 36;

/** The programmes in turn, from the one that is on; the first began with the backend. */
function usualSchedule(seededAt: number): string {
  const first = Math.floor(seededAt / 1000);
  const passed = Math.floor((Date.now() / 1000 - first) / LENGTH);
  const items = Array.from({ length: AHEAD }, (_, index) => {
    const startTime = first + (passed + index) * LENGTH;
    const programme = PROGRAMMES[(passed + index) % PROGRAMMES.length];
    return {
      ...programme,
      startTime,
      endTime: startTime + LENGTH,
      live: 0,
      startPoint: 0,
      bug: 'null',
    };
  });
  return JSON.stringify(items);
}

const directed = records((): { schedule?: unknown } => ({}));

/** What the live TV shows, and when. */
export const schedule: Service = {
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
