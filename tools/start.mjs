/** `npm start`: sets up what is missing, builds what has changed and runs the whole platform. `--dev` rebuilds on change. */
import { spawn } from 'node:child_process';
import { buildPages, checkNode, home, installPackages } from './setup.mjs';

checkNode();
installPackages();
buildPages();

const dev = process.argv.includes('--dev');
const children = [];
const start = (...args) => children.push(spawn(process.execPath, args, { cwd: home, stdio: 'inherit' }));

if (dev) {
  start('node_modules/vite/bin/vite.js', 'build', '--watch', '--logLevel', 'warn');
  start('node_modules/@angular/cli/bin/ng.js', 'build', '--watch', '--configuration', 'development');
  start('node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'server/main.ts');
  const end = () => children.forEach((child) => child.kill());
  process.on('SIGINT', end).on('SIGTERM', end);
} else {
  // In this process, so that signals and exit codes are the server's own.
  process.chdir(home);
  const { register } = await import('tsx/esm/api');
  register();
  await import('../server/main.ts');
}
