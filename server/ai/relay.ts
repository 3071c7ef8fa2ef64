import { Attempts } from '../accounts/attempts';
import type { Platform, RequestHandler } from '../contracts';
import { HttpFault, answer, parseObject, readBody } from '../web/http';
import { aiOf } from './service';

/** What world pages may ask: a thought, their user's words as text, and a text as words. */
const OPEN = new Set(['/v1/chat/completions', '/v1/audio/transcriptions', '/v1/audio/speech']);
const LARGEST_RECORDING = 25 * 2 ** 20;
const asked = new Attempts(60, 60_000);

/** `/ai/v1/…`: pages ask here with the short-lived key that `getKey` gives them. The service's own key stays here. */
export function serveAi(platform: Platform): RequestHandler {
  const { accounts } = platform;
  return (request, response, url) => {
    if (!url.pathname.startsWith('/ai/')) return false;
    return answer(request, response, async () => {
      const path = url.pathname.slice('/ai'.length);
      if (!OPEN.has(path) || request.method !== 'POST') throw new HttpFault(404, 'There is no such service.');
      const key = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
      const caller = key ? accounts.ownerOfServiceKey(key) : undefined;
      if (!caller) throw new HttpFault(401, 'Ask for a key first.');
      if (asked.tooMany(caller.uid)) throw new HttpFault(429, 'That is a lot of questions. Wait a minute.');
      asked.count(caller.uid);
      const bytes = await readBody(request, LARGEST_RECORDING);
      const type = request.headers['content-type'];
      const isForm = type?.startsWith('multipart/');
      const body = isForm ? bytes : parseObject(bytes);
      const reply = await aiOf(platform)({ method: 'POST', path, body, type: isForm ? type : undefined });
      response.writeHead(reply.status, { 'Content-Type': reply.type, 'Cache-Control': 'no-store' });
      response.end(reply.body);
    });
  };
}
