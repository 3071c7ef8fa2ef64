import { randomUUID } from 'node:crypto';
import { restOf } from '../../../src/catalogue';
import { fromFields } from '../../documents/value';
import { documentsThere, type Played } from '../../rules/cases';
import { unsignedToken } from '../../rules/testing';
import { partsOf } from '../halves';
import { setRules } from './documents';

/** The world of the cases of access on the emulator, under the hosted rules. */
export async function smallWorldOnEmulator(): Promise<Played> {
  const address = `http://${process.env.FIRESTORE_EMULATOR_HOST}`;
  const project = `demo-${randomUUID()}`;
  const root = `projects/${project}/databases/(default)/documents`;
  const restore: Played['restore'] = async (documents) => {
    const parts = Object.entries(documents).flatMap(([path, fields]) => partsOf(path, fields));
    const writes = parts.map(([path, fields]) => {
      const name = `${root}/${path}`;
      return fields ? { update: { name, fields: fromFields(fields) } } : { delete: name };
    });
    const [headers, body] = [{ Authorization: 'Bearer owner' }, JSON.stringify({ writes })];
    const answer = await fetch(`${address}/v1/${root}:commit`, { method: 'POST', headers, body });
    if (!answer.ok) throw new Error(await answer.text());
  };
  await setRules(project);
  await restore(documentsThere);
  // The emulator reads what a token says, and never looks at its signature.
  return { address, project, tokenOf: (uid) => unsignedToken(uid, project), restore, restOf };
}
