import { parseArgs } from 'node:util';
import { startPlatform, type RunningPlatform, type StartRooms } from './platform';
import { watchReach } from './reach/check';
import { startRoomsBeside } from './rooms/beside';
import { createSeed } from './seed';
import { giveUp } from './advice';
import { keepBeachLight } from './seed/beach-light';
import { keepOpenDay } from './seed/open-day';
import { demoAccounts } from './seed/people';
import { withoutPeople } from './seed/without-people';
import type { SeedAccount } from './seed/types';
import { defaultDemoPassword, readSettings, type ServerSettings } from './settings';
import { copyData } from './store/copy';

/** The demo people who live here, whatever the settings say by now. */
async function demoPeople({ platform }: RunningPlatform): Promise<SeedAccount[]> {
  const records = await Promise.all(demoAccounts.map(({ uid }) => platform.documents.get(`users/${uid}`)));
  return demoAccounts.filter((_, at) => records[at]);
}

function welcome(
  settings: ServerSettings,
  accounts: SeedAccount[],
  { port, passwordHolds, outbox }: RunningPlatform,
): void {
  const host = ['127.0.0.1', '0.0.0.0', '::'].includes(settings.host) ? 'localhost' : settings.host;
  const width = Math.max(0, ...accounts.map(({ email }) => email.length));
  const own = `http://${host}:${port}`;
  const address = settings.address ?? own;
  const lines = accounts.map(
    ({ email, name, note }) => `    ${email.padEnd(width)}  ${name}${note ? `, ${note}` : ''}`,
  );
  const password = passwordHolds ? settings.demoPassword : 'the one of this data folder’s first start';
  const signIn = `Sign in as one of these people (password: ${password}):\n${lines.join('\n')}`;
  const signUp = 'Sign up there, then make yourself its administrator: npm run administrator -- YOUR@MAIL';
  const known =
    accounts.length &&
    settings.demoPassword === defaultDemoPassword &&
    (settings.address || settings.host !== '127.0.0.1')
      ? `\n\n  ${settings.address ? 'Nobody' : 'From elsewhere nobody'} signs in with this password, since everybody knows it: DEMO_PASSWORD sets another.`
      : '';
  console.log(`
  The platform is running:  ${address}${settings.address ? `  (here: ${own})` : ''}

  ${accounts.length ? signIn : signUp}${known}

  ${settings.mail ? 'Mails leave by the server in SMTP; the last ones' : 'Mails that the platform sends'} are at ${address}${outbox}
  Everything is kept in ${settings.dataDir}
  Ctrl+C stops it.
`);
}

/** The first signal ends in good order; a second one does not wait. */
function stopOnSignal(running: RunningPlatform): void {
  let stopping = false;
  const stop = () => {
    if (stopping) process.exit(1);
    stopping = true;
    running.close().then(
      () => process.exit(0),
      (error: unknown) => {
        console.error(error);
        process.exit(1);
      },
    );
  };
  process.on('SIGTERM', stop).on('SIGINT', stop);
}

/**
 * The last wall. What fails in one person's work is caught where it happens; if ever it is not, it is reported
 * here, and the others go on. What they stored is safe either way: each write is kept whole or not at all.
 */
function surviveFailures(): void {
  // Nobody reads any more: reporting that would fail again, for ever.
  for (const out of [process.stdout, process.stderr]) out.on('error', () => undefined);
  for (const kind of ['uncaughtException', 'unhandledRejection'])
    process.on(kind, (error: unknown) => console.error('A failure that nobody caught:', error));
}

/** A process of its own: a crowd in the rooms takes nothing from who reads and saves, and the other way round. */
const startRooms: StartRooms = (_platform, backend, key) => startRoomsBeside({ backend, key });

try {
  const settings = readSettings(process.env);
  const { from } = parseArgs({ options: { from: { type: 'string' } }, strict: false }).values;
  if (typeof from === 'string') await copyData(from, settings.dataDir);
  const seed = () => (settings.withoutPeople ? withoutPeople(createSeed()) : createSeed());
  const running = await startPlatform(settings, seed, startRooms);
  surviveFailures();
  keepOpenDay(running.platform.documents);
  keepBeachLight(running.platform.documents);
  stopOnSignal(running);
  welcome(settings, await demoPeople(running), running);
  if (settings.address) watchReach(settings.address);
} catch (error) {
  giveUp(error);
}
