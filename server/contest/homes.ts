import { fanNumber } from './crowd';
import type { Viewer } from './viewers';

/** All places of the local backend: one county with one municipality. */
export const places = {
  county: { id: '7', name: 'Kvarnlands län' },
  city: { id: '701', name: 'Kvarnhamn' },
};

const RESIDENTS = ['lo', 'vera'];

/** Where a viewer lives, if it is known. Every postal code belongs to the one municipality. */
export function homeOf({ userId, postal_code }: Viewer): { county?: string; city?: string } {
  const fan = fanNumber(userId) ?? NaN;
  const county = places.county.id;
  if (postal_code || RESIDENTS.includes(userId) || fan % 6 === 0) {
    return { county, city: places.city.id };
  }
  return fan % 2 === 0 ? { county } : {};
}
