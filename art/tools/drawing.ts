import sharp, { type Sharp } from 'sharp';

/** An SVG with these units, drawn `pixels` wide. */
export const drawing = (
  [width, height]: readonly [number, number],
  pixels: number,
  content: string,
) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${Math.round((pixels * height) / width)}" viewBox="0 0 ${width} ${height}">${content}</svg>`;

/** Draws a picture in the format of its name, because phones refuse any other. */
export function render(drawn: string | Sharp, name: string): Promise<Buffer> {
  const picture = typeof drawn === 'string' ? sharp(Buffer.from(drawn)) : drawn;
  return name.endsWith('.png')
    ? picture.png({ compressionLevel: 9 }).toBuffer()
    : // Full colour resolution keeps the triangles' edges clean.
      picture.flatten().jpeg({ quality: 86, chromaSubsampling: '4:4:4' }).toBuffer();
}
