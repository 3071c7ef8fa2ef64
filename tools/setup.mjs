/** What both `npm start` and `npm test` need before anything else can run. Plain Node.js: no package is there yet. */
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import {
  cpSync,
  existsSync,
  mkdirSync,
  readFileSync,
  readdirSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { userInfo } from 'node:os';
import { delimiter, dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { keepParts } from './earlier-parts.mjs';
import { nameWorldScripts } from './pages/name-scripts.mjs';

export const home = fileURLToPath(new URL('..', import.meta.url));

export function say(text) {
  console.log(`\x1b[36m•\x1b[0m ${text}`);
}

/** Ends the command with a sentence that says what to do, without a stack trace. */
export function stop(text) {
  console.error(`\n\x1b[31m✗\x1b[0m ${text}\n`);
  process.exit(1);
}

export function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major > 20 || (major === 20 && minor >= 19)) return;
  stop(
    `This needs Node.js 20.19 or later; this is ${process.versions.node}. Install a newer one and try again.`,
  );
}

/** Settings that stay: those of the command itself go before the ones that `.env` holds. */
export function readEnv() {
  const file = join(home, '.env');
  if (!existsSync(file)) return;
  try {
    process.loadEnvFile(file);
  } catch {
    stop(`${userInfo().username} can’t read the settings in ${file}. Run this as the user they belong to.`);
  }
}

/** Runs a command before everybody's eyes, and ends when it fails. */
export function run(command, args) {
  const { error, status } = spawnSync(command, args, { cwd: home, stdio: 'inherit' });
  if (error) stop(`"${command}" could not be started: ${error.message}`);
  if (status !== 0) giveUp(command, args, '');
}

function giveUp(command, args, output) {
  if (output.includes('ENOSPC')) stop('The disk is full: make room and start again.');
  process.stderr.write(output);
  stop(`"${command} ${args.join(' ')}" failed.`);
}

/** Runs a command quietly, while others run. It ends with this one. */
async function tryBeside(command, args, env) {
  const child = spawn(command, args, {
    cwd: home,
    stdio: ['ignore', 'pipe', 'pipe'],
    env: { ...process.env, ...env },
  });
  const end = () => child.kill();
  process.once('exit', end);
  const output = [];
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (bytes) => output.push(bytes));
  const [code] = await once(child, 'close');
  process.off('exit', end);
  return { code, output: Buffer.concat(output).toString() };
}

/** The same for what has to work. */
async function runBeside(command, args, env) {
  const { code, output } = await tryBeside(command, args, env);
  if (code !== 0) giveUp(command, args, output);
}

/** Whether the packages are there in the versions of the lock file. npm writes its own list when it has finished. */
function packagesAreInPlace(folder) {
  const listed = join(folder, 'node_modules', '.package-lock.json');
  if (!existsSync(listed)) return false;
  const [wanted, present] = [join(folder, 'package-lock.json'), listed].map(
    (path) => JSON.parse(readFileSync(path, 'utf8')).packages,
  );
  // Optional ones are for other machines too.
  return Object.entries(wanted).every(
    ([path, { version, optional }]) => !path || optional || present[path]?.version === version,
  );
}

/** Installs the packages when some are missing or others than the lock file names. The workshop has its own. */
export async function installPackages(place = '.') {
  const folder = join(home, place);
  if (packagesAreInPlace(folder)) return;
  say(
    `Installing packages${place === '.' ? ' (the first time takes half a minute)' : ` for the ${place}`} …`,
  );
  // A platform may be running on the packages of before: the new ones come beside them and take their place at once.
  const next = join(folder, '.cache', 'packages');
  rmSync(next, { recursive: true, force: true });
  mkdirSync(next, { recursive: true });
  for (const name of ['package.json', '.npmrc'])
    if (existsSync(join(folder, name))) cpSync(join(folder, name), join(next, name));
  const lock = JSON.parse(readFileSync(join(folder, 'package-lock.json'), 'utf8'));
  const install = ['ci', '--no-audit', '--no-fund', '--loglevel=error', '--prefix', next];
  writeFileSync(join(next, 'package-lock.json'), JSON.stringify(withAddresses(lock)));
  if ((await tryBeside('npm', install)).code !== 0) {
    // Not every registry keeps its files where most do.
    writeFileSync(join(next, 'package-lock.json'), JSON.stringify(lock));
    await runBeside('npm', install);
  }
  const packages = join(folder, 'node_modules');
  if (existsSync(packages)) renameSync(packages, join(next, 'before'));
  renameSync(join(next, 'node_modules'), packages);
  rmSync(next, { recursive: true, force: true });
}

/**
 * Our lock files name no registry, so npm would read each package's whole history to learn where its file lies. This
 * says it for the registry of this machine; npm still checks every file by its sum.
 */
function withAddresses(lock) {
  const { stdout } = spawnSync('npm', ['config', 'get', 'registry'], { cwd: home, encoding: 'utf8' });
  const registry = (stdout ?? '').trim().replace(/\/$/, '');
  const packages = Object.entries(lock.packages).map(([path, entry]) => {
    const name = entry.name ?? path.split('node_modules/').at(-1);
    const resolved = `${registry}/${name}/-/${name.split('/').at(-1)}-${entry.version}.tgz`;
    return [path, path ? { resolved, ...entry } : entry];
  });
  return { ...lock, packages: Object.fromEntries(packages) };
}

function onPath(names) {
  for (const folder of (process.env.PATH ?? '').split(delimiter))
    for (const name of names) if (existsSync(join(folder, name))) return join(folder, name);
  return undefined;
}

const browser = {
  title: 'Chromium',
  variable: 'CHROMIUM',
  // The first draws no window around its pages, which on a computer without a graphics card takes as much as they do.
  names: ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome-stable', 'chrome'],
  packages: ['chromium', 'chromium-headless-shell', 'fonts-noto-color-emoji', 'fonts-liberation'],
};

/** The proxy before the platform, with the relay and the networks of the same journey. */
const proxy = {
  title: 'Caddy',
  variable: 'CADDY',
  names: ['caddy'],
  packages: ['caddy', 'coturn', 'iproute2'],
};

const find = ({ variable, names }) => process.env[variable] ?? onPath(names);
export const findBrowser = () => find(browser);
export const findProxy = () => find(proxy);

/** Finds the programs that the journeys need; on Debian-like systems those that are missing are installed. */
export async function installPrograms() {
  const isRoot = process.getuid?.() === 0;
  // Another browser serves too, but takes twice as long. Nobody is asked for a password because of that.
  const isSlow = isRoot && onPath(['apt-get']) && !process.env.CHROMIUM && !onPath(browser.names.slice(0, 1));
  const missing = [browser, proxy].filter((program) => !find(program) || (program === browser && isSlow));
  const needed = missing.filter((program) => !find(program));
  if (!missing.length) return;
  const titles = missing.map(({ title }) => title).join(' and ');
  if (!onPath(['apt-get']) || (!isRoot && !onPath(['sudo'])))
    stop(
      `The browser tests need ${titles}. Install what is missing, or name it in ${missing.map(({ variable }) => variable).join(' and ')}.`,
    );
  say(`Installing ${titles} for the browser tests …`);
  const apt = (...args) =>
    (needed.length ? runBeside : tryBeside)(
      isRoot ? 'apt-get' : 'sudo',
      isRoot ? args : ['apt-get', ...args],
      { DEBIAN_FRONTEND: 'noninteractive' },
    );
  await apt('update');
  await apt('install', '-y', '--no-install-recommends', ...missing.flatMap(({ packages }) => packages));
  for (const program of needed)
    if (!find(program)) stop(`${program.title} was installed but is not on the PATH.`);
}

const emulator = '/usr/lib/google-cloud-sdk/platform/cloud-firestore-emulator/cloud-firestore-emulator.jar';

/** The official emulator of the hosted document store, as Debian has it. Undefined where something is missing for it. */
export function findEmulator() {
  const file = process.env.EMULATOR ?? emulator;
  const missing = [
    ...(onPath(['java']) ? [] : ['Java']),
    ...(existsSync(file) ? [] : ['the package google-cloud-cli-firestore-emulator']),
  ];
  if (!missing.length) return file;
  say(`Skipped: the tests on the hosted store’s emulator need ${missing.join(' and ')}.`);
  return undefined;
}

function* filesBelow(path) {
  const info = statSync(path);
  if (!info.isDirectory()) {
    yield [path, info];
    return;
  }
  for (const name of readdirSync(path).sort())
    if (!name.endsWith('.test.ts')) yield* filesBelow(join(path, name));
}

/** One name for the state of some sources: it changes when a file is added, removed or edited. */
function fingerprint(sources) {
  const hash = createHash('sha256');
  for (const source of sources.map((name) => join(home, name)).filter(existsSync))
    for (const [path, info] of filesBelow(source)) hash.update(`${path}:${info.size}:${info.mtimeMs}\n`);
  return hash.digest('hex');
}

/** What some assets are drawn from, and they themselves: where one is missing or has changed, all are drawn anew. */
const quickAssets = [
  'workshop/quick.ts',
  'workshop/kit',
  'workshop/people',
  'workshop/places/splat.ts',
  'src/model/wardrobe',
  'src/pages/creator/parts.ts',
  'src/world/characters/body/bones.ts',
  'assets/public/characters',
  'assets/public/creator',
  'assets/public/draco',
  'assets/public/fonts',
  'assets/public/rooms/flowers.splat',
  'assets/storage/avatars',
  'assets/storage/fonts',
];

/** Assets that are drawn in a moment aren't stored with the others (`workshop/quick.ts`). */
export async function drawAssets() {
  const stamp = join(home, 'dist', '.stamps', 'assets');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === fingerprint(quickAssets)) return;
  say('Drawing people and their motions …');
  await runBeside(process.execPath, ['node_modules/tsx/dist/cli.mjs', 'workshop/quick.ts']);
  mkdirSync(dirname(stamp), { recursive: true });
  writeFileSync(stamp, fingerprint(quickAssets));
}

/** Builds grow here, beside those that people are being shown. */
const next = join(home, 'dist', 'next');

/** Each build with what it is made from; a build whose sources are unchanged is left alone. */
const builds = [
  {
    name: 'shell',
    sources: [
      'src/shell',
      'src/look',
      'src/model',
      'src/bridge',
      'src/backend',
      'src/catalogue',
      'angular.json',
      'tsconfig.app.json',
      'package-lock.json',
      'tools/pages',
    ],
    commands: [
      ['tools/pages/build-shell.mjs', 'parts'],
      ['node_modules/tsx/dist/cli.mjs', 'tools/pages/join-shell.ts'],
      ['tools/pages/front-door.mjs'],
      ['node_modules/tsx/dist/cli.mjs', 'tools/pages/pack.ts', join(next, 'shell')],
    ],
  },
  {
    name: 'pages',
    sources: ['src', 'vite.config.ts', 'package-lock.json', 'tools/pages'],
    ignore: 'src/shell',
    commands: [
      ['node_modules/vite/bin/vite.js', 'build', '--outDir', join(next, 'pages'), '--logLevel', 'warn'],
      ['node_modules/tsx/dist/cli.mjs', 'tools/pages/pack.ts', join(next, 'pages')],
    ],
  },
];

/**
 * Both at once: each leaves processors idle that the other can use. They share scripts, so they take their places together,
 * and a page that is opened meanwhile finds all of its own.
 */
export async function buildPages({ force = false } = {}) {
  const stamps = join(home, 'dist', '.stamps');
  mkdirSync(stamps, { recursive: true });
  const stale = builds.flatMap(({ name, sources, ignore, commands }) => {
    const wanted = sources.flatMap((source) =>
      source === 'src' ? readdirSync(join(home, 'src')).map((entry) => `src/${entry}`) : [source],
    );
    const state = fingerprint(wanted.filter((source) => source !== ignore));
    const stamp = join(stamps, name);
    const isFresh = !force && existsSync(stamp) && readFileSync(stamp, 'utf8') === state;
    return isFresh ? [] : [{ name, stamp, state, commands }];
  });
  if (!stale.length) return;
  say(`Building the ${stale.map(({ name }) => name).join(' and the ')} …`);
  rmSync(next, { recursive: true, force: true });
  const build = async ({ commands }) => {
    for (const command of commands) await runBeside(process.execPath, command);
  };
  await Promise.all(stale.map(build));
  const places = stale.map(({ name }) => [join(home, 'dist', name), join(next, name)]);
  for (const [place] of places) keepParts(place, join(home, 'dist', 'earlier'));
  for (const [place, built] of places) {
    if (existsSync(place)) renameSync(place, `${built}-before`);
    renameSync(built, place);
  }
  nameWorldScripts(join(home, 'dist'));
  for (const { stamp, state } of stale) writeFileSync(stamp, state);
  rmSync(next, { recursive: true, force: true });
}
