import { documents } from '../../src/catalogue';
import type { NpcDialog } from '../../src/model/npc';
import type { Documents } from '../contracts';
import { HttpFault } from '../web/http';

/**
 * What a character says: in the words of the company, where it has some of its own. Companies also list characters
 * whose talk is everybody's. Whatever the record says, it is the one that was asked for: what each has given is noted by
 * its id.
 */
export async function characterOf(
  store: Pick<Documents, 'get'>,
  id: string,
  company: string | undefined,
): Promise<NpcDialog> {
  const read = async (path: string) => (await store.get(path)) as NpcDialog | undefined;
  const own = company ? await read(documents.companyNpcs(company).at(id).path) : undefined;
  if (own && Array.isArray(own.questions)) return { ...own, id, company };
  const common = await read(documents.npcs().at(id).path);
  if (!common) throw new HttpFault(404, 'There is no such character.');
  return { ...common, id };
}
