import { startService } from '../documents/testing/service';
import { documentsThere, valueThere, type Played } from './cases';
import { documentRules } from './documents';

/** Our own document store under its rules, with the small world of the cases in it. */
export async function smallWorld() {
  const service = await startService(documentRules, valueThere);
  const restore: Played['restore'] = (documents) =>
    service.api.step(async (step) => {
      for (const [path, fields] of Object.entries(documents))
        if (fields) step.set(path, fields);
        else step.remove(path);
    });
  await restore(documentsThere);
  return { ...service, restore };
}

const inUrl = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url');

/** In the form of the hosted accounts' own. */
export function unsignedToken(uid: string, project = 'demo'): string {
  const issuer = { iss: `https://securetoken.google.com/${project}`, aud: project };
  const times = { iat: 1, auth_time: 1, exp: 4e9 };
  const firebase = { sign_in_provider: 'custom', identities: {} };
  return `${inUrl({ alg: 'none' })}.${inUrl({ sub: uid, user_id: uid, ...issuer, ...times, firebase })}.`;
}
