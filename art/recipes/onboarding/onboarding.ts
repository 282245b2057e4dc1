/*
 * Renders the onboarding scenes one after another and saves them as JPEGs. The shorthand keys
 * double as folder names and list positions give file names from 1, so podium becomes
 * predictions/1.jpg.
 */
import { saveAsset } from '../../tools/files';
import { render } from '../../tools/svg';
import { predictions } from './predictions';
import { profile } from './profile';
import { SIZE } from './scenery';
import { viewing } from './viewing';

export async function drawOnboarding(): Promise<void> {
  for (const [folder, pictures] of Object.entries({ profile, predictions, viewing }))
    for (const [i, picture] of pictures.entries()) {
      const jpeg = { quality: 84, chromaSubsampling: '4:4:4', mozjpeg: true };
      const drawn = await render(SIZE, SIZE, picture()).jpeg(jpeg).toBuffer();
      saveAsset(`img/onboarding/${folder}/${i + 1}.jpg`, drawn);
    }
}
