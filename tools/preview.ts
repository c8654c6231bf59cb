// Serves the production build, compressed, with the stand-in back office beside it: npm run preview [-- --built]
// With --built it takes what is there, and the build beside it (see build.ts) is at port 4201.
import { createReadStream, existsSync, readFileSync, statSync } from 'node:fs';
import { createServer, type ServerResponse } from 'node:http';
import { extname, join } from 'node:path';
import { parseArgs } from 'node:util';
import { compress } from './compress.ts';
import { ended, expectFree, startScript, stopAll } from './run.ts';

const ROOT = join(import.meta.dirname, '../www/');
const BESIDE = join(import.meta.dirname, '../.angular/beside/');
const TYPES: Readonly<Record<string, string>> = {
  '.css': 'text/css',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.woff2': 'font/woff2',
};
const COMPRESSED = ['.css', '.html', '.js', '.json', '.svg'];

const { values } = parseArgs({ options: { built: { type: 'boolean', default: false } } });
await expectFree(4200, 4210, ...(values.built ? [4201] : []));
if (!values.built) {
  const code = await ended(startScript('tools/build.ts', ['--settings', 'tools/stand-in.env']));
  if (code) process.exit(code);
}
const backOffice = startScript('back-office/server.ts');
serve(ROOT, 4200);
if (values.built && existsSync(BESIDE)) serve(BESIDE, 4201);
const code = await ended(backOffice);
stopAll();
process.exit(code);

function serve(root: string, port: number): void {
  // Without a timeout no idle connection is closed in the moment in which a browser uses it again.
  createServer({ keepAliveTimeout: 0 }, (request, response) => {
    const path = URL.parse(request.url ?? '/', 'http://localhost')?.pathname;
    if (path === undefined) {
      response.writeHead(400).end();
      return;
    }
    const file = join(root, path);
    const isFile = file.startsWith(root) && existsSync(file) && statSync(file).isFile();
    // Every address that is no file is one of the app's pages.
    if (isFile) send(response, file);
    else if (extname(path)) response.writeHead(404).end();
    else send(response, join(root, 'index.html'));
  }).listen(port, '127.0.0.1', () => console.log(`A production build runs at http://localhost:${port}`));
}

function send(response: ServerResponse, file: string): void {
  const type = extname(file);
  const cacheControl = type === '.html' ? 'no-cache' : 'max-age=31536000';
  const headers = {
    'Content-Type': TYPES[type] ?? 'application/octet-stream',
    'Cache-Control': cacheControl,
    // No other site may show the app in a frame. The page's own policy cannot say this.
    ...(type === '.html' && { 'Content-Security-Policy': "frame-ancestors 'self'" }),
  };
  if (!COMPRESSED.includes(type)) {
    response.writeHead(200, headers);
    createReadStream(file).pipe(response);
    return;
  }
  // A new build may have replaced it.
  const body = compress(`${file} ${statSync(file).mtimeMs}`, () => readFileSync(file));
  response.writeHead(200, { ...headers, 'Content-Encoding': 'br', 'Content-Length': body.length }).end(body);
}
