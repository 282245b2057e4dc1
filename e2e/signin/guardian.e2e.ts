/*
 * Plays a child, and an adult without a birth year, who try to open the quiz, which stays closed
 * until a guardian has agreed or the year is known. `opensQuiz` makes the same attempt each time,
 * and the state set at the service beforehand decides what follows. Several tests hold, delay or
 * fail the call at `PATH`, to check that an answer that is late or missing neither blocks the app
 * nor acts on a screen it wasn't meant for.
 */
import { expect } from '../support/app';
import { asksGuardian } from '../support/eyes';
import { tap } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import { rests } from '../support/time';
import { goTo } from '../support/way';
import { test, type SignInSteps } from './signInSteps';

const MILO = 'milo@kvintora.example';
const YEAR = new Date().getFullYear();
const PATH = '/tavo/users/me/terms/guardianApproval';

/**
 * Doesn't wait for a result, because the same presses may lead to the quiz, the guardian's
 * question or the birth year. The caller checks which.
 */
async function opensQuiz(viewer: SignInSteps): Promise<void> {
  await viewer.press('MER');
  await viewer.press('Kvinto quiz');
}

test('a guardian approves a child, who may then play', async ({ viewer, control }) => {
  const { page, person } = viewer;
  await viewer.signsIn(MILO);
  await viewer.isAt('/feed/init');
  await opensQuiz(viewer);
  await viewer.sees('Vi behöver ett godkännande!');
  await isAccessible(page);
  await page.keyboard.press('Escape');
  await viewer.seesNot('Vi behöver ett godkännande!');
  await opensQuiz(viewer);
  await viewer.press('Okej...');

  const field = 'VÅRDNADSHAVARENS E-POSTADRESS';
  // Neither a tag after a plus sign nor capitals make it another address: both of these still
  // count as Milo's own.
  for (const own of ['milo+mor@kvintora.example', MILO.toUpperCase()]) {
    await viewer.fills(field, own);
    await viewer.sees('Du kan inte vara din egna vårdnadshavare');
  }
  await viewer.press('Fortsätt');
  await viewer.sees('Ogiltig e-postadress');
  expect(await control.log(0, /PUT .*guardianApproval/)).toEqual([]);

  await viewer.fills(field, 'mor a@exempel.se');
  await viewer.press('Fortsätt');
  await viewer.sees('mora@exempel.se');
  await isAccessible(page);
  const [{ body }] = await control.log(0, /PUT .*guardianApproval/);
  expect(body).toEqual({ email: 'mora@exempel.se' });

  const { link } = await control.get('codes?to=mora@exempel.se');
  expect(await (await fetch(link)).text()).toContain('Tack!');
  // The app learns of the approval only when it next asks, hence the long timeout.
  await expect(page.getByText('mora@exempel.se')).toHaveCount(0, { timeout: 12_000 });
  expect(await control.log(0, /token\/id/)).toHaveLength(1);
  await viewer.isAt('/quiz');

  await person.restarts();
  await opensQuiz(viewer);
  await viewer.isAt('/quiz');
});

test('a late yes opens what the child has pressed, unless they are elsewhere by then', async ({
  viewer,
  control,
}) => {
  const { page } = viewer;
  await viewer.signsIn(MILO);
  // Where the child goes while the answer is held, and where they must end up. Only the child who
  // is still in the feed is taken to the quiz.
  for (const [place, end] of [
    ['/faq', '/faq'],
    ['/vote/start', '/vote/start'],
    ['/feed/init', '/quiz'],
  ]) {
    await control.post('user', { userId: 'milo', guardian: 'needed' });
    // The round before ended with an approval, so both the service and the app have to be set
    // back. With only one of them reset, the quiz could open without the question.
    await viewer.person.dispatch('updateGuardianState', { userId: 'milo', state: 'needed' });
    await goTo(page, '/feed/init');
    await viewer.person.settles();
    // Only the service knows of this approval. The app can learn of it from the held answer alone.
    await control.post('user', { userId: 'milo', guardian: 'approved' });
    const answers = await holdsAnswer(page, `**${PATH}`);
    await opensQuiz(viewer);
    await goTo(page, place);
    answers();
    await expect.poll(() => viewer.person.state('life.overlay')).toBe(null);
    await viewer.isAt(end);
  }
});

test('nobody is asked more than ten times', async ({ viewer, control }) => {
  const { page } = viewer;
  await control.post('user', { userId: 'milo', guardian: 'pending' });
  await viewer.signsIn(MILO);
  await viewer.isAt('/feed/init');
  await viewer.person.settles();
  const polls = () => control.count(/GET .*guardianApproval/);
  // Signing in may already have asked for the approval, so only the calls after this point are
  // counted.
  const before = await polls();
  await page.clock.install();
  await opensQuiz(viewer);
  await page.clock.runFor(1000);
  await viewer.sees('Be din vårdnadshavare');
  // Thirteen rounds are more than the ten questions allowed, so an app that didn't stop would go
  // past the limit. The short rest in real time lets answers arrive between the jumps of the
  // clock.
  for (let round = 0; round < 13; round++) {
    await page.clock.runFor(10_000);
    await rests(page, 50);
  }
  // The app asks once to decide what to show, and then ten more times whether the guardian has
  // agreed.
  await expect.poll(polls).toBeGreaterThanOrEqual(before + 11);
  // Gives a question too many the time to show up before the exact count: one to decide what to
  // show and ten repeats make 11.
  await rests(page, 300);
  expect((await polls()) - before).toBe(11);
});

test('somebody without a birth year tells it first', async ({ viewer, control }) => {
  const { page, person } = viewer;
  await control.post('user', { userId: 'lo', birthYear: null });
  await viewer.signsIn('lo@kvintora.example');
  await viewer.isAt('/feed/init');
  await opensQuiz(viewer);
  await viewer.sees('Vi behöver veta när du är född!');
  // One year beyond each limit: an age of 2 is too young, and an age of 121 is no longer taken for
  // a real year.
  for (const [year, text] of [
    [YEAR - 2, 'Du måste vara minst 3 år'],
    [YEAR - 121, 'Ogiltigt årtal'],
  ] as const) {
    await viewer.givesCode(String(year));
    await viewer.sees(text);
  }

  // After the failure the question must stay open and be ready for another press, with no birth
  // year kept in the app.
  await control.post('fail', { path: 'POST /palvo/users/me/profile', status: 500 });
  await viewer.givesCode('1990');
  await viewer.press('Fortsätt');
  await expect(viewer.button('Fortsätt')).toHaveAttribute('aria-busy', 'false');
  await viewer.sees('Vi behöver veta när du är född!');
  expect((await person.me()).birthYear).toBeFalsy();

  // The year is still filled in, so a second press is enough once the service answers again.
  await viewer.press('Fortsätt');
  await expect(page.getByText('Vi behöver veta när du är född!')).toHaveCount(0);
  // Until then the services have kept her friends and groups from her, as from a child.
  await expect.poll(async () => Object.keys((await person.me()).friends)).toHaveLength(3);
  await expect.poll(() => person.state('group.groups.length')).toBe(4);
  await opensQuiz(viewer);
  await viewer.isAt('/quiz');
});

test('a guardian service in trouble never leaves anything over the app', async ({
  viewer,
  control,
}) => {
  const { page } = viewer;
  await viewer.signsIn(MILO);
  await viewer.isAt('/feed/init');
  await viewer.person.settles();
  await control.post('fail', { path: `GET ${PATH}`, status: 500 });
  await opensQuiz(viewer);
  await expect.poll(() => viewer.person.state('life.overlay')).toBe(null);

  // Whoever follows a link to a closed screen is told why, even if the service fails.
  await control.post('fail', { path: `GET ${PATH}`, status: 500 });
  await goTo(page, '/friend/vera');
  await expect(asksGuardian(page)).toBeVisible();
  await viewer.isAt('/feed/init');
  await page.keyboard.press('Escape');

  // Here the POST fails instead of the GET. The question must still appear, and the child must be
  // able to leave it.
  await control.post('user', { userId: 'milo', guardian: 'age-needed' });
  await control.post('fail', { path: `POST ${PATH}`, status: 500 });
  await opensQuiz(viewer);
  await viewer.sees('Vi behöver ett godkännande!');
  await viewer.press('Nej jag vill bara rösta');

  // A late answer, after the view has closed, must close nothing else.
  await control.post('user', { userId: 'milo', guardian: 'needed' });
  await control.post('fail', { path: `GET ${PATH}`, status: 500, delayMs: 1500 });
  await opensQuiz(viewer);
  // Lets the slow request get under way before its view is closed.
  await rests(page, 300);
  // The app can be used while the service takes its time.
  await viewer.press('MER');
  await viewer.press('MER');
  await viewer.person.dispatch('closeOverlay');
  await opensQuiz(viewer);
  await viewer.sees('Vi behöver ett godkännande!');
  // Together with the rest above, this outlasts the delay of 1500 ms, so the failed answer has
  // come by the last check. The view opened second must still be there.
  await rests(page, 1500);
  await viewer.sees('Vi behöver ett godkännande!');
});

test('the page can be used while a child’s approval is read', async ({ viewer }) => {
  const { page } = viewer;
  await viewer.signsIn(MILO);
  await viewer.isAt('/feed/init');
  await viewer.person.settles();
  const answer = await holdsAnswer(page, `**${PATH}`);
  await opensQuiz(viewer);
  // The menu has to close at the press and not wait for the answer, or it would lie over the
  // filter button.
  await expect(viewer.button('MER')).toBeHidden();
  await tap(viewer.button('Filter'));
  await viewer.sees('Sortera i ditt flöde');
  answer();
  await expect(asksGuardian(page)).toBeVisible();
});
