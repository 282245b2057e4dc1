/*
 * Lets two viewers of the seed answer a gift by themselves after a wait, judging the viewer and
 * the trade as they are when the wait ends.
 */
import { keepsStill } from '../../contest/keepsStill';
import type { Viewer } from '../../contest/viewers';
import type { World } from '../../world';
import { cardIdsOf, findAlbum } from './catalogue';
import { copiesIn, rowOf } from './collections';
import { acceptTrades, denyTrades, openTrade, type Trade } from './trades';

const AFTER = 5000;
/** When Vera, a viewer of the seed, gets a gift, she gives a card of this album in return. */
const SPARE_ALBUM = 6;

function giveInReturn(world: World, friend: Viewer, giver: Viewer): void {
  // The lowest card of the album that the giver has no copy of, or `undefined` once they have them
  // all.
  const card = cardIdsOf(findAlbum(SPARE_ALBUM)!).find((id) => !copiesIn(rowOf(giver, id)));
  if (card) openTrade(world, friend.userId, giver, { card, sn: 0, amount: 1 });
}

export function answerGift(world: World, giver: Viewer, trade: Trade): void {
  world.later(AFTER, () => {
    const friend = world.viewers.find(trade.to);
    // The gift may have been accepted or denied during the wait.
    if (!friend || keepsStill(world, friend.userId) || trade.state !== 'waiting') return;
    if (friend.userId === 'otto') denyTrades(world, friend, [trade.id]);
    if (friend.userId === 'vera') {
      acceptTrades(world, friend, [trade.id]);
      giveInReturn(world, friend, giver);
    }
  });
}
