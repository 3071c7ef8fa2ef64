import { readdirSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { defineConfig } from 'vite';

const entries = (folder: string, ending: string) =>
  readdirSync(resolve(__dirname, folder))
    .filter((name) => name.endsWith(ending) && !name.endsWith('.test.ts'))
    .map((name) => [basename(name, ending), resolve(__dirname, folder, name)] as const);

const workers = entries('src/workers', '.ts');
const workerNames = new Set(workers.map(([name]) => name));

/** World pages, stand-alone pages and workers. The shell has its own builder (angular.json). */
export default defineConfig({
  root: resolve(__dirname, 'src/pages'),
  publicDir: false,
  build: {
    outDir: resolve(__dirname, 'dist/pages'),
    emptyOutDir: true,
    target: 'es2022',
    assetsDir: 'built',
    chunkSizeWarningLimit: 2500,
    rollupOptions: {
      input: Object.fromEntries([...entries('src/pages', '.html'), ...workers]),
      output: {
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
