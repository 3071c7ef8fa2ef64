/*
 * Starts the document service behind a real HTTP server for tests and hands out its parts together
 * with the means to cut and close it. Requests go to the service first, and those it does not take
 * are answered with 404. Whoever starts one must close it, or the server and its folder remain.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { OwnAccounts, Caller } from '../../contracts';
import type { DocumentRules, Request } from '../../rules/documents/types';
import { openStore } from '../../store';
import { chosenDocuments } from '../../hosted/testing/chosen';

/** Tokens are plain uids; "expired" never holds. */
const accounts = {
  // A token that reads as a number stands for a guest: '7' is one, 'ana' is not.
  verify: (token: string): Caller | undefined =>
    token === 'expired' ? undefined : { uid: token, guest: !Number.isNaN(Number(token)) },
} as OwnAccounts;

const open: DocumentRules = { mayRead: () => true, mayWrite: () => true };

/** A document service of its own on a free port, in a fresh folder. */
export async function startService(rules = open, read?: Request['read']) {
  const folder = await mkdtemp(join(tmpdir(), 'documents-'));
  const store = openStore(folder);
  const documents = chosenDocuments().openDocuments({ store, accounts, rules, read });
  const server = createServer((request, response) => {
    const url = new URL(request.url ?? '/', 'http://localhost');
    if (!documents.handle(request, response, url)) response.writeHead(404).end();
  });
  // Port 0 lets the system choose, so the real port is known only once the server listens.
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready));
  return {
    api: documents.api,
    asking: documents.asking,
    store,
    handle: documents.handle,
    port: (server.address() as AddressInfo).port,
    /** Breaks every connection, as a bad network does. */
    cut: () => server.closeAllConnections(),
    // `server.close` waits for open connections, so these are ended first. The store closes after
    // everything that uses it, and its folder goes last.
    async close() {
      documents.close();
      server.closeAllConnections();
      await new Promise((closed) => server.close(closed));
      await store.close();
      await rm(folder, { recursive: true });
    },
  };
}
