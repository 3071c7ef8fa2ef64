/** The part of `npm run dev` that watches: shell, pages and server are each built or started anew when their files change. */
import { spawn } from 'node:child_process';
import { existsSync, rmSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { say } from './setup.mjs';

/** Written last by the two builds. */
const pages = ['dist/shell/shell.html', 'dist/pages/gamephoto.html'];

const tools = {
  vite: ['node_modules/vite/bin/vite.js', 'build', '--watch', '--logLevel', 'warn'],
  shell: ['tools/pages/build-shell.mjs', 'development'],
  frontDoor: ['tools/pages/front-door.mjs', '--watch'],
  // Functions are found by looking into their folder, so a new file there counts too.
  server: [
    'node_modules/tsx/dist/cli.mjs',
    'watch',
    '--clear-screen=false',
    '--include',
    'server/functions/**',
    'server/main.ts',
  ],
};

export async function develop() {
  // What is built here is large and slow: the next `npm start` builds its own.
  for (const path of ['dist/.stamps', ...pages]) rmSync(path, { recursive: true, force: true });
  const running = [];
  const end = () => running.forEach((child) => child.kill());
  const start = (words) => running.push(spawn(process.execPath, words, { stdio: 'inherit' }).on('exit', end));
  process.on('SIGINT', end).on('SIGTERM', end);
  say('Building the shell and the pages …');
  start(tools.vite);
  start(tools.shell);
  while (!pages.every((page) => existsSync(page)) && running.every(({ exitCode }) => exitCode === null))
    await pause(200);
  // The shell's builder empties the folder when it begins.
  start(tools.frontDoor);
  start(tools.server);
}
