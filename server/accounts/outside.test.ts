/*
 * Runs the account service against an SMTP server and HTTP requests on the loopback address. The
 * tests share one store in a temporary folder, the `accounts` service that has an outside address
 * and mail settings, and the `mails` list that the SMTP server fills. `beforeAll` must start the
 * SMTP server first, since its port goes into those settings; `afterAll` closes the service and
 * the store before it deletes the folder.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { SMTPServer } from 'smtp-server';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { openStore, type Store } from '../store';
import { dispatch, listen } from '../web/server';
import { createAccounts, type AccountsService } from '.';

const folder = mkdtempSync(join(tmpdir(), 'mail-'));
const mails: string[] = [];
const postOffice = new SMTPServer({
  authOptional: true,
  disabledCommands: ['STARTTLS'],
  // 550 is a lasting refusal, so the postman drops that mail and goes on. A 4xx code would make it
  // wait 30 seconds, longer than the test does.
  onRcptTo: ({ address }, _session, done) =>
    done(
      address.startsWith('nobody@')
        ? Object.assign(new Error('No such mailbox'), { responseCode: 550 })
        : null,
    ),
  onData: (stream, _session, done) =>
    void text(stream).then((mail) => {
      // Undoes the part of quoted-printable that would hide the link: soft line breaks go, and
      // `?oobCode=3Dabc` reads `?oobCode=abc` again.
      mails.push(mail.replaceAll('=\r\n', '').replaceAll('=3D', '='));
      done();
    }),
});

let store: Store;
let accounts: AccountsService;
beforeAll(async () => {
  await new Promise<void>((resolve) => postOffice.listen(0, '127.0.0.1', resolve));
  const { port } = postOffice.server.address() as AddressInfo;
  const mail = { server: `smtp://127.0.0.1:${port}`, from: 'Praça <praca@x.org>' };
  store = openStore(folder);
  accounts = createAccounts(store, { address: 'https://praca.example', mail });
});
afterAll(async () => {
  accounts.close();
  postOffice.close();
  await store.close();
  rmSync(folder, { recursive: true });
});

/** Asks the account service as the SDK does. */
async function ask(
  service: AccountsService,
  call: string,
  body: object,
  headers: Record<string, string> = {},
) {
  const server = createServer(dispatch(service.handlers));
  const port = await listen(server, 0, '127.0.0.1');
  const address = `http://127.0.0.1:${port}/identitytoolkit.googleapis.com/v1/accounts:${call}`;
  const { status } = await fetch(address, { method: 'POST', body: JSON.stringify(body), headers });
  // `fetch` may keep its connection open, and that would hold up the closing of the server.
  server.closeAllConnections();
  server.close();
  return status;
}

test('mails leave once each, past one that is refused, and their links lead to the platform’s address', async () => {
  const complaints = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  await accounts.api.create({ uid: 'ana', email: 'ana@x.org', password: 'segredos' });
  // The refused mail goes in first, so the two others arrive only if the postman gets past it.
  accounts.api.sendMail({ to: 'nobody@x.org', subject: 'Olá', text: 'Ninguém lê.' });
  const forgotten = { requestType: 'PASSWORD_RESET', email: 'ana@x.org' };
  expect(await ask(accounts, 'sendOobCode', forgotten, { Origin: 'https://other.example' })).toBe(200);
  accounts.api.sendMail({ to: 'eva@x.org', subject: 'Até logo', text: 'Tchau' });
  await vi.waitFor(() => expect(mails).toHaveLength(2), 5000);
  // The request named another origin, yet the link must start with the address from the settings.
  expect(mails[0]).toMatch(
    /From: .*praca@x\.org[^]*To: ana@x\.org[^]*https:\/\/praca\.example\/nova-senha\?oobCode=/,
  );
  expect(mails[1]).toContain('To: eva@x.org');
  // A second complaint would mean that the refused mail was tried again.
  expect(complaints).toHaveBeenCalledOnce();
});

test('the password that everybody knows opens accounts at this machine only', async () => {
  await accounts.api.create({ uid: 'helena', email: 'helena@x.org', password: 'demo-1234' });
  // Shares the store with `accounts` but gets no address, so requests from this machine can count
  // as local here.
  const own = createAccounts(store);
  const signIn = (service: AccountsService, headers = {}, password = 'demo-1234') =>
    ask(service, 'signInWithPassword', { email: 'helena@x.org', password }, headers);
  expect(await signIn(own)).toBe(200);
  expect(await signIn(own, { Origin: 'http://localhost:8000' })).toBe(200);
  // The connection is local in these two cases too; the forwarding header or the outside origin is
  // what makes the request count as foreign.
  expect(await signIn(own, { 'X-Forwarded-For': '203.0.113.5' })).toBe(400);
  expect(await signIn(own, { Origin: 'https://praca.example' })).toBe(400);
  expect(await signIn(accounts)).toBe(400);
  // Both services read the same store, so the new password works at once in the one that refused
  // the old.
  await own.service.replaceKnown('helena', 'nova-senha');
  expect(await signIn(accounts, {}, 'nova-senha')).toBe(200);
});
