/*
 * Plays through what happens to live TV, clips and banners when a phone or tablet is turned. Most
 * steps change something from outside, such as the schedule, the orientation, the server's answers
 * or the browser's own media functions, and then check which video plays, with or without sound,
 * and at what size. Where nothing should happen, the tests rest first, because a check for absence
 * would otherwise pass before the page had time to react. Sizes follow from a 16:9 picture in a
 * 932 x 430 window.
 */
import { typeInto } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { show, trackedEvents, turn } from '../support/phone';
import { rests } from '../support/time';
import { isAt, pathOf } from '../support/way';
import { expect, live, rerun, test } from './viewer';

test('a turn brings the programme at its second, and the next one follows', async ({
  watches,
  page,
}) => {
  const lo = await watches();
  const list = page.getByTestId('posts').locator('> div').first();
  // The list is moved away from its top so that the end of the test can tell whether the overlay
  // left its position alone.
  await list.evaluate((element) => element.scrollTo(0, 900));
  const asked = await lo.schedulesAsked();
  // The rerun ends at the very second the live programme starts, 30 seconds after the push.
  // Everything down to the wait for the question box has to fit into that time.
  const start = await lo.push({ ...rerun, to: 30 }, { ...live, from: 30 });
  await lo.turn();
  // The bumper has the sound while the film already runs muted beneath it.
  await expect(lo.bumper).toHaveJSProperty('muted', false);
  await expect(lo.film).toHaveJSProperty('muted', true);
  await expect(page.getByTestId('tv-logo')).toHaveCount(0);
  await lo.sees();
  // Both clocks advance together while the film plays, so this difference stays the same whenever
  // it is read. Adding `start` gives the film's position at the push: 30 for the start point and
  // 20 for the time already gone, hence 50.
  const ahead = await lo.film.evaluate(
    (film: HTMLVideoElement) => film.currentTime - Date.now() / 1000,
  );
  expect(Math.abs(ahead + start - 50)).toBeLessThan(3);
  // The full height of 430 gives a width of 430 x 16 / 9 = 764.4.
  await lo.hasSize(764, 430);
  // 93.2 is a tenth of the window's width of 932, and a precision of 0 allows a difference of less
  // than half a pixel.
  expect((await page.getByTestId('tv-logo').boundingBox())!.width).toBeCloseTo(93.2, 0);
  await expect(page.getByTestId('tv-banner')).toHaveText('KOMMER STRAXDirekt');
  await expect(page.getByTestId('tv-banner')).toHaveCSS('opacity', '1');

  const playsOn = await lo.marksFilm();
  // The first text is no JSON at all, the second is valid JSON but no list. Neither may disturb
  // the film, which `playsOn` confirms further down.
  for (const broken of ['[{', '{}']) await lo.pushText(broken);
  await lo.button('Ljud av').click();
  await lo.button('Visa chatten').click();
  await expect(page.getByText('Just nu finns det inga aktiva chattar igång.')).toBeVisible();
  // With the chat open the picture is 330 high, and 330 x 16 / 9 = 586.7.
  await lo.hasSize(587, 330);
  await playsOn();
  await lo.button('Dölj chatten').click();

  // The question box comes with the live programme, so the wait must be long enough for the rerun
  // to run out.
  await expect(lo.field).toBeVisible({ timeout: 30_000 });
  // The sound was switched off during the rerun, and that choice has to carry over to the next
  // programme's bumper and film.
  await expect(lo.bumper).toHaveJSProperty('muted', true);
  await lo.sees({ muted: true });
  await expect(page.getByTestId('tv-logo')).toHaveCount(0);
  await expect(page.getByTestId('tv-controls')).toHaveCSS('opacity', '0');
  expect(await lo.person.state('lrChat.activeLR')).toEqual({ stream: 'lr1', name: 'Direkt' });
  // One request for the schedule is enough for the whole stay, including the change of programme.
  expect(await lo.schedulesAsked()).toBe(asked + 1);
  await isAccessible(page);

  await lo.turn('portrait');
  await expect(page.locator('video')).toHaveCount(0);
  await expect(list).toHaveJSProperty('scrollTop', 900);
});

for (const isIphone of [false, true]) {
  test(`a turn leaves a clip alone that fills the screen${isIphone ? ' of an iPhone' : ''}`, async ({
    reads,
    page,
  }) => {
    const lo = await reads();
    const liveTv = page.getByRole('dialog', { name: 'Live-tv' });
    await lo.publishes('clip', [{ type: 'video', id: 'clip35' }]);
    await lo.button('Spela video', lo.post('clip')).click();
    const clip = page.locator('video');
    await expect(clip).toHaveJSProperty('paused', false);
    const fills = (is: boolean) =>
      clip.evaluate(
        async (film: HTMLVideoElement, [iphone, on]) => {
          // A looping clip can't end during the waits, so a pause would have to come from the
          // turn.
          film.loop = true;
          // The iPhone case sets the property that Safari has for a film in its own player, and
          // the other case uses the standard Fullscreen API.
          if (iphone) Object.assign(film, { webkitDisplayingFullscreen: on });
          else await (on ? film.requestFullscreen() : document.exitFullscreen());
        },
        [isIphone, is],
      );
    await fills(true);
    await turn(page, 'landscape');
    await fills(false);
    // Leaving the full screen with the phone still sideways must not open live TV. The rest gives
    // it time to appear wrongly.
    await rests(page, 500);
    await expect(liveTv).toHaveCount(0);
    await expect(clip).toHaveJSProperty('paused', false);
    expect(await page.evaluate(() => window.app.device.orientation.current())).toBe('landscape');

    // Only a fresh turn, from portrait to landscape, opens the overlay once the clip no longer
    // fills the screen.
    await turn(page, 'portrait');
    await expect(clip).toHaveJSProperty('paused', false);
    await turn(page, 'landscape');
    await expect(liveTv).toBeVisible();
  });
}

test('banners and a survey wait behind a clip that fills the screen, but not for one in a small window', async ({
  reads,
  page,
  control,
}) => {
  const lo = await reads();
  await lo.publishes('clip', [{ type: 'video', id: 'clip35' }]);
  await lo.button('Spela video', lo.post('clip')).click();
  const clip = page.locator('video');
  await expect(clip).toHaveJSProperty('paused', false);
  // As Safari does on an iPhone.
  const tells = (event: string, webkitPresentationMode: string) =>
    clip.evaluate(
      (film: HTMLVideoElement, [name, mode]) => {
        // The mode is set before the event goes out, so that a listener reading it finds the new
        // value.
        Object.assign(film, { loop: true, webkitPresentationMode: mode });
        film.dispatchEvent(new Event(`webkit${name}`));
      },
      [event, webkitPresentationMode],
    );
  const rank = { id: 1, type: 'rank', mess: 'rank', rank: 7, timed: 2, link: false, prio: 2 };
  const banner = page.getByRole('alert');

  await tells('beginfullscreen', 'fullscreen');
  await lo.person.dispatch('addNotice', rank);
  await rests(page, 3000);
  await expect(banner).toHaveCount(0);
  // The clip goes on in a small window, which leaves the page free for the banner that has been
  // waiting.
  await tells('presentationmodechanged', 'picture-in-picture');
  await expect(banner).toBeVisible();

  await tells('presentationmodechanged', 'fullscreen');
  await control.post('file', { path: 'features', merge: { activeSurvey: '12' } });
  // The survey must have reached the app before the rest begins, or the unchanged path would prove
  // nothing.
  await expect.poll(() => lo.person.state('app.activeSurvey')).toBeTruthy();
  await rests(page, 2000);
  expect(await pathOf(page)).toBe('/feed/init');
  // Here the event and the mode disagree: the event speaks of full screen, the mode of a small
  // window. The survey opens, so the mode decides.
  await tells('beginfullscreen', 'picture-in-picture');
  await isAt(page, '/survey/12');
});

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 820, height: 1106 }, hasTouch: true, isMobile: true });

  for (const isIpad of [false, true]) {
    test(`the page starts anew after a turn, but not while a clip fills the screen${isIpad ? ' of an iPad' : ''}`, async ({
      reads,
      page,
    }) => {
      const lo = await reads();
      await lo.person.does('updateProfile', { tiltAvail: false });
      await lo.publishes('clip', [{ type: 'video', id: 'clip35' }]);
      await lo.button('Spela video', lo.post('clip')).click();
      const clip = page.locator('video');
      await expect(clip).toHaveJSProperty('paused', false);
      const fills = (is: boolean) =>
        clip.evaluate(
          async (film: HTMLVideoElement, [ipad, on]) => {
            film.loop = true;
            if (ipad) film.dispatchEvent(new Event(`webkit${on ? 'begin' : 'end'}fullscreen`));
            else await (on ? film.requestFullscreen() : document.exitFullscreen());
          },
          [isIpad, is],
        );
      await fills(true);
      await page.setViewportSize({ width: 1106, height: 820 });
      await rests(page, 3000);
      // A page that had started anew would no longer have this clip playing.
      await expect(clip).toHaveJSProperty('paused', false);
      // The wait is set up before the clip leaves the full screen, because the load may come at
      // once and would then be missed.
      const restart = page.waitForEvent('load');
      await fills(false);
      await restart;
    });
  }
});

test('a question stays until it is taken, also over a new token', async ({
  watches,
  page,
  control,
}) => {
  const lo = await watches();
  const questions = () => control.log(0, /liveblog/);
  const receipt = page.getByText('Din fråga syns snart!');
  await lo.push(live);
  await lo.turn();
  // Blanks and line breaks alone are no question, so the button stays disabled.
  await typeInto(lo.field, ' \n');
  await expect(lo.button('Skicka')).toBeDisabled();
  await lo.field.clear();
  await typeInto(lo.field, ' Vem vinner?\n');
  await lo.sees();
  const playsOn = await lo.marksFilm();

  await lo.keyboard(200);
  // A keyboard of 200 leaves 430 - 200 = 230 for the picture, and 230 x 16 / 9 = 408.9. The
  // question box must end above that line too.
  await lo.hasSize(409, 230);
  const { y, height } = (await lo.field.boundingBox())!;
  expect(y + height).toBeLessThan(230);
  await page.getByTestId('tv-frame').click();
  await lo.hasSize(587, 330);

  // A server error, a dropped connection and even a 201 all count as not taken: the text stays,
  // the button works again and no receipt shows. Neighbouring cases differ in status, so the poll
  // below can't be satisfied by the previous attempt.
  for (const status of [500, null, 201]) {
    await control.post('fail', {
      path: '/liveblog/comment',
      ...(status ? { status } : { drop: true }),
    });
    await lo.button('Skicka').click();
    await expect.poll(async () => (await questions()).at(-1)?.status).toBe(status);
    await expect(lo.button('Skicka')).toBeEnabled();
    await expect(lo.field).toHaveValue(' Vem vinner?\n');
    await expect(receipt).toHaveCount(0);
  }

  await lo.field.click();
  const { accessToken } = await lo.person.me();
  // The new token arrives while the reader is in the box. The changed `accessToken` shows that the
  // renewal is over before focus is checked.
  await control.post('expire');
  await expect
    .poll(async () => (await lo.person.me()).accessToken, { timeout: 30_000 })
    .not.toBe(accessToken);
  await expect(lo.field).toBeFocused();
  // The slow answer leaves time for a second tap and for more typing while the question is on its
  // way.
  await control.post('fail', { path: '/liveblog/comment', delayMs: 4000 });
  await lo.button('Skicka').dblclick();
  await lo.field.focus();
  await page.keyboard.press('Control+End');
  await page.keyboard.type('Och');
  await expect(receipt).toBeVisible();
  // The box held ` Vem vinner?`, a line break and `Och`. Only the part that was sent is taken
  // away.
  await expect(lo.field).toHaveValue('Och');
  // The three failed attempts are skipped. Exactly one entry may remain, so the double tap sent
  // one question, with its blanks and line break untouched.
  expect((await questions()).slice(3)).toMatchObject([
    { status: 200, body: { streamId: 'lr1', authorName: 'LoSandvik', text: ' Vem vinner?\n' } },
  ]);

  await playsOn();
  // A new stream must not cost the reader the draft, and the draft must then go to the new stream,
  // `lr2`.
  await lo.push({ ...live, title: 'Efterfesten', lrId: 'lr2' });
  await expect.poll(() => lo.person.state('lrChat.activeLR.stream')).toBe('lr2');
  await expect(lo.field).toHaveValue('Och');
  await lo.button('Skicka').click();
  await expect
    .poll(async () => (await questions()).at(-1)?.body)
    .toMatchObject({
      streamId: 'lr2',
      text: 'Och',
    });
  await lo.sees();
  const goesOn = await lo.marksFilm();

  // Only the window changes here, without a turn of the phone. The film keeps its element and
  // fills the width: 430 x 9 / 16 = 241.9.
  await page.setViewportSize({ width: 430, height: 932 });
  await lo.hasSize(430, 242);
  await goesOn();
  await lo.push({
    ...rerun,
    title: 'Ett mycket långt namn på ett program som aldrig vill ta slut',
  });
  await expect(lo.bumper).toBeVisible();
  // Playwright clicks only where the button itself receives the tap, so the long title may not
  // cover it.
  await lo.button('Stäng tv').click();
  await expect(lo.picture).toHaveCount(0);
  expect(await page.evaluate(() => window.app.device.orientation.locked)).toBe('portrait');
});

test('it says when nothing is on, waits for a broadcast, and outlives a missing film', async ({
  watches,
  page,
  control,
}) => {
  const lo = await watches();
  await lo.push();
  await lo.turn();
  await expect(page.getByText('Det finns ingenting att se just nu.')).toBeVisible();

  const body = { videoReferences: [], programTitle: 'Efterfesten', episodeTitle: 'Del 3' };
  // Two answers without any video references show the waiting text. A later one brings the film,
  // without a new push.
  await control.post('fail', { path: '/video/tvfilm', status: 200, body, times: 2 });
  await lo.push(live);
  await expect(page.getByText('Snart börjar sändingen\nEfterfesten-Del 3')).toBeVisible({
    timeout: 15_000,
  });
  await lo.sees();

  await control.post('fail', { path: '/video/tvfilm', status: 404 });
  await lo.push(rerun);
  await expect.poll(async () => (await control.log(0, /video.tvfilm/)).at(-1)?.status).toBe(404);
  await expect(lo.button('Spela video')).toHaveCount(0);
  // The changed start makes this another schedule than the one whose film was missing.
  await lo.push({ ...rerun, from: -2 });
  await lo.sees();

  // Closing and opening happen inside the page, so the 50 milliseconds between them don't grow
  // with the test's own round trips.
  await page.evaluate(async () => {
    window.app.store.dispatch({ type: 'closeChatOverlay' });
    await new Promise((resolve) => setTimeout(resolve, 50));
    window.app.store.dispatch({ type: 'openChatOverlay', data: true });
  });
  await expect(lo.bumper).toBeVisible();
  await lo.sees();
  await show(page, 'background');
  await expect(page.locator('video')).toHaveCount(0);
});

test('a child sees the picture without a question box, also where sound is refused', async ({
  watches,
  page,
}) => {
  const milo = await watches('milo');
  // Sound is refused the way a browser's autoplay rule does it: `play` rejects unless the element
  // is muted. The handle keeps a function in the page that puts the real `play` back.
  const allowsSound = await page.evaluateHandle(() => {
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = function () {
      return this.muted ? play.call(this) : Promise.reject(new DOMException('', 'NotAllowedError'));
    };
    return () => void (HTMLMediaElement.prototype.play = play);
  });
  await milo.push(live);
  await milo.person.dispatch('openChatOverlay', true);
  await milo.sees({ muted: true });
  await expect(milo.overlay.getByRole('button')).toHaveCount(2);
  await expect(milo.field).toHaveCount(0);
  await milo.button('Ljud på').click();
  await milo.sees();
  await page.keyboard.press('Escape');
  await expect(milo.picture).toHaveCount(0);

  // Sound is still refused, so the next opening falls back to a muted picture once more.
  await milo.person.dispatch('openChatOverlay', true);
  await expect(milo.button('Ljud på')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(milo.picture).toHaveCount(0);
  // A refusal isn't remembered as the viewer's own choice. As soon as the browser allows sound,
  // the next opening has it.
  await allowsSound.evaluate((allow) => allow());
  await milo.person.dispatch('openChatOverlay', true);
  await expect(milo.bumper).toHaveJSProperty('muted', false);
});

test('where a browser plays nothing by itself, a tap starts the picture', async ({
  watches,
  page,
}) => {
  const lo = await watches();
  await page.evaluate(() => {
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = function () {
      // `window.event` is the click only while its listeners run, so a `play` that comes from a
      // timer is refused.
      const isAsked = window.event?.type === 'click';
      return isAsked ? play.call(this) : Promise.reject(new DOMException('', 'NotAllowedError'));
    };
  });
  await lo.push(live);
  await lo.person.dispatch('openChatOverlay', true);
  // The bumper can't play either, but it has to give way so that the button can be reached.
  await expect(lo.bumper).toBeVisible();
  await expect(lo.bumper).toHaveCount(0);
  await expect(lo.button('Spela video')).toBeVisible();
  await expect(lo.film).toHaveJSProperty('paused', true);
  await page.getByTestId('tv-frame').click();
  await lo.sees({ muted: true });
  await expect(lo.button('Spela video')).toHaveCount(0);
});

test('on an iPhone too it plays and reports its clicks, and it closes with the switch or the viewer', async ({
  watches,
  open,
  page,
}) => {
  const lo = await watches();
  await open('/?waits=0&os=ios&notch');
  await expect(page.getByRole('button', { name: /^MER/ })).toBeVisible();
  await expect.poll(() => lo.person.state('life.vexonId')).toBeTruthy();
  await lo.push(rerun);
  await lo.turn();
  await lo.sees();
  // The film stood at second 50 when the schedule was pushed and has moved on since.
  expect(await lo.film.evaluate((film: HTMLVideoElement) => film.currentTime)).toBeGreaterThan(52);
  for (const name of [
    'Ljud av',
    'Ljud på',
    'Visa chatten',
    'Dölj chatten',
    'Ljud av',
    'Stäng tv',
  ]) {
    await lo.button(name).click();
  }
  const told = JSON.stringify(await trackedEvents(page));
  // The first match is the plain name, followed by one report for each button in the order
  // pressed. Closing is reported as `rotatedevice`.
  expect(told.match(/\w*daveviru/g)).toEqual([
    'daveviru',
    ...['mute_btn', 'unmute_btn', 'showgroups', 'hidegroups', 'mute_btn', 'rotatedevice'].map(
      (click) => `klick_${click}_daveviru`,
    ),
  ]);

  await lo.person.dispatch('openChatOverlay', true);
  // The last sound button pressed was `Ljud av`, and that choice outlives the closing.
  await expect(lo.bumper).toHaveJSProperty('muted', true);
  const features = await lo.person.control.published('features');
  // Switching the feature off closes an open overlay. The untouched `features` then switch it on
  // again for the logout check.
  await lo.person.dispatch('getFeaturesSuccess', { ...features, daveviru: 0 });
  await expect(lo.picture).toHaveCount(0);

  await lo.person.dispatch('getFeaturesSuccess', features);
  await lo.person.dispatch('openChatOverlay', true);
  await expect(lo.bumper).toBeVisible();
  await lo.person.does('logout');
  await expect(lo.picture).toHaveCount(0);
  expect(await lo.person.state('life.chatoverlay')).toBe(false);
});
