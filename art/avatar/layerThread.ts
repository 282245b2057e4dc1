/*
 * Answers each order by building the named part with its own parameters and returning the layer's
 * SVG in the ordered colour.
 */
import { takesOrders } from '../tools/thread';
import { layerSvg } from './layer';
import { parts, type Part, type PartOrder } from './parts';

export interface Order {
  part: PartOrder;
  colour: string;
}

takesOrders(({ part: [name, ...wishes], colour }: Order) => {
  const build = parts[name] as (...given: typeof wishes) => Part;
  return layerSvg({ ...build(...wishes), colour });
});
