import { readdirSync, readFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { defineConfig, type Plugin, type Rollup } from 'vite';
import { publicEntries, writePublicPages } from './tools/pages/public-pages';
import { sharedSdk } from './tools/pages/sdk';

const entries = (folder: string, ending: string) =>
  readdirSync(resolve(__dirname, folder))
    .filter((name) => name.endsWith(ending) && !name.endsWith('.test.ts'))
    .map((name) => [basename(name, ending), resolve(__dirname, folder, name)] as const);

const workers = entries('src/workers', '.ts');
const workerNames = new Set(workers.map(([name]) => name));

/** The pages of the world differ by their script alone: around it stands what `src/world/page/page.html` has for all. */
const worldPages: Plugin = {
  name: 'world-pages',
  transformIndexHtml: {
    order: 'pre',
    handler: (html) =>
      html.startsWith('<script')
        ? readFileSync(resolve(__dirname, 'src/world/page/page.html'), 'utf8').replace(/<!--.*-->/, html)
        : html,
  },
};

/**
 * A script of its own for every few modules costs more than it saves: what the world needs comes in one file, but for
 * what workers and other pages share with it. Each group takes with it what it needs, unless an earlier one has that.
 */
const groups: readonly [name: string, entries: RegExp][] = [
  ['records', /\/((location|notification)Worker\.ts|(roleta|beercups|gamerace)\.html)$/],
  ['figures', /\/(avatarEdit|creator)\.html$/],
  ['world', /\/gamephoto\.html$/],
];

function inGroups(): Rollup.GetManualChunk {
  let groupOf: Map<string, string> | undefined;
  return (id, { getModuleIds, getModuleInfo }) => {
    if (id.endsWith('/world/page/canvas.ts')) return 'canvas';
    if (/\/pages\/play\/(head|notices|sounds)\.ts$/.test(id)) return 'play';
    if (!groupOf) {
      groupOf = new Map();
      const needed = groups.map(([, entries]) => {
        const all = new Set([...getModuleIds()].filter((each) => entries.test(each)));
        for (const each of all) for (const next of getModuleInfo(each)?.importedIds ?? []) all.add(next);
        return all;
      });
      const world = needed.at(-1)!;
      // A page's own script begins as soon as it is loaded, so no other page may get it.
      const begins = (id: string) =>
        getModuleInfo(id)?.isEntry || getModuleInfo(id)?.importers.some((each) => each.endsWith('.html'));
      needed.forEach((all, place) => {
        for (const each of all)
          if (world.has(each) && !begins(each) && !groupOf!.has(each)) groupOf!.set(each, groups[place]![0]);
      });
    }
    return groupOf.get(id);
  };
}

const root = resolve(__dirname, 'src/pages');

/** World pages, stand-alone pages and workers. The shell has its own builder (angular.json). */
export default defineConfig({
  root,
  publicDir: false,
  plugins: [worldPages, writePublicPages(root), sharedSdk()],
  build: {
    outDir: resolve(__dirname, 'dist/pages'),
    emptyOutDir: true,
    target: 'es2022',
    assetsDir: 'built',
    chunkSizeWarningLimit: 2500,
    // Its own code would end up in a file that workers load as well. Browsers have known the link for years.
    modulePreload: { polyfill: false },
    rollupOptions: {
      input: Object.fromEntries([...entries('src/pages', '.html'), ...publicEntries(root), ...workers]),
      output: {
        // A request costs more than a few kilobytes that a page may not need.
        experimentalMinChunkSize: 30_000,
        manualChunks: inGroups(),
        // Workers are started by address, so their names must not change with their content.
        // The push platform looks for its worker at the site's root.
        entryFileNames: ({ name }) =>
          name === 'firebase-messaging-sw'
            ? '[name].js'
            : workerNames.has(name)
              ? 'assets/js/workers/[name].js'
              : 'built/[name]-[hash].js',
        chunkFileNames: 'built/[name]-[hash].js',
      },
    },
  },
});
