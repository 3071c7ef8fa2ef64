/*
 * Starts the hosted server: settings and project come first, then the accounts and stores built on
 * them, then the container that answers requests. The accounts and the door work on documents as
 * they are stored, while the container and the two seeds get them through `inTodaysForm`.
 */
import { serveDoor } from '../door';
import { keepBeachLight } from '../seed/beach-light';
import { keepOpenDay } from '../seed/open-day';
import { readSettings } from '../settings';
import { hostedAccounts } from './accounts';
import { startContainer } from './container';
import { namesOfPages } from './pages-host';
import { openProject } from './project';
import { inTodaysForm } from './today';

const settings = readSettings(process.env);
const { auth, documents: stored, realtime, files, settings: project } = openProject();
const accounts = hostedAccounts(auth, stored, settings.mail);
const documents = inTodaysForm(stored);
const door = serveDoor({ documents: stored, realtime, files }, accounts.api);

const names = settings.address ? namesOfPages(settings.address, project.projectId ?? '') : [];
const running = await startContainer(settings, { documents, realtime, files, accounts, door, names });
// What fails in one person's work doesn't end that of the others.
for (const kind of ['uncaughtException', 'unhandledRejection'])
  process.on(kind, (error: unknown) => console.error('A failure that nobody caught:', error));
keepOpenDay(documents);
keepBeachLight(documents);
// The process ends only after the container has closed. A second SIGTERM finds no listener and
// ends it at once.
process.once('SIGTERM', () => void running.close().then(() => process.exit(0)));
console.log(`Answers on port ${running.port}.`);
