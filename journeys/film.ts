/*
 * Builds one row of brightness values from a bar code, repeats it across the middle half of a
 * picture and writes that picture twice as an uncompressed video.
 */
import { readFileSync } from 'node:fs';
import { writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';

const [WIDTH, HEIGHT, BAR] = [640, 480, 4];
const [WHITE, GREY] = [235, 128];

/** Films a bar code that is held still, for a browser that plays the file as its camera. */
export async function film(file: string, code: string): Promise<void> {
  const writer = readFileSync(createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm'));
  // Handing over the binary from disk spares the library from fetching it.
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(writer).buffer } });
  const { symbol } = await writeBarcode(code, { format: 'EAN13' });
  const line = Buffer.alloc(WIDTH, WHITE);
  // Centres the code: 95 modules take 380 of the 640 pixels, which leaves 130 on each side.
  const left = (WIDTH - symbol.width * BAR) / 2;
  for (const [place, shade] of symbol.data.slice(0, symbol.width).entries()) {
    if (shade === 0) line.fill(0, left + place * BAR, left + (place + 1) * BAR);
  }
  const margin = Buffer.alloc((WIDTH * HEIGHT) / 4, WHITE);
  const bars = Buffer.alloc((WIDTH * HEIGHT) / 2, line);
  // Both colour planes together, each a quarter of the picture in size; 128 means no colour.
  const colours = Buffer.alloc((WIDTH * HEIGHT) / 2, GREY);
  const picture = [Buffer.from('FRAME\n'), margin, bars, margin, colours];
  const heading = Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\n`);
  await writeFile(file, Buffer.concat([heading, ...picture, ...picture]));
}
