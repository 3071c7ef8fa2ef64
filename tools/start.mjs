/** `npm start`: sets up what is missing, builds what has changed and runs the whole platform. `--dev` rebuilds on change. */
import { setInterval } from 'node:timers';
import { buildPages, checkNode, drawAssets, home, installPackages, readEnv } from './setup.mjs';

checkNode();
await installPackages();
await drawAssets();
process.chdir(home);
readEnv();
endWithParent();

if (process.argv.includes('--dev')) {
  const { develop } = await import('./dev.mjs');
  await develop();
} else {
  // In this process, so that signals and exit codes are the server's own.
  const { register } = await import('tsx/esm/api');
  register();
  const { checkBeforeStart } = await import('../server/before-start.ts');
  await checkBeforeStart();
  await buildPages();
  await import('../server/main.ts');
}

/** A signal that ends npm doesn't reach what npm has started. */
function endWithParent() {
  const parent = process.ppid;
  if (process.env.npm_lifecycle_event)
    setInterval(() => process.ppid === parent || process.kill(process.pid), 1000).unref();
}
