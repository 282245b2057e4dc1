import { saveAsset } from '../../tools/files';
import { render } from '../../tools/svg';
import { flags } from './flags';
import { SIDE } from './shapes';

// Three times as large as the app ever shows a flag.
const PIXELS = 132;

/** A round badge. Its white ring separates it from the picture below. */
const badge = (flag: string) =>
  `<clipPath id="badge"><circle cx="30" cy="30" r="27.5"/></clipPath>` +
  `<circle cx="30" cy="30" r="30" fill="#ffffff"/><g clip-path="url(#badge)">${flag}</g>` +
  `<circle cx="30" cy="30" r="27.5" fill="none" stroke="#0E1340" stroke-opacity=".16"/>`;

export async function drawFlags(): Promise<void> {
  for (const [code, flag] of Object.entries(flags)) {
    const picture = render(SIDE, SIDE, badge(flag), PIXELS / SIDE);
    saveAsset(`flags/${code}.png`, await picture.png({ palette: true, effort: 10 }).toBuffer());
  }
}
