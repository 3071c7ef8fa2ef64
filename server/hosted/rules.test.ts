import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { beforeAll, expect, test } from 'vitest';
import { restOf } from '../../src/catalogue';
import { fromFields } from '../documents/value';
import { differences, documentsThere, mayRead, type Played } from '../rules/cases';
import { partsOf } from './halves';

const address = `http://${process.env.FIRESTORE_EMULATOR_HOST}`;
const project = `demo-${randomUUID()}`;
const root = `projects/${project}/databases/(default)/documents`;

async function asOwner(method: string, path: string, body: object): Promise<void> {
  const headers = { Authorization: 'Bearer owner' };
  const answer = await fetch(address + path, { method, headers, body: JSON.stringify(body) });
  if (!answer.ok) throw new Error(await answer.text());
}

const restore: Played['restore'] = (documents) => {
  const parts = Object.entries(documents).flatMap(([path, fields]) => partsOf(path, fields));
  const writes = parts.map(([path, fields]) => {
    const name = `${root}/${path}`;
    return fields ? { update: { name, fields: fromFields(fields) } } : { delete: name };
  });
  return asOwner('POST', `/v1/${root}:commit`, { writes });
};

const inUrl = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');

/** The emulator reads what a token says, and never looks at its signature. */
function tokenOf(uid: string): string {
  const issuer = { iss: `https://securetoken.google.com/${project}`, aud: project };
  const times = { iat: 1, auth_time: 1, exp: 4e9 };
  const firebase = { sign_in_provider: 'custom', identities: {} };
  return `${inUrl({ alg: 'none' })}.${inUrl({ sub: uid, user_id: uid, ...issuer, ...times, firebase })}.`;
}

const store: Played = { address, project, tokenOf, restore, restOf };

beforeAll(async () => {
  const content = await readFile('hosted/firestore.rules', 'utf8');
  const rules = { files: [{ name: 'firestore.rules', content }] };
  await asOwner('PUT', `/emulator/v1/projects/${project}:securityRules`, { rules });
  await restore(documentsThere);
});

test('the hosted store lets everybody do what they may, and nothing else', async () => {
  expect(await differences(store)).toEqual([]);
});

test.each([
  ['loveOnEvent/7/users-rest', 'eva'],
  ['roomObjects/1/itens-rest', 'rita'],
  ['company-workers/ACME/workers-rest', 'carla'],
])('%s is listed for who runs the place', async (place, who) => {
  expect(await Promise.all([who, 'ana'].map((one) => mayRead(store, one, place)))).toEqual([true, false]);
});
