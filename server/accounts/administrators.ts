import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Documents, RequestHandler } from '../contracts';
import { isSameSecret } from '../same-secret';
import { HttpFault, answer, parseObject, readBody, sendJson } from '../web/http';
import type { AccountRecords } from './records';

export const ADMINISTRATORS = '/administrators';

/** Whoever can read the data folder has its key, and says by it who else runs the platform. */
export function serveAdministrators(
  documents: Documents,
  accounts: AccountRecords,
  key: string,
): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== ADMINISTRATORS) return false;
    return answer(request, response, async () => {
      if (request.method !== 'POST' || !isSameSecret(request.headers.authorization ?? '', `Bearer ${key}`))
        throw new HttpFault(403, 'Only who runs this machine names administrators.');
      const { email } = parseObject(await readBody(request, 1000));
      const account = accounts.byEmail(String(email));
      if (!account) throw new HttpFault(404, 'Nobody has signed up with this address.');
      await nameAdministrator(documents, account.uid);
      sendJson(response, {});
    });
  };
}

/** From now on somebody runs the platform. */
export const nameAdministrator = (documents: Documents, uid: string): Promise<void> =>
  documents.transact(`events/${DEFAULT_WORLD}`, (world) => {
    const admins = Array.isArray(world?.admins) ? world.admins : [];
    return { ...world, admins: [...new Set([...admins, uid])] };
  });
