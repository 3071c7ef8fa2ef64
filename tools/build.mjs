/** `npm run build`: builds every page anew; with `--changed` only those whose sources have changed. */
import { buildPages, checkNode, installPackages } from './setup.mjs';

checkNode();
await installPackages();
await buildPages({ force: !process.argv.includes('--changed') });
