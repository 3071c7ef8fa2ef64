import { stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join, normalize, sep } from 'node:path';
import type { RequestHandler } from '../contracts';
import { askedAhead } from './ahead';
import { contentTypeOf, namesFile } from './content-types';
import { HttpFault, answer } from './http';
import { sendPacked } from './send-packed';

/** A folder whose files answer below an address. */
export interface Mount {
  address: string;
  folder: string;
}

interface Found {
  path: string;
  size: number;
  etag: string;
}

/** Scripts come from files only: a text that slips into a page as markup cannot run. */
const pagePolicy =
  "script-src 'self' https: blob: 'wasm-unsafe-eval'; object-src 'none'; base-uri 'self'; frame-ancestors 'self'";

/** Built files carry a mark of their content in their names: what was loaded once never changes. */
const isBuilt = (address: string) =>
  /^\/(built\/|media\/.+-[A-Z0-9]{8}\.|(chunk|front-door|main|polyfills|styles)-[\w-]{8}\.)/.test(address);

function cachingOf(address: string, type: string): string {
  if (isBuilt(address)) return 'public, max-age=31536000, immutable';
  const isCode = /html|javascript|css|webmanifest/.test(type);
  return isCode ? 'no-cache' : 'public, max-age=300, stale-while-revalidate=86400';
}

/** Serves the built pages and the assets, and the shell for the addresses of its screens. */
export function serveStatic(mounts: Mount[], shell: string, policy = pagePolicy): RequestHandler {
  return (request, response, url) =>
    answer(request, response, async () => {
      if (request.method !== 'GET' && request.method !== 'HEAD') throw new HttpFault(404, 'Not Found.');
      const address = decodePath(url.pathname);
      const file = await findFile(mounts, address);
      if (file) return send(request, response, file, address, policy);
      const page = isScreen(address, request) ? await look(shell) : undefined;
      if (!page) throw new HttpFault(404, 'Not Found.');
      return send(request, response, page, '/shell.html', policy, askedAhead(url));
    });
}

function decodePath(path: string): string {
  try {
    return decodeURIComponent(path);
  } catch {
    throw new HttpFault(400, 'The address is malformed.');
  }
}

/**
 * The shell's own router knows its screens, so every address that names no file and no service is its. Some ids end
 * like files, as the company `atelier.md` does: those are screens to whoever opens them, not to a page that loads files.
 */
const isScreen = (address: string, { headers }: IncomingMessage) =>
  !/^\/(assets|built|functions|v0|identitytoolkit|securetoken|google)\b/.test(address) &&
  (/\.html$/.test(address) || !namesFile(address) || Boolean(headers.accept?.includes('text/html')));

async function findFile(mounts: Mount[], address: string): Promise<Found | undefined> {
  if (address.includes('\0')) return undefined;
  for (const mount of mounts) {
    if (!address.startsWith(mount.address)) continue;
    const path = normalize(join(mount.folder, address.slice(mount.address.length)));
    if (!path.startsWith(mount.folder + sep)) continue;
    const found = await look(path);
    if (found) return found;
  }
  return undefined;
}

async function look(path: string): Promise<Found | undefined> {
  const found = await stat(path).catch(() => undefined);
  if (!found?.isFile()) return undefined;
  return {
    path,
    size: found.size,
    etag: `"${found.size.toString(36)}-${Math.round(found.mtimeMs).toString(36)}"`,
  };
}

async function send(
  request: IncomingMessage,
  response: ServerResponse,
  file: Found,
  address: string,
  policy: string,
  more: Record<string, string> = {},
): Promise<void> {
  const type = contentTypeOf(file.path);
  const headers: Record<string, string> = {
    'Content-Type': type,
    'Cache-Control': cachingOf(address, type),
    ...(type.startsWith('text/html') && { 'Content-Security-Policy': policy }),
    ...more,
  };
  return sendPacked(request, response, { ...file, headers });
}
