/**
 * The shell's builder makes a file of every few modules that some screens share: over a hundred, forty of them for a
 * first visit. This joins those that are always needed together, and leaves the rest as it is. Comes after
 * `build-shell.mjs parts`.
 */
import { cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { transform } from 'esbuild';
import { rollup } from 'rollup';
import { sharedSdk } from './sdk';

const dist = fileURLToPath(new URL('../../dist', import.meta.url));
const PARTS = join(dist, 'shell-parts');
/** From here `buildPages` brings it to its place. */
const SHELL = join(dist, 'next', 'shell');

/** What is loaded together, by the modules of `src/shell` that are asked for by `import()`. */
const GROUPS = {
  /** The front page needs no SDK. */
  front: ['home/zembria.component'],
  /** Neither do the sites of companies. */
  companies: ['landing/landing-page.component', 'training/treinamento.component'],
  /** Nor the screen that opens the world page. */
  screen: ['host/game-event.component'],
  visit: ['host/core/open-world', 'services/backend', 'services/session/accounts-backend'],
  /** Stands around the world once that is seen. */
  around: [
    'chat/chat.component',
    'media/popup/youtube.component',
    'phone/phone.component',
    'quests/quest-tracker.component',
    'tutorial/tutorial.component',
  ],
  event: ['conference/dashboard/event-dashboard.component'],
};

interface Part {
  entryPoint?: string;
  imports: readonly { path: string; kind: string }[];
}
const parts = (
  JSON.parse(readFileSync(join(PARTS, 'stats.json'), 'utf8')) as { outputs: Record<string, Part> }
).outputs;

function partOf(module: string): string {
  const found = Object.keys(parts).find((name) => parts[name]!.entryPoint === `src/shell/${module}.ts`);
  if (!found) throw new Error(`Nothing in the shell loads "${module}" by itself any more: see GROUPS.`);
  return found;
}

/** A part with all that it cannot do without. */
function withImports(name: string, all = new Set<string>()): Set<string> {
  const part = parts[name];
  if (!part || all.has(name)) return all;
  all.add(name);
  for (const { path, kind } of part.imports) if (kind === 'import-statement') withImports(path, all);
  return all;
}

/** A group takes with it what it needs, unless an earlier one has that: so the first page comes first. */
function groups(main: string): Map<string, string> {
  const groupOf = new Map([...withImports(main)].map((name) => [name, 'main']));
  for (const [group, modules] of Object.entries(GROUPS))
    for (const name of modules.flatMap((module) => [...withImports(partOf(module))]))
      if (!groupOf.has(name)) groupOf.set(name, group);
  return groupOf;
}

const main = partOf('main');
const groupOf = groups(main);
const bundle = await rollup({
  input: join(PARTS, main),
  plugins: [
    sharedSdk(),
    { name: 'small', renderChunk: (code) => transform(code, { minifyWhitespace: true, charset: 'utf8' }) },
  ],
});
const isJoined = new Set(bundle.watchFiles.map((path) => basename(path)));
rmSync(SHELL, { recursive: true, force: true });
cpSync(PARTS, SHELL, {
  recursive: true,
  filter: (path) => !isJoined.has(basename(path)) && basename(path) !== 'stats.json',
});
const { output } = await bundle.write({
  dir: SHELL,
  entryFileNames: 'main-[hash].js',
  chunkFileNames: 'chunk-[hash].js',
  manualChunks: (path) => groupOf.get(basename(path)),
});

/** The front door asks for these where they are the next to be needed. */
const screen = output.find(({ name }) => name === 'screen');
if (screen?.type !== 'chunk')
  throw new Error('The screen around the world is in no file of its own any more.');
for (const { name, imports } of output.filter((one) => one.type === 'chunk'))
  if (['front', 'companies', 'screen'].includes(name) && imports.some((file) => /\/sdk-/.test(file)))
    throw new Error(`What is there before the SDK waits for it now: look for an import in "${name}".`);
const ahead = [screen.fileName, ...screen.imports.filter((name) => name !== output[0].fileName)];
/** The front door says when these run. Until then the browser fetches and reads them, beside what the page does. */
const own: string[] = [];
const page = readFileSync(join(PARTS, 'shell.html'), 'utf8')
  .replace(/<link rel="modulepreload"[^>]*>/g, '')
  .replace(main, output[0].fileName)
  .replace(/<script src="([^"]+)" type="module"><\/script>/g, (_tag, name: string) => {
    own.push(name);
    return '';
  });
if (own.length !== 2) throw new Error('The shell begins with other scripts than its polyfills and its own.');
const links = own.map((name) => `<link rel="modulepreload" href="${name}" fetchpriority="low"/>`).join('');
writeFileSync(
  join(SHELL, 'shell.html'),
  page
    .replace('src="/front-door.js"', `$& data-shell="${own.join(' ')}" data-screen="${ahead.join(' ')}"`)
    .replace(/<script src="\/front-door[^>]*><\/script>/, `$&${links}`),
);
