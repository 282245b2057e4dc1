import { mix } from '../tools/colour';

/** The colours of the viewer groups by number. Group 0 means none, and is grey. */
export const groups: { main: string; light: string; shades: string[] }[] = [
  { main: '#d1d1d1', light: '#eeeeee', shades: ['#b4b9c4', '#c3c7d0', '#d1d4db', '#e0e2e7'] },
  { main: '#82BE00', light: '#A5E41D', shades: ['#2DD635', '#50f044', '#73f465', '#a4ff73'] },
  { main: '#09E0BA', light: '#86F7C6', shades: ['#0ecc9d', '#09dfa5', '#1fedbf', '#64efc0'] },
  { main: '#2096F2', light: '#63BBFF', shades: ['#1197dc', '#0aaae1', '#1eb7ec', '#54caf3'] },
  { main: '#AC47E8', light: '#BF78FF', shades: ['#8a29c4', '#9827dc', '#a942e7', '#ba5cf2'] },
  { main: '#EE2BAD', light: '#FF6ECE', shades: ['#e516a0', '#ee2bad', '#f643ba', '#fe53c5'] },
  { main: '#F14B17', light: '#F8735C', shades: ['#e6300d', '#f13b17', '#f35333', '#ff684a'] },
  { main: '#FFA000', light: '#FFC33C', shades: ['#f58500', '#ff9310', '#ffa60f', '#ffbc21'] },
];

export const NAVY = '#0E1340';

/** Lighter with a positive amount up to 1, darker with a negative one. */
export const tinted = (colour: string, amount: number) =>
  mix(colour, amount > 0 ? '#ffffff' : NAVY, Math.min(1, Math.abs(amount)));
