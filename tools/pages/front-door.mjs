/** Builds the script that runs before all others of the shell; with `--watch` anew whenever it changes. */
import { fileURLToPath } from 'node:url';
import { build } from 'vite';

const path = (name) => fileURLToPath(new URL(`../../${name}`, import.meta.url));

await build({
  configFile: false,
  logLevel: 'warn',
  publicDir: false,
  build: {
    outDir: path('dist/shell'),
    emptyOutDir: false,
    target: 'es2022',
    watch: process.argv.includes('--watch') ? {} : null,
    modulePreload: false,
    rollupOptions: {
      input: path('src/shell/front-door.ts'),
      output: { format: 'iife', entryFileNames: '[name].js' },
      // Of what it imports, only what it calls.
      treeshake: { moduleSideEffects: false },
    },
  },
});
