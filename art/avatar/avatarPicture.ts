import sharp from 'sharp';
import { render } from '../tools/drawing';

/**
 * The layers on white, the first one at the back. With a `colour`, a layer gets that instead of its
 * own.
 */
export function avatarPicture(layers: { svg: string; colour?: string }[], pixels: number) {
  const drawings = layers.map(({ svg, colour }) => {
    // The first fill is that of the whole drawing.
    const coloured = colour ? svg.replace(/fill="[^"]*"/, `fill="${colour}"`) : svg;
    return {
      input: Buffer.from(coloured.replace('<svg', `<svg width="${pixels}" height="${pixels}"`)),
    };
  });
  const ground = { width: pixels, height: pixels, channels: 3, background: '#ffffff' } as const;
  return render(sharp({ create: ground }).composite(drawings), 'avatar.png');
}
