import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import type { IncomingMessage } from 'node:http';
import type { Platform, RequestHandler } from '../contracts';
import { HttpFault, answer, parseObject, readBody, sendJson } from '../web/http';
import { readForm } from './form';
import { Reply, findFunction, type Call, type Project } from './registry';

const projects: Project[] = ['main', 'wallet'];
const largestForm = 50 * 2 ** 20;

/** Loads every file of the functions' folders: adding a function is adding a file. */
async function loadAll(): Promise<void> {
  for (const project of projects) {
    const folder = fileURLToPath(new URL(project, import.meta.url));
    if (!existsSync(folder)) continue;
    const files = readdirSync(folder).filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'));
    await Promise.all(files.map((file) => import(pathToFileURL(join(folder, file)).href)));
  }
}

/** Answers `/functions/{project}/{function}`. */
export async function createFunctions(platform: Platform): Promise<RequestHandler> {
  await loadAll();
  return (request, response, url) => {
    const match = /^\/functions\/(\w+)(\/.+)$/.exec(url.pathname);
    if (!match) return false;
    return answer(request, response, async () => {
      const found = findFunction(match[1]!, match[2]!);
      if (!found) throw new HttpFault(404, 'There is no such function.');
      if (request.method !== found.method) throw new HttpFault(405, `Use ${found.method}.`);
      const result = await found.run(callOf(platform, request, url));
      if (!(result instanceof Reply)) return sendJson(response, result ?? {});
      response.writeHead(200, { 'Content-Type': result.type, 'Cache-Control': 'no-store' }).end(result.body);
    });
  };
}

function callOf(platform: Platform, request: IncomingMessage, url: URL): Call {
  const caller = platform.accounts.callerOf(request);
  const query = url.searchParams;
  return {
    platform,
    request,
    caller,
    query,
    need: (name) => {
      const value = query.get(name);
      if (!value) throw new HttpFault(400, `The parameter ${name} is missing.`);
      return value;
    },
    signedIn: (guests) => {
      if (!caller || (caller.guest && !guests)) throw new HttpFault(401, 'Sign in first.');
      return caller;
    },
    json: async () => parseObject(await readBody(request)),
    form: async () => readForm(await readBody(request, largestForm), request.headers['content-type']),
  };
}
