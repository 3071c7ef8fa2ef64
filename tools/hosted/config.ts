/**
 * `npm run hosted:config -- SDK.json`: gathers what the hosted project's pages' host serves in `hosted/pages`, with the
 * `/config.json` that leads the pages to the project. SDK.json is what `firebase apps:sdkconfig web --json` prints.
 */
import { cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { hostedRoot } from '../../server/hosted/files';
import { ROOMS_PATH } from '../../server/rooms/front-door';
import type { PlatformConfig } from '../../src/backend/config';
import { settingsHere, stop } from '../hosting/command';

const home = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url));

const [file] = process.argv.slice(2);
if (!file) stop('Name the file with the project’s settings: npm run hosted:config -- SDK.json');
const { address, gameServer, supportMail, avatarCreator } = settingsHere();
if (!address) stop('Say with ADDRESS where people will find the pages, such as https://my-project.web.app');

const main = settingsIn(readFileSync(file, 'utf8'));
const config: PlatformConfig = {
  main,
  functions: { main: '/functions/main', wallet: '/functions/wallet' },
  door: '/door',
  // The pages' host answers by both names.
  productionHosts: [new URL(address).hostname, main.authDomain],
  gameServer: gameServer ?? `${address.replace('http', 'ws')}${ROOMS_PATH}`,
  storage: hostedRoot(main.storageBucket),
  ...(supportMail && { platform: { supportMail } }),
  ...(avatarCreator && { avatarCreator }),
};

const pages = home('hosted/pages');
rmSync(pages, { recursive: true, force: true });
// What pages and shell both have is the pages', as in our own server.
for (const folder of ['dist/shell', 'dist/pages']) cpSync(home(folder), pages, { recursive: true });
cpSync(home('assets/public'), `${pages}/assets`, { recursive: true });
writeFileSync(`${pages}/config.json`, JSON.stringify(config));
writeFileSync(home('hosted/project.json'), JSON.stringify(main));
console.log(`The pages of ${main.projectId} are in hosted/pages.`);

function settingsIn(text: string): PlatformConfig['main'] {
  const { result } = JSON.parse(text) as { result?: { sdkConfig?: PlatformConfig['main'] } };
  const found = result?.sdkConfig;
  if (!found?.databaseURL || !found.storageBucket)
    stop(
      'The project has no realtime store or no file storage yet: make both, then ask for its settings again.',
    );
  return found;
}
