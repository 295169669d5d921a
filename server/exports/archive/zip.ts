import { createHash } from 'node:crypto';
import { Zip, ZipDeflate } from 'fflate';
import { turn } from '../../customers/digest';

/** To pack more at once would keep sales waiting. */
const pieceLength = 64 * 1024;

/** A ZIP that is written piece by piece, with turns for others between, and that ends with the sums of its files. */
export function newZip() {
  const parts: Uint8Array[] = [];
  const zip = new Zip((error, part) => {
    if (error) throw error;
    parts.push(part);
  });
  const sums: string[] = [];

  function file(name: string) {
    const entry = new ZipDeflate(name, { level: 6 });
    const hash = createHash('sha256');
    zip.add(entry);
    return {
      async write(content: string | Uint8Array): Promise<void> {
        const bytes = Buffer.from(content);
        for (let start = 0; start < bytes.length; start += pieceLength) {
          const piece = bytes.subarray(start, start + pieceLength);
          hash.update(piece);
          entry.push(piece);
          await turn();
        }
      },
      end(): void {
        entry.push(new Uint8Array(), true);
        sums.push(`${hash.digest('hex')}  ${name}\n`);
      },
    };
  }

  return {
    file,
    async add(name: string, content: string | Uint8Array): Promise<void> {
      const whole = file(name);
      await whole.write(content);
      whole.end();
    },
    async end(): Promise<Uint8Array> {
      const list = new ZipDeflate('SHA256SUMS');
      zip.add(list);
      list.push(Buffer.from(sums.join('')), true);
      zip.end();
      return Buffer.concat(parts);
    },
  };
}
