import { readdirSync, readFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { defineConfig, type Plugin } from 'vite';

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

/** World pages, stand-alone pages and workers. The shell has its own builder (angular.json). */
export default defineConfig({
  root: resolve(__dirname, 'src/pages'),
  publicDir: false,
  plugins: [worldPages],
  build: {
    outDir: resolve(__dirname, 'dist/pages'),
    emptyOutDir: true,
    target: 'es2022',
    assetsDir: 'built',
    chunkSizeWarningLimit: 2500,
    // Its own code would end up in a file that workers load as well. Browsers have known the link for years.
    modulePreload: { polyfill: false },
    rollupOptions: {
      input: Object.fromEntries([...entries('src/pages', '.html'), ...workers]),
      output: {
        // A request costs more than a few kilobytes that a page may not need.
        experimentalMinChunkSize: 30_000,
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
