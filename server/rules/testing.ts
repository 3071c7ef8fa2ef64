import { startService } from '../documents/testing/service';
import { documentsThere, type Played } from './cases';
import { documentRules } from './documents';

/** Our own document store under its rules, with the small world of the cases in it. */
export async function smallWorld() {
  const service = await startService(documentRules);
  const restore: Played['restore'] = (documents) =>
    service.api.step(async (step) => {
      for (const [path, fields] of Object.entries(documents))
        if (fields) step.set(path, fields);
        else step.remove(path);
    });
  await restore(documentsThere);
  return { ...service, restore };
}

export const callerOf = (uid: string) => (uid ? { uid, guest: !Number.isNaN(Number(uid)) } : undefined);
