/**
 * `npm run hosted:config -- SDK.json`: gathers what the hosted project's pages' host serves in `hosted/pages`, with the
 * `/config.json` that leads the pages to the project. SDK.json is what `firebase apps:sdkconfig web --json` prints.
 */
import { cpSync, existsSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { hostedRoot } from '../../server/hosted/files';
import { namesOfPages } from '../../server/hosted/pages-host';
import { ROOMS_PATH } from '../../server/rooms/front-door';
import { meetingOf } from '../../server/standins/meetings';
import type { PlatformConfig } from '../../src/backend/config';
import { settingsHere, stop } from '../hosting/command';

const home = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url));

const [file] = process.argv.slice(2);
if (!file) stop('Name the file with the project’s settings: npm run hosted:config -- SDK.json');
const settings = settingsHere();
const { address, gameServer, supportMail, avatarCreator } = settings;
if (!address) stop('Say with ADDRESS where people will find the pages, such as https://my-project.web.app');

const main = settingsIn(readFileSync(file, 'utf8'));
const config: PlatformConfig = {
  main,
  functions: { main: '/functions/main', wallet: '/functions/wallet' },
  door: '/door',
  productionHosts: namesOfPages(address, main.projectId),
  gameServer: gameServer ?? `${address.replace('http', 'ws')}${ROOMS_PATH}`,
  storage: hostedRoot(main.storageBucket),
  ...(supportMail && { platform: { supportMail } }),
  meeting: meetingOf(settings),
  avatarCreator: avatarCreator ?? `${address}/creator.html`,
};

if (!existsSync(home('dist/shell/shell.html'))) stop('There are no pages yet: npm run build');
const pages = home('hosted/pages');
rmSync(pages, { recursive: true, force: true });
// What pages and shell both have is the pages', as in our own server. Pages that were opened before the last build go on
// asking for its parts.
for (const folder of ['dist/earlier', 'dist/shell', 'dist/pages'].map(home))
  if (existsSync(folder)) cpSync(folder, pages, { recursive: true });
for (const [address, folder] of [
  ['assets', 'assets/public'],
  ['motions', 'assets/storage/avatars/animations'],
  ['fonts', 'node_modules/@fontsource-variable/gabarito/files'],
])
  cpSync(home(folder!), `${pages}/${address}`, { recursive: true });
// The host would open it in place of the shell's first screen.
renameSync(`${pages}/index.html`, `${pages}/index-pt.html`);
writeFileSync(`${pages}/config.json`, JSON.stringify(config));
writeFileSync(home('hosted/project.json'), JSON.stringify(main));
console.log(`The pages of ${main.projectId} are in hosted/pages.`);
if (!gameServer)
  console.warn(
    'Nobody will hear anybody: GAME_SERVER says where the game server answers (docs/hosted.md). Set it and run this again.',
  );

function settingsIn(text: string): PlatformConfig['main'] {
  const { error, result } = JSON.parse(text) as {
    error?: string;
    result?: { sdkConfig?: PlatformConfig['main'] };
  };
  if (error) stop(`The settings were not to be had: ${error}`);
  const found = result?.sdkConfig;
  if (!found?.databaseURL || !found.storageBucket)
    stop(
      'The project has no realtime store or no file storage yet: make both, then ask for its settings again.',
    );
  return found;
}
