/** `npm run assets [part …]`: the workshop draws the default assets anew. */
import { drawAssets, installPackages, run } from './setup.mjs';

await Promise.all([installPackages(), installPackages('workshop')]);
await drawAssets();
run('npm', ['--prefix', 'workshop', 'run', 'make', '--', ...process.argv.slice(2)]);
