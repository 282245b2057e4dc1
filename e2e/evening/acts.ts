import { Collector } from '../cards/collector';
import { Talker } from '../chat/talker';
import { row, searchesFor } from '../friends/steps';
import { groupRow } from '../groups/steps';
import { pick, PICKS, publishPlaces, THANKS } from '../predictions/steps';
import { chooses, newGame, plays } from '../quiz/steps';
import { SignInSteps } from '../signin/signInSteps';
import { expect } from '../support/app';
import { arrives } from '../support/arrives';
import { dialog, picture, text } from '../support/eyes';
import { button, typeInto } from '../support/hands';
import { giveHearts, heart } from '../support/hearts';
import { returns } from '../support/phone';
import { goTo, isAt } from '../support/way';
import type { Evening, Guest } from './Evening';

export const CARD = 701;
const GROUP = 'Jobbet';

const both = ({ friends }: Evening, does: (one: Guest, other: Guest) => Promise<unknown>) =>
  Promise.all([does(friends[0], friends[1]), does(friends[1], friends[0])]);

async function everybodyArrives({ lo, nils, milo, control }: Evening) {
  const registers = async () => {
    const viewer = new SignInSteps(nils);
    await viewer.registers(nils.email, '0701740605');
    await viewer.confirmsYear(1990);
    await viewer.isAt('/intro');
    await typeInto(nils.page.getByLabel('ANVÄNDARNAMN'), nils.username);
    await viewer.press('Fortsätt');
    await expect.poll(async () => (await nils.me()).username).toBe(nils.username);
    nils.userId = (await nils.me()).userId;
    // Carousels and trophies' banners have their own tests, and would lie over the evening.
    const contest = { onboarding: 3 };
    await control.post('user', { userId: nils.userId, trophies: 'all', contest });
    await nils.restarts();
  };
  await Promise.all([registers(), arrives(lo), milo.signsIn(milo.email)]);
}

async function theyBecomeFriends({ lo, nils }: Evening) {
  await goTo(nils.page, '/account/Friends');
  await searchesFor(nils.page, 'LoSand');
  await button(nils.page, `Lägg till ${lo.username}`).click();
  await expect.poll(async () => (await nils.me()).friends.lo?.state).toBe('REQUEST_SENT');
  await nils.page.keyboard.press('Escape');

  await returns(lo);
  await goTo(lo.page, '/account/Friends');
  await button(lo.page, `Godkänn ${nils.username}`).click();
  await expect.poll(async () => (await lo.me()).friends[nils.userId].state).toBe('FRIENDS');
  await returns(nils);
  await expect.poll(async () => (await nils.me()).friends.lo.state).toBe('FRIENDS');
  await expect(row(nils.page, lo.username)).toBeVisible();
}

async function sheInvitesHim(evening: Evening) {
  const { lo, nils } = evening;
  await goTo(lo.page, '/groups/templates');
  await button(lo.page, GROUP).click();
  await button(lo.page, 'Fortsätt').click();
  await lo.page.getByRole('checkbox', { name: `Välj ${nils.username}` }).click();
  await button(lo.page, 'Skapa grupp').click();
  await expect(groupRow(lo.page, GROUP)).toBeVisible();
  const groups: any[] = await lo.state('group.groups');
  evening.groupId = groups.find(({ group }) => group.name === GROUP).groupId;

  await goTo(nils.page, '/feed/init');
  await goTo(nils.page, '/account/Groups');
  await button(nils.page, `Gå med i ${GROUP}`).click();
  await expect(nils.page.getByRole('heading', { name: 'Mina grupper' })).toBeVisible();
}

async function theyChat(evening: Evening) {
  const { lo, nils, groupId, messages } = evening;
  await both(evening, ({ page }) => goTo(page, `/groups/${groupId}/isChat`));
  for (const [writer, words] of [
    [lo, 'Välkommen, Nils!'],
    [nils, 'Tack! Vem vinner?'],
    [lo, 'Liv, förstås.'],
  ] as const) {
    await new Talker(writer).sends(words);
    await both(evening, (one) => new Talker(one).sees(words));
    messages.push(words);
  }
}

const theyPredict = (evening: Evening) =>
  both(evening, async (one) => {
    await goTo(one.page, '/prediction/3');
    const picks = one === evening.lo ? PICKS : PICKS.toSorted();
    for (const [at, song] of picks.entries()) await pick(one.page, at + 1, song);
    await expect(one.page.getByRole('progressbar')).toHaveText(THANKS);
  });

const heartsOf = (count: number) => `${count} av 5 hjärtan`;

async function gives(guest: Guest, song: number, count: number) {
  const { page, userId } = guest;
  await goTo(page, `/vote/${song}`);
  await expect(heart(page)).toBeVisible();
  for (let given = 1; given <= count; given++) {
    await giveHearts(page);
    await expect(picture(page, heartsOf(given)).first()).toBeVisible();
  }
  guest.hearts[song] = count;
  const waiting = async () => {
    const { voteQueue, votePipe } = await guest.state('votes');
    return [...(voteQueue[userId] ?? []), ...(votePipe[userId] ?? [])];
  };
  await expect.poll(waiting, { timeout: 60_000 }).toEqual([]);
}

const songIsOnStage = (song: number, hers: number, his: number) => async (evening: Evening) => {
  const { lo, nils, milo } = evening;
  await evening.shows({ p: [4], o: song });
  await Promise.all([gives(lo, song, hers), gives(nils, song, his), gives(milo, song, 1)]);
  await both(evening, async ({ page }, other) => {
    await goTo(page, `/artistfriends/${song}`);
    const friend = page.getByText(other.username);
    const line = page
      .locator('div', { has: friend })
      .filter({ has: picture(page, /av 5 hjärtan/) })
      .last();
    await expect(line.getByRole('img', { name: heartsOf(other.hearts[song]) })).toBeVisible();
  });
};

const fifthHeartsAreInTheFeed = (evening: Evening) =>
  both(evening, async ({ page }, other) => {
    await goTo(page, '/feed/init');
    const post = page
      .getByTestId(/^post-/)
      .filter({ hasText: other.username, has: picture(page, 'Fem hjärtan') });
    const list = page.getByTestId('posts').locator('> div').first();
    await expect(async () => {
      if (!(await post.count())) await list.evaluate((element) => element.scrollBy(0, 400));
      await expect(post).toHaveCount(1, { timeout: 1000 });
    }).toPass({ timeout: 40_000 });
    await expect(post).toContainText(other === evening.lo ? 'Liv Stjärnholm' : 'Jonatan Ekoberg');
  });

async function resultsCome(evening: Evening) {
  await publishPlaces(evening.control);
  await evening.shows({ pr: 3 });
  await both(evening, async (one) => {
    const [before, earned] = one === evening.lo ? [103, 56] : [0, 70];
    await goTo(one.page, '/prediction/start');
    await one.page.getByRole('link', { name: /^Resultat Deltävling 3/ }).click();
    await expect(picture(one.page, `${earned} poäng`)).toBeVisible();
    one.points = before + earned;
  });
}

async function sheGivesACard({ lo, nils }: Evening) {
  const [giver, taker] = [new Collector(lo), new Collector(nils)];
  await giver.opens(`/rezeduzi/7/grid/${CARD}/0`);
  await expect(giver.topCard.getByTestId('copies')).toHaveText('3');
  await giver.topCard.click();
  await giver.button('Ge bort').click();
  await lo.page.getByRole('checkbox', { name: `Välj ${nils.username}` }).click();
  await giver.button('Ge bort 1 kort').click();
  await giver.sees('Ditt kort är på väg!');
  await giver.button('OK').click();
  lo.copies = 2;

  await taker.opens();
  await expect(taker.overlay).toContainText(lo.username);
  await taker.button('Åh, tack!').click();
  await expect(taker.overlay).toBeHidden();
  nils.copies = 1;
}

async function theyPlayAQuiz(evening: Evening) {
  const { lo, nils, control } = evening;
  const round = async ({ page }: Guest, number: number, marks: string, isOpener: boolean) => {
    await expect(text(page, `Omgång ${number}`)).toBeVisible();
    await button(page, 'Starta omgång').click();
    if (isOpener) await chooses(page);
    await plays(page, control, marks);
  };
  await both(evening, async ({ page }) => {
    await goTo(page, '/quiz');
    await button(page, 'Fortsätt').click();
  });
  // The games that she had finished before.
  await button(lo.page, 'Stäng').click();
  await newGame(lo.page, 'vän').click();
  await lo.page.getByRole('button', { name: nils.username }).click();
  await expect(text(lo.page, 'Nu kör vi!')).toBeVisible();
  await button(lo.page, 'Fortsätt').click();
  await chooses(lo.page);
  await plays(lo.page, control, '111');
  const games: any[] = await lo.state('quiz.games.lo');
  evening.gameId = games.find(({ p2 }) => p2 === nils.userId).id;

  await button(nils.page, 'Ja, nu kör vi!').click();
  await round(nils, 1, '110', false);
  await round(nils, 2, '100', true);
  await round(lo, 2, '101', false);
  await round(lo, 3, '111', true);
  await round(nils, 3, '111', false);
  await round(nils, 4, '010', true);
  await round(lo, 4, '011', false);
  await expect(dialog(lo.page, 'Vinnare')).toContainText(`${lo.username}10 - 7`);
  await button(lo.page, 'Stäng').click();
}

async function miloIsKeptOut({ milo, groupId, messages, lo }: Evening) {
  const { page } = milo;
  for (const [path, end] of [
    ['/prediction/3', '/feed/init'],
    ['/account/Friends', '/account/profile_select'],
    ['/prediction/start', '/feed/init'],
    ['/account/avatar', '/account/profile_select'],
  ]) {
    await goTo(page, path);
    await isAt(page, end);
  }
  await goTo(page, '/feed/init');
  await button(page, 'MER').click();
  await button(page, 'Kvinto quiz').click();
  await expect(page.getByText('Vi behöver ett godkännande!')).toBeVisible();
  await page.keyboard.press('Escape');
  await isAt(page, '/feed/init');

  await goTo(page, `/groups/${groupId}/isChat`);
  await expect(page.getByRole('heading', { name: 'Kvintoflödet' })).toBeHidden();
  await expect(new Talker(milo).field).toHaveCount(0);

  // Nor does the service tell him, asked past the screens.
  const asks = async (guest: Guest) => {
    const query = `{ CHATgetGroupMessages(groupId: "${groupId}") { items { content } } }`;
    const headers = { Authorization: (await guest.me()).accessToken };
    return (await guest.page.request.post('/graphql', { headers, data: { query } })).text();
  };
  expect(await asks(lo)).toContain(messages[0]);
  expect(await asks(milo)).not.toContain(messages[0]);
}

/**
 * The evening in order. Each act finds its own way to its screens and notes in the evening what
 * they have called done, so pages may reload, tokens end and sockets drop between any two.
 */
export const acts: [name: string, play: (evening: Evening) => Promise<unknown>][] = [
  ['Nils registers, Lo and Milo sign in', everybodyArrives],
  ['he finds her, and they become friends', theyBecomeFriends],
  ['she invites him to a group', sheInvitesHim],
  ['they chat', theyChat],
  ['they predict', theyPredict],
  ['the first song is on stage', songIsOnStage(301, 5, 3)],
  ['the second song is on stage', songIsOnStage(302, 1, 5)],
  ['each reads of the other’s fifth heart', fifthHeartsAreInTheFeed],
  ['Milo is kept out', miloIsKeptOut],
  ['the results come', resultsCome],
  ['she gives him a card', sheGivesACard],
  ['they play a quiz to its end', theyPlayAQuiz],
];
