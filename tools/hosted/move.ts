/**
 * `npm run hosted:move`: brings the data in DATA_DIR to a hosted project, people with their passwords. The platform must not
 * run on it meanwhile. What was moved before is replaced.
 */
import { bring } from '../../server/hosted/bring';
import { moveAccounts } from '../../server/hosted/moved-accounts';
import { openProject } from '../../server/hosted/project';
import { openStore } from '../../server/store';
import { settingsHere } from '../hosting/command';
import { storedWorld } from './stored-world';
import { endTrial } from './trial';
import { usualFiles } from './usual-files';

const { dataDir } = settingsHere();
const store = openStore(dataDir);
const project = openProject();
await endTrial(project);
const { accounts, files, ...world } = storedWorld(store, dataDir);
const left = await moveAccounts(project.auth, accounts);
for (const who of left) console.error(`Stays behind: ${who}`);
// What somebody stored in the place of a usual file comes after it.
await bring(project, { documents: [], realtime: [], files: usualFiles() });
await bring(project, { ...world, files });
await store.close();
console.log(`Moved ${accounts.length - left.length} people and their world.`);
process.exit(left.length ? 1 : 0);
