import { facts } from '@/device/system/facts';
import { push } from '@/device/network/push';
import type { PushArrival, PushMessage } from '@/device/network/push.types';
import { ios } from '@/core/platform';
import { globalStore } from '@/core/store/globalStore';
import { setPushPath } from '@/core/life/lifeActions';
import { pathOfAppLink } from '@/frame/banners/appLink';

/**
 * Android's channel for the app's messages. The description is always Swedish, because Android
 * needs the channel before the texts are loaded.
 */
const CHANNEL = {
  id: 'Kvintora',
  name: 'Kvintora',
  description: 'Används av Kvintora appen',
};

/** From this API level on, the viewer must allow an app to show messages. */
const ANDROID_13 = 33;

type Path = string | false | undefined;

/**
 * The path that a tapped message opens. false opens none, and forgets a path that still waits to be
 * opened. `undefined` opens none either, but keeps the waiting one.
 */
function pathOf(message: PushMessage, isSignedIn: boolean, isIos: boolean): Path {
  const { data } = message;
  if (!isSignedIn || !data) return false;
  const link = String(data.link || data.path || '');
  if (link) return link.includes('app://') ? pathOfAppLink(link) : link;
  return isIos ? false : undefined;
}

function onNotification(message: PushMessage): void {
  const { users, currentUserId } = globalStore.getState().user;
  const path = pathOf(message, !!(currentUserId && users[currentUserId]), ios);
  if (path !== undefined) globalStore.dispatch(setPushPath(path));
}

/** Shows a message that has only data. The system shows all others by itself. */
async function sendNotification(message: PushMessage): Promise<void> {
  const { data = {}, notification, id, sentTime } = message;
  const title = String(message.title || data.title || '');
  const body = String(message.body || data.body || '');
  if (notification || !(title || body)) return;
  const link = data.link || data.path;
  const longText = data.place ? String(data.place) : undefined;
  await push.makeChannel(CHANNEL);
  await push.show({
    ...{ id, title, body, longText, sentTime },
    data: link ? { link: String(link) } : {},
    channelId: CHANNEL.id,
  });
}

/**
 * Call it once at every start, also when Android starts the app without a screen because of a
 * message. A tap waits for the stored state (`restored`), because where the tap leads depends on
 * who is signed in.
 */
export function listenForPush(restored: Promise<void>): void {
  void push.makeChannel(CHANNEL);
  push.listen(async (message: PushMessage, arrival: PushArrival) => {
    if (arrival === 'background' && !ios) await sendNotification(message);
    if (arrival !== 'tapped') return;
    await restored;
    onNotification(message);
  });
}

/** Registers the device with Firebase. */
export async function askForPush(): Promise<void> {
  try {
    if ((await push.permission()) !== 'granted') {
      const answer = await push.requestPermission();
      if (facts.apiLevel >= ANDROID_13 && answer !== 'granted') return;
    }
    await push.token();
  } catch {
    // The app works without push messages too.
  }
}
