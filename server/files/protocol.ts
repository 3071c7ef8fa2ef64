/*
 * Speaks the storage protocol of the Firebase SDK. serveFiles() picks out the addresses it knows,
 * serve() finds the caller, and the path then decides: with a name in it, one() handles metadata,
 * changes, deletion and downloads; without, list() or take() does. Refusals are thrown as
 * HttpFault from any depth. The rules are asked before a missing file is admitted, so that an
 * answer doesn't betray what exists to those who may not know.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Accounts, Caller, RequestHandler } from '../contracts';
import { MOST } from '../fairness/many';
import { DiskFull } from '../store';
import { contentTypeOf } from '../web/content-types';
import { HttpFault, answer, machineOf, parseObject, readBody, sendJson } from '../web/http';
import { sendPacked } from '../web/send-packed';
import type { FileRules } from '../rules/files';
import { isSameSecret } from '../same-secret';
import { defaultFile } from './defaults';
import { storagePath } from './names';
import type { FileRecords, MayReplace, StoredFile } from './records';
import { safeHeaders } from './safe-headers';
import { describe, type Uploads } from './uploads';

export interface FileSurroundings {
  records: FileRecords;
  uploads: Uploads;
  accounts: Accounts;
  rules: FileRules;
  /** Where the files lie that every world starts with. */
  defaults: string;
}

interface Call {
  request: IncomingMessage;
  response: ServerResponse;
  url: URL;
  bucket: string;
  caller: Caller | undefined;
}

/** Answers the file part of the backend's SDK, downloads included. */
export function serveFiles(around: FileSurroundings): RequestHandler {
  return (request, response, url) => {
    // The name is still encoded here: `/v0/b/virtual-worlds/o/icons%2Ffire.png` gives
    // `icons%2Ffire.png`. Both `/o` and `/o/` count as having no name.
    const match = /^\/v0\/b\/([^/]+)\/o(?:\/(.*))?$/.exec(url.pathname);
    if (!match) return false;
    return answer(request, response, async () => {
      try {
        await serve(around, request, response, url, match[1]!, match[2]);
      } catch (error) {
        // The word at which the SDK gives up: others it would try again for minutes.
        if (error instanceof DiskFull || (error as NodeJS.ErrnoException).code === 'ENOSPC') {
          throw new HttpFault(402, 'The disk is full.');
        }
        throw error;
      }
    });
  };
}

async function serve(
  around: FileSurroundings,
  request: IncomingMessage,
  response: ServerResponse,
  url: URL,
  bucket: string,
  name: string | undefined,
): Promise<void> {
  const call = { request, response, url, bucket, caller: await around.accounts.callerOf(request) };
  // Decoding comes before the check, so a `%2F..%2F` is seen as a climbing part and refused.
  if (name) return one(around, call, storagePath(decode(name)));
  if (request.method === 'GET') return list(around, call);
  if (request.method === 'POST') return take(around, call);
  throw new HttpFault(405, 'Use GET or POST.');
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    // A broken escape such as `%zz` makes decodeURIComponent throw; it is the sender's mistake,
    // hence 400.
    throw new HttpFault(400, 'The address is malformed.');
  }
}

async function one(around: FileSurroundings, call: Call, path: string): Promise<void> {
  const { request, response, url, bucket, caller } = call;
  const { records, rules } = around;
  if ((request.method === 'GET' || request.method === 'HEAD') && url.searchParams.get('alt') === 'media') {
    return download(around, call, path);
  }
  const file = records.get(path);
  if (request.method === 'GET') {
    // Comes before the 404 below, so who may not read can't find out whether the file is there.
    if (!rules.mayRead(caller, path)) refuse(caller);
    if (file) return sendJson(response, metadata(bucket, path, file));
    const usual = await defaultFile(around.defaults, path);
    if (!usual) throw new HttpFault(404, 'Not Found.');
    const { size, changed } = usual;
    // A default file has no record, so one is made up from what the disk says. Its token is no
    // secret: download() answers default files before it looks at a token.
    const known = {
      blob: '',
      size,
      token: 'default',
      type: contentTypeOf(path),
      created: changed,
      updated: changed,
    };
    return sendJson(response, metadata(bucket, path, known));
  }
  if (!rules.mayWrite(caller, path, file)) refuse(caller);
  if (!file) throw new HttpFault(404, 'Not Found.');
  if (request.method === 'DELETE') {
    await records.remove(path);
    response.writeHead(204).end();
  } else if (request.method === 'PATCH') {
    const about = parseObject(await readBody(request, MOST.label));
    // A type that is missing or isn't text leaves the old one in place.
    const type = typeof about.contentType === 'string' ? about.contentType : file.type;
    const payer = { caller, machine: machineOf(request) };
    // The old record is spread first, so whatever describe() doesn't name stays as it was.
    await records.change(path, { ...file, ...describe(about), type }, payer);
    // Read anew, because change() sets the time of the update on its own copy.
    sendJson(response, metadata(bucket, path, records.get(path)!));
  } else throw new HttpFault(405, 'Use GET, PATCH or DELETE.');
}

function refuse(caller: Caller | undefined): never {
  // 401 is for callers who aren't signed in, 403 for those who are but lack the right. The return
  // type `never` lets TypeScript know that a caller exists after the check in take().
  throw new HttpFault(caller ? 403 : 401, 'Permission denied.');
}

async function download(
  { records, rules, defaults }: FileSurroundings,
  call: Call,
  path: string,
): Promise<void> {
  const { request, response, url, caller } = call;
  const file = records.get(path);
  if (!file) {
    // Default files are open to everybody: neither token nor rules are asked. Their etag joins
    // size and time of change in base 36, so 12 bytes begin with "c".
    const usual = await defaultFile(defaults, path);
    if (!usual) throw new HttpFault(404, 'Not Found.');
    return sendPacked(request, response, {
      path: usual.place,
      size: usual.size,
      etag: `"${usual.size.toString(36)}-${Math.round(usual.changed).toString(36)}"`,
      headers: safeHeaders(contentTypeOf(path), 'public, max-age=3600'),
    });
  }
  // Whoever may not see a file hears the same where there is none.
  if (!isSameSecret(url.searchParams.get('token') ?? '', file.token) && !rules.mayRead(caller, path))
    throw new HttpFault(404, 'Not Found.');
  // keep() gives each stored version a fresh blob name, so the name can serve as etag: replaced
  // bytes get another one.
  return sendPacked(request, response, {
    path: records.bytesOf(file),
    size: file.size,
    etag: `"${file.blob}"`,
    headers: safeHeaders(file.type, file.cacheControl),
  });
}

async function take(around: FileSurroundings, call: Call): Promise<void> {
  const { uploads, rules, records, defaults } = around;
  // Asked when the bytes have arrived, not now, with the record present at that moment. Somebody
  // else may have stored a file there meanwhile; where there is none, the check at the start of
  // the upload is enough.
  const mayReplace =
    ({ path, caller }: { path: string; caller: Caller }): MayReplace =>
    (present) =>
      !present || rules.mayWrite(caller, path, present);
  const { request, response, url, bucket, caller } = call;
  // Requests that continue an upload must name the file too: an empty name is refused with a 400.
  const path = storagePath(url.searchParams.get('name') ?? '');
  const id = url.searchParams.get('upload_id');
  const command = String(request.headers['x-goog-upload-command'] ?? '');
  if (id && command === 'cancel') {
    await uploads.cancel(id);
    return sendJson(response, {});
  }
  if (id) {
    const finished = await uploads.proceed(id, command, request, response, mayReplace);
    // proceed() yields a record once the file is complete; until then the answer is an empty
    // object.
    return sendJson(response, finished ? metadata(bucket, path, finished) : {});
  }
  // A file that every world starts with is the platform's: replacing it is for who administers the place.
  const usual = records.get(path) ? undefined : await defaultFile(defaults, path);
  // The rules see the stored record, an empty object where only a default file exists, or
  // undefined where the path is free.
  if (!caller || !rules.mayWrite(caller, path, records.get(path) ?? (usual && {}))) refuse(caller);
  // Opens an upload in pieces, which later requests continue by upload_id. Without this command
  // the whole file is in the present request.
  if (command === 'start') return uploads.begin(request, response, url, path, caller);
  sendJson(
    response,
    metadata(bucket, path, await uploads.whole(request, path, caller, mayReplace({ path, caller }))),
  );
}

/**
 * Walks the sorted paths once and fills a page with files and folders, which share its limit.
 */
function list({ records, rules }: FileSurroundings, { response, url, caller }: Call): void {
  const prefix = url.searchParams.get('prefix') ?? '';
  if (!rules.mayList(caller, prefix)) refuse(caller);
  // A missing, zero or unreadable number counts as 1000, and 5000 is cut to 1000.
  const most = Math.min(Number(url.searchParams.get('maxResults')) || 1000, 1000);
  const folders = new Set<string>();
  const items: { name: string }[] = [];
  let last = '';
  let more = false;
  for (const name of records.paths(prefix, url.searchParams.get('pageToken') ?? '')) {
    // Only the presence of a delimiter matters; the cut is at a slash. With the prefix `a/`, the
    // path `a/sub/c.txt` yields the folder `a/sub/`.
    const slash = url.searchParams.has('delimiter') ? name.indexOf('/', prefix.length) : -1;
    // Stands before the test for a full page: further paths of a folder already named take no
    // room, but must move `last` on. Otherwise the next page would begin inside that folder and
    // name it again.
    if (slash !== -1 && folders.has(name.slice(0, slash + 1))) {
      last = name;
      continue;
    }
    // Reached only with another entry in hand, so a listing that fits exactly gets no token for an
    // empty page.
    if (items.length + folders.size === most) {
      more = true;
      break;
    }
    last = name;
    if (slash === -1) items.push({ name });
    else folders.add(name.slice(0, slash + 1));
  }
  sendJson(response, { prefixes: [...folders], items, ...(more && { nextPageToken: last }) });
}

/**
 * Sizes and generations go out as text. The generation comes from the time of storing, so a
 * changed description keeps it.
 */
function metadata(bucket: string, path: string, file: StoredFile): object {
  return {
    name: path,
    bucket,
    generation: String(file.created),
    metageneration: '1',
    contentType: file.type,
    size: String(file.size),
    timeCreated: new Date(file.created).toISOString(),
    updated: new Date(file.updated).toISOString(),
    downloadTokens: file.token,
    ...(file.cacheControl && { cacheControl: file.cacheControl }),
    ...(file.custom && { metadata: file.custom }),
  };
}
