/*
 * Keeps shared documents as lists of lines, each under an address with a random id. A plain GET
 * brings the page, a GET with `lines` the content, and a POST sends the lines before and after a
 * change, which are merged into whatever is stored by then. Merging happens inside a transaction,
 * so a change saved in between is taken into account.
 */
import { randomUUID } from 'node:crypto';
import { merge } from '../../src/model/merge';
import { cut } from '../../src/model/texts/letters';
import type { Fields, Platform, RequestHandler } from '../contracts';
import { checkCount, MOST } from '../fairness/many';
import { HttpFault, answer, parseObject, readBody, sendJson } from '../web/http';
import { escapeHtml } from '../web/plain-page';

/** What a document is for, by the type that pages ask with. */
const KINDS: Record<string, string> = {
  'application/vnd.google-apps.document': 'text',
  'application/vnd.google-apps.spreadsheet': 'sheet',
  'application/vnd.google-apps.presentation': 'slides',
  'application/vnd.google-apps.drawing': 'drawing',
};
/**
 * Limits the joined text of a document. A request may be twice as large, as it carries the lines
 * in two states.
 */
const LARGEST = 500_000;
const ROOT = '/standins/documents/';
/**
 * The shape of a `randomUUID`. Anything else in the path, such as a further slash, is answered
 * with 404 before it becomes part of a storage key.
 */
const ID = /^[\da-f-]{36}$/;

const placeOf = (id: string) => `shared-documents/${id}`;

/** Makes an empty document and gives its address: whoever knows that reads and writes it. */
export async function makeDocument(
  { documents }: Pick<Platform, 'documents'>,
  owner: string,
  type: string,
  name: string,
): Promise<string> {
  const kind = KINDS[type];
  if (!kind) throw new HttpFault(400, 'There are no documents of this type.');
  const id = randomUUID();
  await documents.set(placeOf(id), { kind, owner, name: cut(name, 200), lines: [] });
  return `${ROOT}${id}`;
}

/**
 * Plays the service of shared documents. A document is a list of lines, whatever it shows: lines of a text, rows of a
 * sheet, slides, strokes of a pen. So everybody’s changes go together.
 */
export function serveDocuments({ accounts, documents }: Platform): RequestHandler {
  return (request, response, url) => {
    if (!url.pathname.startsWith(ROOT)) return false;
    return answer(request, response, async () => {
      const id = url.pathname.slice(ROOT.length);
      const document = ID.test(id) ? await documents.get(placeOf(id)) : undefined;
      if (!document) throw new HttpFault(404, 'There is no such document.');
      // The page needs no sign-in and shows only name and kind; the lines need one, for reading as
      // for writing.
      if (request.method === 'GET' && !url.searchParams.has('lines')) {
        response.writeHead(200, headers).end(pageOf(document));
        return;
      }
      if (!(await accounts.callerOf(request))) throw new HttpFault(401, 'Sign in first.');
      if (request.method === 'GET') return sendJson(response, { lines: document['lines'] });
      if (request.method !== 'POST') throw new HttpFault(405, 'Use GET or POST.');
      const { before, mine } = parseObject(await readBody(request, 2 * LARGEST));
      if (!isLines(before) || !isLines(mine)) throw new HttpFault(400, '"before" and "mine" must be lines.');
      checkCount('lines', Math.max(before.length, mine.length));
      let lines: string[] = [];
      // Merges with `fresh`, not with the `document` read above, which may be outdated or gone by
      // now. `lines` is assigned anew in each run, so it holds the result of the last one.
      await documents.transact(placeOf(id), (fresh) => {
        if (!fresh) throw new HttpFault(404, 'There is no such document.');
        lines = merge(before, mine, fresh['lines'] as string[]);
        // Line breaks count too: three lines of 10 letters make 32. Throwing here means that no
        // new content is returned for storing.
        if (lines.length > MOST.lines || lines.join('\n').length > LARGEST)
          throw new HttpFault(413, 'The document is full.');
        return { ...fresh, lines };
      });
      // The merged lines may hold changes of others that the sender has not seen.
      sendJson(response, { lines });
    });
  };
}

/**
 * An empty list passes, as it must: every new document starts with one.
 */
const isLines = (value: unknown): value is string[] =>
  Array.isArray(value) && value.every((line) => typeof line === 'string');

/**
 * Scripts run only from files of the same origin, so an inline script added to `pageOf` would not
 * work; inline styles do.
 */
const headers = {
  'Content-Type': 'text/html; charset=utf-8',
  'Cache-Control': 'no-store',
  'Content-Security-Policy':
    "default-src 'self'; style-src 'self' 'unsafe-inline'; object-src 'none'; base-uri 'none'; frame-ancestors 'self'",
};

const pageOf = ({ name, kind }: Fields) => `<!doctype html>
<html lang="pt-BR"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${escapeHtml(String(name))}</title><link rel="icon" href="/favicon.svg"><link rel="stylesheet" href="/standins/document.css">
<header><h1>${escapeHtml(String(name))}</h1><span role="status"></span></header>
<main data-kind="${escapeHtml(String(kind))}"></main>
<script type="module" src="/standins/document.js"></script></html>`;
