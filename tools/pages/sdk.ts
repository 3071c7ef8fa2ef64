import { createHash } from 'node:crypto';
import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import type { Plugin } from 'vite';

const home = fileURLToPath(new URL('../..', import.meta.url));

/** It runs beside the pages, with a few functions of its own. */
const APART = 'firebase-messaging-sw';

/** After a break the SDK looks with a picture whether there is a network. Ours has one too, so nobody else is asked. */
const [THEIR_PICTURE, OUR_PICTURE] = [
  '"//www.google.com/images/cleardot.gif"',
  '"//"+location.host+"/assets/black.png"',
];

interface Sdk {
  /** The names that our scripts import, by the SDK's module. */
  used: ReadonlyMap<string, readonly string[]>;
  fileName: string;
  code: string;
}

/** Modules of the SDK have functions of the same name. */
const inSdk = (module: string, name: string) => `${module.replace('/', '_')}_${name}`;

function usedNames(): Map<string, string[]> {
  const used = new Map<string, Set<string>>();
  for (const path of ['src/backend', 'src/workers'].flatMap(scriptsIn)) {
    const imports = readFileSync(path, 'utf8').matchAll(/^import \{([^}]+)\} from '(firebase\/\w+)'/gm);
    for (const [, names = '', module = ''] of imports)
      for (const name of names.split(',').map((each) => each.trim())) {
        if (!name || name.startsWith('type ')) continue;
        used.set(module, (used.get(module) ?? new Set()).add(name.split(' ')[0]!));
      }
  }
  return new Map([...used].sort().map(([module, names]) => [module, [...names].sort()]));
}

function scriptsIn(folder: string): string[] {
  return readdirSync(join(home, folder), { recursive: true, encoding: 'utf8' })
    .filter((path) => /\.ts$/.test(path) && !/\.test\.ts$/.test(path) && !path.includes(APART))
    .map((path) => join(home, folder, path));
}

async function buildSdk(): Promise<Sdk> {
  const used = usedNames();
  const lines = [...used].map(([module, names]) => {
    const list = names.map((name) => `${name} as ${inSdk(module, name)}`);
    return `export { ${list.join(', ')} } from '${module}';`;
  });
  const { outputFiles } = await build({
    stdin: { contents: lines.join('\n'), resolveDir: home },
    bundle: true,
    write: false,
    minify: true,
    format: 'esm',
    target: 'es2022',
  });
  const built = outputFiles[0]!.text;
  if (!built.includes(THEIR_PICTURE)) throw new Error('The SDK looks for the network in another way now.');
  const code = built.replaceAll(THEIR_PICTURE, OUR_PICTURE);
  const mark = createHash('sha256').update(code).digest('hex').slice(0, 8);
  return { used, code, fileName: `built/sdk-${mark}.js` };
}

/**
 * The backend's SDK is the largest script of a visit. The shell is built apart from the other pages and the workers, and
 * each would bring its own: this has them all import one file, which the browser fetches once. Both builds write it.
 */
export function sharedSdk(): Plugin {
  let sdk: Sdk;
  return {
    name: 'shared-sdk',
    enforce: 'pre',
    // While somebody works on the pages, what they import changes all the time.
    apply: (config) => !config.build?.watch,
    async buildStart() {
      sdk = await buildSdk();
    },
    resolveId(source, importer = '') {
      if (source === `/${sdk.fileName}`) return { id: source, external: 'absolute' };
      const isOurs = !importer.includes('node_modules') && !importer.includes(APART);
      return isOurs && sdk.used.has(source) ? `\0${source}` : undefined;
    },
    load(id) {
      const module = id.slice(1);
      const names = id.startsWith('\0') ? sdk.used.get(module) : undefined;
      if (!names) return undefined;
      const list = names.map((name) => `${inSdk(module, name)} as ${name}`);
      return { code: `export { ${list.join(', ')} } from '/${sdk.fileName}';`, moduleSideEffects: false };
    },
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: sdk.fileName, source: sdk.code });
    },
  };
}
