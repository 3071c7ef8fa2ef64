/*
 * Answers the catalogue's functions over HTTP. All function modules are imported before the
 * handler exists. For each request the handler checks the path against the catalogue, then `run`
 * looks up the definition, checks the method and who asks, reads the question and writes the
 * result in the form the catalogue names. The body is read last, so a request refused earlier
 * costs no upload. Refusals are thrown as `HttpFault` inside the callback of `answer`.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import type { IncomingMessage, ServerResponse } from 'node:http';
import {
  WrongQuestion,
  functions,
  projectOf,
  readQuestion,
  type FunctionName,
  type Question,
} from '../../src/catalogue';
import type { Platform, RequestHandler } from '../contracts';
import { FROM_STRANGERS } from '../fairness/many';
import {
  HttpFault,
  answer,
  isMeant,
  machineOf,
  parseObject,
  readBody,
  sendJson,
  sendText,
} from '../web/http';
import { receiveForm, type Form } from './form';
import { Reply, findFunction, type Call } from './registry';

/** Most that those may send of whom it is known who they are, in bytes. */
const largest = { json: 1_000_000, form: 50 * 2 ** 20 };

/** Loads every file of the functions' folders: adding a function is adding a file. */
export async function loadFunctions(): Promise<void> {
  for (const project of ['main', 'wallet']) {
    const folder = fileURLToPath(new URL(project, import.meta.url));
    // Tests lie beside the functions and must not be loaded by a running server. Folders such as
    // `things` fall out too, having no `.ts` at their end.
    const files = readdirSync(folder).filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'));
    await Promise.all(files.map((file) => import(pathToFileURL(join(folder, file)).href)));
  }
}

/** Answers `/functions/{project}/{function}`. */
export async function createFunctions(platform: Platform): Promise<RequestHandler> {
  await loadFunctions();
  return (request, response, url) => {
    const [, project, name] = /^\/functions\/(\w+)\/(.+)$/.exec(url.pathname) ?? [];
    // Paths that are not of this form are declined before the response is touched.
    if (name === undefined) return false;
    return answer(request, response, async () => {
      if (!isDeclared(name) || projectOf(name) !== project)
        throw new HttpFault(404, 'There is no such function.', 'outdated');
      await run(platform, name, request, response, url);
    });
  };
}

/**
 * Asks for own keys only, so that `toString` or `constructor` doesn't pass for a function.
 */
const isDeclared = (name: string): name is FunctionName => Object.hasOwn(functions, name);

async function run(
  platform: Platform,
  name: FunctionName,
  request: IncomingMessage,
  response: ServerResponse,
  url: URL,
): Promise<void> {
  const define = findFunction(name);
  // The catalogue declares this name, but none of the loaded modules has defined it.
  if (!define) throw new HttpFault(501, 'This function is not there yet.');
  const { method, answer: form } = functions[name];
  if (request.method !== method) throw new HttpFault(405, `Use ${method}.`);
  const call = await callOf(platform, request);
  if (call.caller && !functions[name].tells && !isMeant(request))
    throw new HttpFault(403, 'Only a script asks for that in the name of its user.', 'outdated');
  const result: unknown = await define(await questionOf(name, call, url), call);
  if (result instanceof Reply)
    response.writeHead(200, { 'Content-Type': result.type, 'Cache-Control': 'no-store' }).end(result.body);
  else if (form.as === 'text') sendText(response, String(result));
  else sendJson(response, result ?? {});
}

async function questionOf<F extends FunctionName>(
  name: F,
  { request, caller }: Call,
  url: URL,
): Promise<Question<F>> {
  const { body } = functions[name];
  // A known caller may send 1,000,000 bytes of JSON or 52,428,800 of a form; others have the limit
  // for strangers.
  const limit = caller && body ? largest[body] : FROM_STRANGERS;
  const sent = !body
    ? Object.fromEntries(url.searchParams)
    : body === 'json'
      ? parseObject(await readBody(request, limit))
      : entriesOf(await receiveForm(request, limit, caller?.uid ?? machineOf(request)));
  try {
    return readQuestion(functions[name], sent) as Question<F>;
  } catch (error) {
    // Only a question that doesn't fit its declaration is the asker's mistake. Other errors go on
    // as they are.
    throw error instanceof WrongQuestion ? new HttpFault(400, error.message, error.reason) : error;
  }
}

/**
 * Files come after fields, so a file takes the place of a field with the same name.
 */
const entriesOf = ({ fields, files }: Form): Record<string, string | Blob> =>
  Object.fromEntries<string | Blob>([...fields, ...files]);

async function callOf(platform: Platform, request: IncomingMessage): Promise<Call> {
  const caller = await platform.accounts.callerOf(request);
  return {
    platform,
    request,
    caller,
    // Without an argument guests are refused like strangers; a text such as 'guests too' lets them
    // in. The caller was looked up once, so asking repeatedly costs nothing.
    signedIn: (guests) => {
      if (!caller || (caller.guest && !guests)) throw new HttpFault(401, 'Sign in first.');
      return caller;
    },
    // `holds` carries a type and no value: what the store returns is not checked against it.
    read: async <T>({ path }: { path: string; holds?: T }) =>
      (await platform.documents.get(path)) as T | undefined,
  };
}
