/*
 * Opens a company for a person, who becomes its first worker and administrator. The company, the
 * worker's record and the person's own link to the company are written in one step, and the new id
 * is answered after it.
 */
import type { CompanyDocument } from '../../src/model/company';
import { newId } from '../../src/model/ids';
import { publicProfile, type UserRecord } from '../../src/model/user';
import type { Documents, Fields } from '../contracts';

/** A new company, which somebody runs who has signed up. Answers its id. */
export async function openCompany(documents: Documents, uid: string, name: string): Promise<string> {
  const id = newId();
  await documents.step(async (step) => {
    const stored = await step.get(`users/${uid}`);
    // Without a stored user both names become '' and the link at the end is left out.
    const person = { ...stored, uid } as UserRecord;
    const { full_name = '', profile_picture = '' } = person;
    const company: CompanyDocument = {
      dbId: id,
      name,
      workers: [{ uid, full_name, profile_picture, kind: 1, admin: true }],
      thumbnails: [],
      carvelosHide: false,
    };
    step.set(`companies/${id}`, company as Fields);
    step.set(`company-workers/${id}/workers/${uid}`, {
      ...publicProfile(person),
      kind: 1,
    } as object as Fields);
    // The office leads there by itself.
    if (stored && !stored.company) step.update(`users/${uid}`, { company: id });
  });
  return id;
}
