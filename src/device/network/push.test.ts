/*
 * Plays taps and arriving messages to `push` on a simulated phone, and checks that a tap reaches
 * the listener once, even if the phone names it again. `start` stands for a start of the app: it
 * loads `push` afresh and empties `tapped`, where the listener notes the ids. What the phone has
 * stored stays between two starts of one test, and `takeNewPhone` clears the ground before the
 * next test.
 */
import type { RemoteMessage } from '@react-native-firebase/messaging';

import { changeLife, playedLife } from '@/app/testing/phone/life';
import { playedMessages, receive, tapMessage, tapOwnMessage } from '@/app/testing/phone/messages';
import { endCode, isAndroid, phoneRests, takeNewPhone } from '@/app/testing/phone/phone';
import { playedDatabase } from '@/app/testing/phone/sqlite';
import { heldBack } from '@/app/testing/waiting';
import type { PushArrival, PushMessage } from './push.types';

const message = (messageId: string): RemoteMessage => ({ messageId, data: {}, fcmOptions: {} });
let tapped: (string | undefined)[];

/** Loads `push` anew, as at the next start of the app. */
async function start(opener?: RemoteMessage) {
  // `opener` is the message whose tap has opened the app, or `undefined` if it was opened
  // otherwise. The last tap of the previous start is cleared too.
  Object.assign(playedMessages, { opener, tapped: undefined });
  tapped = [];
  endCode();
  // Without this, `requireActual` would return the module that is already loaded, with all that it
  // remembers in its variables.
  jest.resetModules();
  const { push } = jest.requireActual<typeof import('./push')>('./push');
  push.listen(async ({ id }: PushMessage, arrival: PushArrival) => {
    // Messages that arrive in the background never get into `tapped`. The error also plays a
    // listener that fails, which the test about the unfinished task needs.
    if (arrival === 'background') throw new Error('Notifications are not allowed.');
    tapped.push(id);
  });
  await phoneRests();
  return push;
}

beforeEach(takeNewPhone);

test('the tap that opens the closed app counts once, and then the next one', async () => {
  await start(message('a'));
  tapMessage(message('b'));
  await phoneRests();
  expect(tapped).toEqual(['a', 'b']);
});

test('a tap counts on a phone whose storage can’t be read', async () => {
  playedDatabase.fault = 10;
  await start(message('a'));
  expect(tapped).toEqual(['a']);
});

// Only Android needs these tests: an iPhone reports each tap once, and shows messages by itself,
// without the app.
if (isAndroid())
  describe('on Android', () => {
    test('a tap counts once, though the phone names it again at later starts', async () => {
      await start(message('a'));
      tapMessage(message('b'));
      await phoneRests();
      expect(tapped).toEqual(['a', 'b']);
      // `b` was tapped while the app ran, and counts as known just like the opener `a`. The second
      // `a` shows that a start with another message in between doesn't make the app forget it.
      for (const opener of ['a', 'b', 'a']) {
        await start(message(opener));
        expect(tapped).toEqual([]);
      }
    });

    test('a message that the app has shown behind others counts when it is tapped, and once', async () => {
      const push = await start();
      changeLife('background');
      await push.show({ id: 'own', title: 'Nu', body: '', data: {}, channelId: 'Kvintora' });
      await phoneRests();
      expect(tapped).toEqual([]);
      // The phone tells of this one tap in two ways, as the opener and as an event, yet it may
      // count only once. `start` doesn't clear `ownOpener`, so the start below is told of it
      // again.
      playedMessages.ownOpener = { id: 'own' };
      tapOwnMessage({ id: 'own' });
      await phoneRests();
      expect(tapped).toEqual(['own']);
      await start();
      expect(tapped).toEqual([]);
    });

    test('the tap that opens a closed Android app is known only when its window is there', async () => {
      playedLife.hasWindow = false;
      await start(message('a'));
      expect(tapped).toEqual([]);
      playedLife.hasWindow = true;
      changeLife('active');
      // The second change must not report the same tap again.
      changeLife('active');
      await phoneRests();
      expect(tapped).toEqual(['a']);
    });

    test('the last tap counts, though the one that has opened the app is told later', async () => {
      // Holds back the phone's answer about the opener until `release`, so the tap on `second` is
      // heard first. The late `first` must then be dropped, or it would take the viewer away from
      // what was tapped last.
      const { answer, release } = heldBack();
      playedMessages.telling = answer;
      await start(message('first'));
      tapMessage(message('second'));
      release();
      await phoneRests();
      expect(tapped).toEqual(['second']);
    });

    test('a message that can’t be shown ends its task, and lets the phone sleep', async () => {
      await start();
      // The listener throws for this message, and its task must end all the same.
      receive(message('a'));
      await phoneRests();
      expect(playedLife.tasks.size).toBe(0);
    });

    test('a message keeps its signs and lines, which the package reads as HTML', async () => {
      const text = { title: 'Du & jag <3', body: 'Nu\nröstar vi', longText: 'A < B' };
      const push = await start();
      // `sentTime` is 0 if a message doesn't say when it was sent. The package would refuse the 0.
      await push.show({ ...text, id: '7', sentTime: 0, data: {}, channelId: 'Kvintora' });
      // `&` and `<` are escaped so that they show as signs, and the line break becomes `<br>`. The
      // long text needs the same treatment, though it goes into `style` instead of `body`.
      expect(playedMessages.shown).toMatchObject([
        {
          title: 'Du &amp; jag &lt;3',
          body: 'Nu<br>röstar vi',
          android: { style: { type: 1, text: 'A &lt; B' } },
        },
      ]);
    });
  });
