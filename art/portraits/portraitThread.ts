/*
 * Answers each order with the act's rendered portrait, a still one because no time is passed on.
 */
import { render } from '../tools/drawing';
import { takesOrders } from '../tools/thread';
import type { Act } from './acts';
import { portrait, type Framing } from './portrait';

export interface Order {
  act: Act;
  framing: Framing;
  width: number;
}

takesOrders(({ act, framing, width }: Order) =>
  render(portrait(act, framing, width), 'portrait.jpg'),
);
