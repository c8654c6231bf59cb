import { brotliCompressSync } from 'node:zlib';

const compressed = new Map<string, Buffer>();

/** As a web server sends the app's files, which it has compressed beforehand as well as can be. */
export function compress(name: string, read: () => Buffer): Buffer {
  const body = compressed.get(name) ?? brotliCompressSync(read());
  compressed.set(name, body);
  return body;
}
