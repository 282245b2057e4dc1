import { fanNumber } from './crowd';
import type { Viewer } from './viewers';

/** The only county and the only municipality that the local backend knows. */
export const places = {
  county: { id: '7', name: 'Kvarnlands län' },
  city: { id: '701', name: 'Kvarnhamn' },
};

const RESIDENTS = ['lo', 'vera'];

/** Where a viewer lives, if it is known. All postal codes belong to the same municipality. */
export function homeOf({ userId, postal_code }: Viewer): { county?: string; city?: string } {
  const fan = fanNumber(userId) ?? NaN;
  const county = places.county.id;
  if (postal_code || RESIDENTS.includes(userId) || fan % 6 === 0) {
    return { county, city: places.city.id };
  }
  return fan % 2 === 0 ? { county } : {};
}
