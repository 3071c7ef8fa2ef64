import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Documents, RequestHandler } from '../contracts';
import { isSameSecret } from '../same-secret';
import { HttpFault, answer, parseObject, readBody, sendJson } from '../web/http';
import { openCompany } from './companies';
import type { AccountRecords } from './records';

export const ADMINISTRATORS = '/administrators';
export const COMPANIES = '/companies';

/** What whoever runs this machine does for somebody who has signed up. */
const deeds: Record<string, (documents: Documents, uid: string, name: string) => Promise<unknown>> = {
  [ADMINISTRATORS]: (documents, uid) => nameAdministrator(documents, uid),
  [COMPANIES]: openCompany,
};

/** Whoever can read the data folder has its key, and says by it who else runs the platform, or a company on it. */
export function serveAdministrators(
  documents: Documents,
  accounts: AccountRecords,
  key: string,
): RequestHandler {
  return (request, response, url) => {
    const deed = Object.hasOwn(deeds, url.pathname) && deeds[url.pathname];
    if (!deed || request.method !== 'POST') return false;
    return answer(request, response, async () => {
      if (!isSameSecret(request.headers.authorization ?? '', `Bearer ${key}`))
        throw new HttpFault(403, 'Only who runs this machine asks for this.');
      const { email, name } = parseObject(await readBody(request, 1000));
      const account = accounts.byEmail(String(email));
      if (!account) throw new HttpFault(404, 'Nobody has signed up with this address.');
      sendJson(response, { id: await deed(documents, account.uid, String(name)) });
    });
  };
}

/** From now on somebody runs the platform. */
export const nameAdministrator = (documents: Documents, uid: string): Promise<void> =>
  documents.transact(`events/${DEFAULT_WORLD}`, (world) => {
    const admins = Array.isArray(world?.admins) ? world.admins : [];
    return { ...world, admins: [...new Set([...admins, uid])] };
  });
