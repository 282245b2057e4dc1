/*
 * Asks the broadcaster's services about a video or programme by its id. `findStream` builds on
 * `requestVideoInfo`, and both reject if the call or the reading fails, so their callers must
 * handle errors. `requestVideoPoster` resolves with null instead, and keeps the addresses it has
 * found in a map that all its callers share.
 */
import { send } from '@/backend/http/send';
import { build } from '@/core/settings/build';
import * as v from '@/core/shapes';

const videoInfo = v.object({
  live: v.maybe(v.boolean()),
  /** In seconds since 1970. */
  liveStartTimeUTC: v.maybe(v.numeric),
  videoReferences: v.listOf(v.object({ format: v.string(), url: v.string() })),
  programVersionId: v.maybe(v.text),
  programTitle: v.maybe(v.string()),
  episodeTitle: v.maybe(v.string()),
});
export type VideoInfo = v.Infer<typeof videoInfo>;

const JSON_HEADERS = { Accept: 'application/json', 'Content-Type': 'application/json' };

/** Reads what the broadcaster's catalogue knows about a video. */
export async function requestVideoInfo(videoId: string): Promise<VideoInfo> {
  const { text } = await send(`${build.videoInfoHost}/video/${encodeURIComponent(videoId)}`, {
    // Names the app's player to the service. Some browsers send their own name instead.
    headers: { ...JSON_HEADERS, 'User-Agent': 'player/6.2.0.644.1' },
  });
  return v.read(v.json(videoInfo), text);
}

export async function findStream(videoId: string): Promise<string> {
  const { videoReferences } = await requestVideoInfo(videoId);
  // Only this format is accepted. A video that is offered in other formats alone counts as one
  // without a stream.
  const reference = videoReferences.find(({ format }) => format === 'hls-ts-full');
  if (!reference) throw new Error('The video has no stream.');
  return reference.url;
}

const GET_LISTABLES = `query GetListables($ids: [String!]!) {
  listables(ids: $ids) { id image { id changed } }
}`;

const listables = v.json(
  v.object({
    data: v.object({ listables: v.listOf(v.object({ image: v.object({ id: v.text }) })) }),
  }),
);

const posters = new Map<string, string>();

/** The address of a programme's poster. null if there is none or the call fails. */
export async function requestVideoPoster(id: string): Promise<string | null> {
  // Only a found poster is stored, so after a failure the next call asks again. Calls for the same
  // id that overlap each send a request, because the map is filled after the answer.
  if (!posters.has(id)) {
    const body = JSON.stringify({ query: GET_LISTABLES, variables: { ids: [id] } });
    const options = { method: 'POST', headers: JSON_HEADERS, body };
    const reply = await send(`${build.videoContentHost}/content`, options).catch(() => null);
    // After a failed call `reply` is null, and an empty list has no first item. Both leave `image`
    // undefined.
    const image = v.tryRead(listables, reply?.text)?.data.listables[0]?.image;
    if (image) posters.set(id, `${build.videoImageHost}/image/wide/600/${image.id}.jpg`);
  }
  return posters.get(id) ?? null;
}
