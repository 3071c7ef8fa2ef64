import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'esbuild';
import { BrowserRequest } from './browser-requests';

// Both modules have a `setLogLevel`.
const modules = `export * from 'firebase/app'; export * from 'firebase/firestore'; export { setLogLevel } from 'firebase/firestore';`;

type Sdk = typeof import('firebase/app') & typeof import('firebase/firestore');

/**
 * The backend's client as browsers get it. Under Node.js the package offers another build, which speaks a
 * protocol that no page of ours uses.
 */
export async function loadClient(): Promise<Sdk> {
  const folder = await mkdtemp(join(tmpdir(), 'client-'));
  const outfile = join(folder, 'client.mjs');
  await build({
    stdin: { contents: modules, resolveDir: import.meta.dirname },
    bundle: true,
    platform: 'browser',
    format: 'esm',
    outfile,
    logLevel: 'error',
  });
  Object.assign(globalThis, { XMLHttpRequest: BrowserRequest });
  const sdk = (await import(/* @vite-ignore */ pathToFileURL(outfile).href)) as Sdk;
  await rm(folder, { recursive: true });
  return sdk;
}
