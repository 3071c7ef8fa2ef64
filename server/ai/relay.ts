import type { Platform, RequestHandler } from '../contracts';
import { readForm } from '../functions/form';
import { HttpFault, answer, machineOf, parseObject, readBody } from '../web/http';
import { countAsked } from './patience';
import { aiOf } from './service';

/** What world pages may ask: a thought, their user's words as text, and a text as words. */
const OPEN: Record<string, Service> = {
  '/v1/chat/completions': { largest: 64_000, read: thought, gives: /^application\/json/ },
  '/v1/audio/speech': { largest: 16_000, read: speech, gives: /^audio\// },
  '/v1/audio/transcriptions': { largest: 8 * 2 ** 20, read: recording, gives: /^application\/json/ },
};

interface Service {
  /** In bytes. */
  largest: number;
  /** What goes on to the service: the fields that pages use, and no more of each than they need. */
  read(bytes: Buffer, type: string): object;
  /** Anything else would be shown to the page's user as if it came from us. */
  gives: RegExp;
}

/** `/ai/v1/…`: pages ask here with the short-lived key that `getKey` gives them. The service's own key stays here. */
export function serveAi(platform: Platform): RequestHandler {
  const { accounts } = platform;
  return (request, response, url) => {
    if (!url.pathname.startsWith('/ai/')) return false;
    return answer(request, response, async () => {
      const path = url.pathname.slice('/ai'.length);
      const service = Object.hasOwn(OPEN, path) ? OPEN[path] : undefined;
      if (!service || request.method !== 'POST') throw new HttpFault(404, 'There is no such service.');
      const key = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
      const caller = key ? accounts.ownerOfServiceKey(key) : undefined;
      if (!caller) throw new HttpFault(401, 'Ask for a key first.');
      countAsked(caller, machineOf(request));
      const type = request.headers['content-type'] ?? '';
      const body = service.read(await readBody(request, service.largest), type);
      const isForm = body instanceof Uint8Array;
      const reply = await aiOf(platform)({ method: 'POST', path, body, type: isForm ? type : undefined });
      if (reply.status !== 200 || !service.gives.test(reply.type)) {
        console.error(`The service for ${path} answered ${reply.status}.`);
        // Its own words may repeat what it was asked with.
        throw new HttpFault(reply.status >= 400 ? reply.status : 502, 'The service has no answer.');
      }
      response.writeHead(200, { 'Content-Type': reply.type, 'Cache-Control': 'no-store' });
      response.end(reply.body);
    });
  };
}

const tooMuch = () => new HttpFault(400, 'This is not what the service is asked.');

/** The newest messages count; the character's own words come first. */
const MOST_MESSAGES = 60;
const ROLES = ['system', 'user', 'assistant'];

function thought(bytes: Buffer): object {
  const { messages } = parseObject(bytes);
  if (!Array.isArray(messages) || messages.length > MOST_MESSAGES) throw tooMuch();
  const said = (messages as ({ role?: unknown; content?: unknown } | null)[]).map((one) => {
    const { role, content } = one ?? {};
    if (!ROLES.includes(role as string) || typeof content !== 'string') throw tooMuch();
    return { role, content };
  });
  return { model: 'gpt-4o', messages: said, max_tokens: 1000 };
}

const LONGEST_LINE = 4096;

function speech(bytes: Buffer): object {
  const { input, voice } = parseObject(bytes);
  if (typeof input !== 'string' || input.length > LONGEST_LINE || typeof voice !== 'string') throw tooMuch();
  return { model: 'tts-1', voice: voice.slice(0, 40), input };
}

function recording(bytes: Buffer, type: string): object {
  if (!type.startsWith('multipart/')) throw tooMuch();
  const { fields, files } = readForm(bytes, type);
  const isUsual = fields.get('model') === 'whisper-1' && fields.size === 1 && files.size === 1;
  if (!isUsual || !files.has('file')) throw tooMuch();
  return bytes;
}
