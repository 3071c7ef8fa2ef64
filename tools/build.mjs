/** `npm run build`: builds every page anew; with `--changed` only those whose sources have changed. */
import { buildPages, checkNode, drawAssets, installPackages } from './setup.mjs';

checkNode();
await installPackages();
await drawAssets();
await buildPages({ force: !process.argv.includes('--changed') });
