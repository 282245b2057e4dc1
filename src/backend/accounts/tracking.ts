import { build } from '@/core/settings/build';
import { globalStore } from '@/core/store/globalStore';
import { trackingClient, type PlaybackTracker } from '@/device/reports/trackingClient';

export { fixValue, getContentType } from './trackingNames';

/** Usage tracking. Nothing is sent unless the viewer has an id for it (`vexonId`). */

/** Makes a client whose functions never throw: its faults mustn't stop what the viewer is doing. */
const unfailing = <Client extends object>(client: Client): Client =>
  new Proxy(client, {
    get(_, name) {
      const member: unknown = Reflect.get(client, name);
      if (typeof member !== 'function') return member;
      return (...given: unknown[]) => {
        try {
          const result: unknown = member.apply(client, given);
          return result && typeof result === 'object' ? unfailing(result) : result;
        } catch {
          return undefined;
        }
      };
    },
  });

const made: { client?: ReturnType<typeof trackingClient.create> } = {};

export const sdkTracker = () =>
  (made.client ??= unfailing(
    trackingClient.create({
      product: { name: 'kvintora', family: 'övrigt' },
      config: {
        env: build.environment === 'live' ? 'prod' : 'stage',
        useCookies: false,
        cookieApiUrl: `${build.trackingBase}/set-cookie`,
      },
    }),
  ));

const mayTrack = () => !!globalStore.getState().life.vexonId;

export function TrackAction(name: string): void {
  if (mayTrack()) sdkTracker().trackClickEvent({ name });
}

export function TrackCustomEvent(type: string, name: string): void {
  if (mayTrack()) sdkTracker().trackCustomEvent({ type, name });
}

export function TrackView(viewId: string, viewType: string): void {
  if (mayTrack()) sdkTracker().trackViewEvent({ product: { viewId, viewType } });
}

/** The tracker to which a video's player reports; null if the viewer isn't tracked. */
export function StartVideoTracker(
  _unused: unknown,
  contentId: string | number,
): PlaybackTracker | null {
  const playbackId = Math.floor(Date.now() / 1000);
  return mayTrack() ? sdkTracker().startVideoPlayback({ playbackId, contentId }) : null;
}
