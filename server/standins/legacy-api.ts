import type { IncomingMessage } from 'node:http';
import type { Platform, RequestHandler } from '../contracts';
import { receiveForm } from '../functions/form';
import { HttpFault, answer, sendText } from '../web/http';

export const legacyApi = '/legacy';
const largestPicture = 20 * 2 ** 20;

/**
 * Plays the older interface for accounts and pictures, as far as pages use it: it stores a picture and answers its
 * address. Its tokens mean nothing here, so the session's cookie alone says who sends.
 */
export function serveLegacyApi({ accounts, files }: Platform): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== `${legacyApi}/users/mediaSave`) return false;
    return answer(request, response, async () => {
      const caller = await accounts.callerOf(withoutToken(request));
      if (request.method !== 'POST') throw new HttpFault(405, 'Use POST.');
      if (!caller) throw new HttpFault(401, 'Sign in first.');
      const picture = (await receiveForm(request, largestPicture, caller.uid)).files.get('file');
      if (!picture?.type.startsWith('image/')) throw new HttpFault(400, 'A picture is needed.');
      const name = url.searchParams.get('filename') || 'picture';
      const place = `userprofile/${caller.uid}/${name.replaceAll('/', '_')}`;
      sendText(response, await files.put(place, picture, picture.type));
    });
  };
}

const withoutToken = ({ headers, socket }: IncomingMessage) =>
  ({ headers: { ...headers, authorization: undefined }, socket }) as IncomingMessage;
