/** Builds the script that runs before all others of the shell; with `--watch` anew whenever it changes. */
import { fileURLToPath } from 'node:url';
import { build } from 'vite';

const isWatched = process.argv.includes('--watch');
const path = (name) => fileURLToPath(new URL(`../../${name}`, import.meta.url));

await build({
  configFile: false,
  logLevel: 'warn',
  publicDir: false,
  build: {
    // A whole build grows beside the one that people are being shown.
    outDir: path(isWatched ? 'dist/shell' : 'dist/next/shell'),
    emptyOutDir: false,
    target: 'es2022',
    watch: isWatched ? {} : null,
    modulePreload: false,
    rollupOptions: {
      input: path('src/shell/front-door.ts'),
      output: { format: 'iife', entryFileNames: '[name].js' },
      // Of what it imports, only what it calls.
      treeshake: { moduleSideEffects: false },
    },
  },
});
