/*
 * Answers GET and HEAD requests with files from a folder. A path is checked and looked up on disk,
 * its content comes from memory unless the file's time has changed, and the encoding follows from
 * the file type and what the caller accepts. The content hash serves as ETag, so a caller who
 * already holds the file gets a 304 without a body. Paths that lead to no file are left to the
 * next endpoint.
 */
import { createHash } from 'node:crypto';
import { readFile, stat } from 'node:fs/promises';
import { extname, join, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip, constants as zlib } from 'node:zlib';
import type { Call, Endpoint } from './exchange';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.webmanifest': 'application/manifest+json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.mp3': 'audio/mpeg',
  '.pdf': 'application/pdf',
};
/**
 * PNG, JPEG, WOFF, MP3 and PDF are left out and go as they are; they usually gain little from
 * packing again.
 */
const isCompressible = /^(text|image\/svg)|json|javascript|wasm|ttf/;

const brotli = promisify(brotliCompress);
const deflate = promisify(gzip);

type Encoding = 'br' | 'gzip' | 'identity';

interface StoredFile {
  file: string;
  content: Buffer;
  tag: string;
  /**
   * Holds promises, not buffers, so callers who come while packing still runs wait for the same
   * work.
   */
  packed: Map<Encoding, Promise<Buffer>>;
}

/** The build packs the code already. */
async function pack({ file, content }: StoredFile, encoding: Encoding): Promise<Buffer> {
  if (encoding === 'identity') return content;
  if (encoding === 'gzip') return deflate(content);
  // Prefers a `.br` file lying beside the original; when it can't be read, the content is packed
  // here.
  const packed = await readFile(`${file}.br`).catch(() => undefined);
  return packed ?? brotli(content, { params: { [zlib.BROTLI_PARAM_QUALITY]: 9 } });
}

function encodingFor(call: Call, type: string): Encoding {
  if (!isCompressible.test(type)) return 'identity';
  const accepted = String(call.headers['accept-encoding'] ?? '');
  if (/\bbr\b/.test(accepted)) return 'br';
  return /\bgzip\b/.test(accepted) ? 'gzip' : 'identity';
}

async function read(file: string): Promise<StoredFile> {
  const content = await readFile(file);
  // The quotes belong to the ETag syntax. The 22 characters carry 132 bits of the hash.
  const tag = `"${createHash('sha256').update(content).digest('base64url').slice(0, 22)}"`;
  return { file, content, tag, packed: new Map() };
}

/** Serves a folder. Files stay in memory, each read and packed once for all who ask; a changed file is read again. */
export function staticFiles(folder: string): Endpoint {
  const files = new Map<string, { changedAt: number; stored: Promise<StoredFile> }>();

  async function open(path: string): Promise<StoredFile | undefined> {
    const file = join(folder, path);
    // `join` has resolved any `..` by now, so a path that climbs out no longer starts with the
    // folder. The separator keeps a sibling such as `site-old` from passing for `site`. Names that
    // begin with a dot count as not found.
    if (!file.startsWith(folder + sep) || /[\\/]\./.test(path)) return undefined;
    const found = await stat(file).catch(() => undefined);
    if (!found?.isFile()) return undefined;
    const known = files.get(path);
    // A new modification time replaces the whole entry, and the packed forms of the old content go
    // with it.
    if (known?.changedAt === found.mtimeMs) return known.stored;
    const stored = read(file);
    files.set(path, { changedAt: found.mtimeMs, stored });
    // What could not be read is tried again for the next who asks.
    stored.catch(() => files.delete(path));
    return stored;
  }

  return async (call) => {
    if (call.method !== 'GET' && call.method !== 'HEAD') return undefined;
    // Other addresses without an ending lead to the one page, which names its files from where it lies.
    if (call.path !== '/' && extname(call.path) === '') return { status: 302, headers: { Location: '/' } };
    const path = call.path === '/' ? '/index.html' : call.path;
    const file = await open(path);
    if (!file) return undefined;
    const type = types[extname(path).toLowerCase()] ?? 'application/octet-stream';
    const encoding = encodingFor(call, type);
    const headers: Record<string, string> = {
      'Content-Type': type,
      ETag: file.tag,
      Vary: 'Accept-Encoding',
      // Names below assets/ hold a hash of their content; everything else is asked for again.
      'Cache-Control': path.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
      ...(type.startsWith('text/html') ? { 'Content-Security-Policy': "frame-ancestors 'self'" } : {}),
    };
    // Comes before packing, so an unchanged file costs no compression.
    if (call.headers['if-none-match'] === file.tag) return { status: 304, headers };
    const packed = file.packed.get(encoding) ?? pack(file, encoding);
    // Nothing is awaited between looking up and storing, so two callers can't both start packing
    // the same form.
    file.packed.set(encoding, packed);
    if (encoding !== 'identity') headers['Content-Encoding'] = encoding;
    return { headers, body: await packed };
  };
}
