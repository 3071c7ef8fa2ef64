/** `npm run hosted:plant`: fills a hosted project with the demo world. `DEMO_PEOPLE=no` leaves out who lives in it. */
import { AccountFault } from '../../server/accounts/service';
import { hostedAccounts } from '../../server/hosted/accounts';
import { bring } from '../../server/hosted/bring';
import { openProject } from '../../server/hosted/project';
import { createSeed } from '../../server/seed';
import { withoutPeople } from '../../server/seed/without-people';
import { defaultDemoPassword } from '../../server/settings';
import { settingsHere, stop } from '../hosting/command';
import { drawAssets } from '../setup.mjs';
import { endTrial } from './trial';
import { usualFiles } from './usual-files';

const { demoPassword: password, withoutPeople: empty } = settingsHere();
// Stops before the project is opened, so a refused run has changed nothing there. Without people
// the password isn't checked.
if (!empty && password === defaultDemoPassword)
  stop('Everybody knows the usual password: choose one with DEMO_PASSWORD, or plant with DEMO_PEOPLE=no.');

await drawAssets();
const project = openProject();
// Has to come before planting: it removes documents and files by path, and would take planted ones
// that share a path with the trial's.
await endTrial(project);
const { api } = hostedAccounts(project.auth, project.documents, undefined);
const { accounts, ...world } = empty ? withoutPeople(createSeed()) : createSeed();
// One account after the other; any error but an AccountFault ends the run before the world is
// brought.
for (const { uid, email, name } of accounts)
  await api.create({ uid, email, name, password }).catch((error: unknown) => {
    // From a planting that was cut off.
    if (!(error instanceof AccountFault)) throw error;
  });
// files stands after the spread, so it wins over an entry of that name in world.
await bring(project, { ...world, files: usualFiles() });
console.log(`Planted ${world.documents.size} documents and ${accounts.length} people.`);
process.exit(0);
