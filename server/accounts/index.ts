/*
 * Builds the accounts on one store and offers them in two ways: `api` for calls within the
 * process, `handlers` for requests over HTTP. Both share the same sessions and outbox, so a token
 * issued by one is known to the other, and mail sent through `api` goes to the outbox that the
 * page lists.
 */
import type { OwnAccounts, RequestHandler, Settings } from '../contracts';
import type { Store } from '../store';
import { GuestNumbers } from './guests';
import { Outbox } from './outbox';
import { keyOf, serveOutbox } from './outbox-page';
import { Postman } from './postman';
import { serveProtocol } from './protocol';
import { AccountRecords } from './records';
import { serveResetPage } from './reset-page';
import { AccountService } from './service';
import { serveSessionCookie } from './session-cookie';
import { Sessions } from './sessions';
import { secretOf, Tokens } from './tokens';

export interface AccountsService {
  api: OwnAccounts;
  handlers: RequestHandler[];
  /** Opens the outbox. It is told only to who starts the server. */
  outboxKey: string;
  service: AccountService;
  close(): void;
}

export function createAccounts(
  store: Store,
  { address, mail }: Pick<Settings, 'address' | 'mail'> = {},
): AccountsService {
  const records = new AccountRecords(store);
  const sessions = new Sessions(store, new Tokens(secretOf(store)), records);
  const outbox = new Outbox(store);
  const guests = new GuestNumbers(store);
  const service = new AccountService(store, records, sessions, outbox, address);
  const postman = mail && new Postman(outbox, mail);
  // A postman exists only with `mail` in the settings. Without one, `calls` stays as the outbox
  // made it.
  if (postman) outbox.calls = () => postman.call();
  // Some may have waited when the server ended.
  postman?.call();
  const outboxKey = keyOf(store);
  return {
    outboxKey,
    service,
    // Ends the postman alone. The store belongs to the caller, who has to close it.
    close: () => postman?.close(),
    api: {
      verify: (idToken) => sessions.verify(idToken),
      callerOf: async (request) => sessions.callerOf(request),
      create: async (account) => {
        await service.create(account);
      },
      newGuest: async (present) => {
        const uid = guests.next(present);
        // This token is only for signing in: `verify` refuses it until the guest has exchanged it
        // for an id token.
        return { uid, token: sessions.issue(uid, 'custom') };
      },
      issueServiceKey: ({ uid }) => sessions.issue(uid, 'service'),
      ownerOfServiceKey: (key) => sessions.verify(key, 'service'),
      sendMail: (mail) => outbox.send(mail),
    },
    handlers: [
      serveProtocol(service),
      serveSessionCookie(sessions),
      serveResetPage(service),
      serveOutbox(outbox, outboxKey),
    ],
  };
}
