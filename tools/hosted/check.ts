/**
 * `npm run hosted:check`: tries on a hosted project that is still empty who may read and write which documents, with people
 * and records made for it, and clears up after itself.
 */
import { restOf } from '../../src/catalogue/halves';
import { openProject } from '../../server/hosted/project';
import {
  differences,
  documentsThere,
  hidden,
  reads,
  steps,
  writes,
  type Played,
} from '../../server/rules/cases';
import { stop } from '../hosting/command';

const { auth, documents, settings } = openProject();
const { projectId: project, apiKey } = settings;
if (!project || !apiKey) stop('The project’s settings are missing: npm run hosted:config writes them.');
if ((await documents.list('events')).size)
  stop('There is a world already: check the rules before it is planted.');

const service = process.env.FIREBASE_AUTH_EMULATOR_HOST;
const root = `${service ? `http://${service}/` : 'https://'}identitytoolkit.googleapis.com/v1/accounts`;
const store = process.env.FIRESTORE_EMULATOR_HOST;

async function signIn(uid: string): Promise<string> {
  const token = await auth.createCustomToken(uid);
  const answer = await fetch(`${root}:signInWithCustomToken?key=${apiKey}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ token, returnSecureToken: true }),
  });
  if (!answer.ok) throw new Error(`Nobody can sign in: ${await answer.text()}`);
  return ((await answer.json()) as { idToken: string }).idToken;
}

const restore: Played['restore'] = (all) =>
  Promise.all(
    Object.entries(all).map(([path, fields]) =>
      fields ? documents.set(path, fields) : documents.remove(path),
    ),
  );

const named = [
  ...writes.flatMap(([, , , may, mayNot]) => [...may, ...mayNot]),
  ...[...steps, ...hidden].flatMap(([, , may, mayNot]) => [...may, ...mayNot]),
  ...reads.flatMap(([, may, mayNot]) => [...may, ...mayNot]),
];
const people = [...new Set(named)].filter(Boolean);
const tokens = new Map<string, string>();
let found: string[];
try {
  for (const uid of people) tokens.set(uid, await signIn(uid));
  await restore(documentsThere);
  found = await differences({
    address: store ? `http://${store}` : 'https://firestore.googleapis.com',
    project,
    tokenOf: (uid) => tokens.get(uid)!,
    restore,
    restOf,
  });
} finally {
  await restore(Object.fromEntries(Object.keys(documentsThere).map((path) => [path, undefined])));
  await auth.deleteUsers(people);
}
for (const one of found) console.error(`Not as it should be: ${one}`);
console.log(
  found.length ? `${found.length} differences.` : 'Everybody may do what they should, and nothing else.',
);
process.exit(found.length ? 1 : 0);
