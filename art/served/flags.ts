/*
 * Holds two flags as finished drawings, built once while the module loads, in a field of 40 x 25.
 */
import { drawing } from '../tools/drawing';

const SWEDISH =
  '<path d="M0,0h40v25H0z" fill="#006AA7"/><path d="M12.5,0h5v25h-5zM0,10h40v5H0z" fill="#FECC02"/>';

/**
 * The clip path is four triangles that meet in the middle. They cut the red diagonals to one side
 * of the white ones, so the red seems to turn around the centre.
 */
const BRITISH = `
  <clipPath id="halves"><path d="M20,12.5h20v12.5zv12.5H0zH0V0zV0h20z"/></clipPath>
  <path d="M0,0h40v25H0z" fill="#012169"/>
  <path d="M0,0L40,25M40,0L0,25" stroke="#fff" stroke-width="5"/>
  <path d="M0,0L40,25M40,0L0,25" stroke="#C8102E" stroke-width="3.3" clip-path="url(#halves)"/>
  <path d="M20,0v25M0,12.5h40" stroke="#fff" stroke-width="8.4"/>
  <path d="M20,0v25M0,12.5h40" stroke="#C8102E" stroke-width="5"/>`;

/** The flags of the languages, by the name of their picture. */
export const flags = new Map([
  ['Svenska', drawing([40, 25], 120, SWEDISH)],
  ['English', drawing([40, 25], 120, BRITISH)],
]);
