/**
 * `npm run hosted:check`: tries on a hosted project that is still empty who may read and write which documents, values and
 * files, with people and records made for it, and clears up after itself.
 */
import { setLogLevel } from 'firebase/app';
import { restOf } from '../../src/catalogue/halves';
import { People } from '../../server/hosted/people';
import { openProject } from '../../server/hosted/project';
import { differences, differencesBesideDoor, documentsThere, type Played } from '../../server/rules/cases';
import { stop } from '../hosting/command';
import { beginTrial, endTrial, triedAs } from './trial';

// The SDK tells of every refusal, and there are hundreds.
setLogLevel('silent');
const project = openProject();
const { auth, documents, realtime, files, settings } = project;
const { projectId, apiKey } = settings;
if (!projectId || !apiKey) stop('The project’s settings are missing: npm run hosted:config writes them.');
// One that was cut off has left its world behind.
await endTrial(project);
if ((await documents.list('events')).size)
  stop('There is a world already: check the rules before it is planted.');

const store = process.env.FIRESTORE_EMULATOR_HOST;
const people = new People(auth, settings);

const restore: Played['restore'] = (all) =>
  Promise.all(
    Object.entries(all).map(([path, fields]) =>
      fields ? documents.set(path, fields) : documents.remove(path),
    ),
  );

const tokens = new Map<string, string>();
let found: string[];
try {
  await beginTrial(project);
  for (const uid of triedAs) tokens.set(uid, await people.tokenOf(uid));
  await restore(documentsThere);
  found = await differences({
    address: store ? `http://${store}` : 'https://firestore.googleapis.com',
    project: projectId,
    tokenOf: (uid) => tokens.get(uid)!,
    restore,
    restOf,
  });
  found.push(...(await differencesBesideDoor({ documents, realtime, files, pageOf: people.pageOf })));
} finally {
  await endTrial(project);
}
for (const one of found) console.error(`Not as it should be: ${one}`);
console.log(
  found.length ? `${found.length} differences.` : 'Everybody may do what they should, and nothing else.',
);
process.exit(found.length ? 1 : 0);
