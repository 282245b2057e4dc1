import { keepsStill } from '../../contest/keepsStill';
import type { World } from '../../world';
import { messagesOf, writeMessage } from '../groups/messages';
import { findGroup, isMember, rowOf, type Group } from '../groups/records';

const TALKERS = ['vera', 'otto', 'signe'];
const THINKING_TIME = 3000;

const LINES = [
  'Precis vad jag tänkte säga!',
  'Haha, ja!',
  'Vänta, jag missade det. Var i köket.',
  'Säg det igen efter sista låten.',
  'Nu håller jag inte med, men jag tycker om dig ändå.',
  'Fem hjärtan på det.',
  'Tyst nu, refrängen kommer!',
  'Det där skriver jag upp till finalen.',
  'Katten nickar också.',
  'Mer vindmaskin, säger jag bara.',
  'Du har rätt, som vanligt. Tyvärr.',
  'Någon mer som har slut på dipp?',
];

/** Lets another member answer `writer` after a moment, so that nobody talks alone. */
export function answerSoon(world: World, { id }: Group, writer: string): void {
  if (world.show.isHeld) return;
  world.later(THINKING_TIME, () => {
    const group = findGroup(world, id);
    const free = TALKERS.filter(
      (one) => one !== writer && isMember(rowOf(group, one)) && !keepsStill(world, one),
    );
    if (!group || !free.length) return;
    // Each message of a viewer brings one answer, so there are two more messages each time. Divide
    // by two, so that `turn` grows by one, and no member and no line is skipped.
    const turn = Math.floor(messagesOf(world, group).length / 2);
    writeMessage(world, group, {
      memberId: free[turn % free.length]!,
      content: LINES[turn % LINES.length]!,
      messageType: null,
    });
  });
}
