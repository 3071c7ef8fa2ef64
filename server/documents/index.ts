/*
 * Wires one document table, its access rules, commits and live sets into a service for the
 * server's own code and for the pages' client. A request goes through `handle`, which picks by
 * path either a long-lived channel, where a Listen or Write stream is opened, or a single call
 * answered by `call`. Streams and calls share the same commits and access, so a change from one
 * client reaches `tell` and from there the listeners. Failures of either kind end in `refuse`.
 */
import { HEAVY, Share } from '../fairness/budget';
import { Arriving } from '../fairness/many';
import { Quota } from '../fairness/quota';
import { isGuest } from '../../src/model/ids';
import type { OwnAccounts, Caller, Documents } from '../contracts';
import type { DocumentRules, Request } from '../rules/documents/types';
import type { Store } from '../store';
import { machineOf } from '../web/http';
import { Access } from './access';
import { calls } from './calls';
import { Channels, bearerOf, type OpenStream } from './channels';
import { Commits } from './commits';
import type { Change } from './drafts';
import { faultOf, tooMuch } from './errors';
import { Grounds } from './grounds';
import { ListenStream, type Reader } from './listen';
import { LiveSets } from './live';
import {
  allowOwnHost,
  answerPreflight,
  charge,
  checkStranger,
  decoded,
  nextTurn,
  parse,
  readText,
  type Answering,
  type Asked,
} from './requests';
import { Session } from './session';
import { DocumentTable } from './table';
import { WriteStream } from './writes';
import { serverSide } from './server-side';

export interface DocumentService {
  /** For the server's own code. */
  api: Documents;
  /** Where they lie on the hosted store: however old their form is, for the door. */
  stored?: Documents;
  /** For the pages' client, on the main port and the extra ones alike. */
  handle(request: Asked, response: Answering, url: URL): boolean;
  /** The caller as the access rules see them, for the rules of the other stores. */
  asking(caller: Caller | undefined): Request;
  /** On which records the rights rest that people have for a while, here and in the other stores. */
  grounds?: Grounds;
  close(): void;
}

const channelPath = /^\/google\.firestore\.v1\.Firestore\/(Listen|Write)\/channel$/;
/**
 * The place ends at the first colon after `documents`:
 * `/v1/projects/p/databases/d/documents/rooms/a:runQuery` gives
 * `projects/p/databases/d/documents/rooms/a` and `runQuery`. It is matched while still encoded and
 * decoded later, so a `%3A` in an id doesn't split it.
 */
const callPath = /^\/v1\/(projects\/[^/]+\/databases\/[^/]+\/documents[^:]*):(\w+)$/;

export function createDocuments(parts: {
  store: Store;
  accounts: OwnAccounts;
  rules: DocumentRules;
  /** What stands in the realtime store, for the rules. */
  read?: Request['read'];
  quota?: Quota;
}): DocumentService {
  const { store, accounts, rules, read, quota = new Quota(store) } = parts;
  // `access` is made further down and itself needs the table, so this callback must not run before
  // then: it would throw a ReferenceError.
  const table: DocumentTable = new DocumentTable(store, quota, (uid, list) =>
    access.isHost({ uid, guest: isGuest(uid) }, list),
  );
  quota.recount('records', (path) => table.get(path)?.weight ?? 0);
  const grounds = new Grounds();
  const access = new Access(rules, table, read, grounds);
  const sets = new LiveSets(table);
  // Grounds come first: a stream must know which of its rights are in doubt before the live sets
  // wake it, or it could tell news under a right that this very change has ended.
  const tell = (changes: Change[]) => {
    grounds.changed(changes);
    sets.apply(changes);
  };
  const commits = new Commits(store, table, access, tell, quota, rules.largest);
  const shareOf = (machine: string, token: string | undefined) =>
    new Share(machine, token && accounts.verify(token)?.uid);
  // The session is asked again at each look and check instead of keeping one caller, so a stream
  // notices when it ends. Times come from the commits' clock, which keeps read times in step with
  // writes.
  const listen: OpenStream = (token, wake, machine) => {
    const session = new Session(accounts, token);
    const reader: Reader = {
      viewOf: (path, query) => access.viewOf(session.who(), path, query),
      check: () => void session.who(),
      wrote: (collection) => commits.lately.by(session.who()?.uid, collection),
    };
    return new ListenStream(sets, commits.clock, reader, shareOf(machine, token), wake, grounds);
  };
  const write: OpenStream = (token, wake, machine) => {
    const session = new Session(accounts, token);
    return new WriteStream(
      (writes) => commits.byCaller(writes, session.who(), machine),
      shareOf(machine, token),
      wake,
    );
  };
  // The keys must be the words that `channelPath` captures, since `handle` passes its match on as
  // the name.
  const channels = new Channels({ Listen: listen, Write: write });

  async function call(request: Asked, response: Answering, place: string, name: string) {
    // Own keys only: a name such as `constructor` matches `\w+` and would otherwise find an
    // inherited function instead of getting a 404.
    const answer = Object.hasOwn(calls, name) ? calls[name] : undefined;
    if (!answer) return void response.writeHead(404).end();
    const token = bearerOf(`authorization: ${request.headers.authorization ?? ''}`);
    const caller = new Session(accounts, token).who();
    const parent = decoded(place);
    const machine = machineOf(request);
    const share = new Share(machine, caller?.uid);
    const context = { table, commits, access, caller, parent, share, machine };
    const asked = await readText(request, new Arriving());
    checkStranger(caller !== undefined, asked);
    const body = parse(asked);
    await nextTurn(asked, share);
    const text = await answer(context, body);
    response.setHeader('Content-Type', 'application/json');
    if (typeof text === 'string') return void response.end(text);
    const isShort = text.reduce((sum, { length }) => sum + length, 0) < HEAVY;
    if (isShort) return void response.end(text.join(''));
    // Must come before the first write: while no headers are sent, `refuse` can still answer with
    // a proper status.
    if (!charge(response, share, text)) throw tooMuch();
    for (const part of text) response.write(part);
    response.end();
  }

  return {
    api: serverSide(table, commits, sets),
    asking: (caller) => access.asking(caller),
    grounds,
    close: () => channels.closeAll(),
    // False leaves the request untouched for another handler; true means it is taken, though the
    // answer may still be under way.
    handle: (request, response, url) => {
      const channel = channelPath.exec(url.pathname);
      const single = channel ? null : callPath.exec(url.pathname);
      if (!channel && !single) return false;
      allowOwnHost(request, response);
      if (request.method === 'OPTIONS') answerPreflight(request, response);
      else {
        const work = channel
          ? channels.serve(channel[1]!, request, response, url)
          : call(request, response, single![1]!, single![2]!);
        // Nobody awaits the work, so a rejection not caught here would go unhandled, which by
        // default ends a Node process.
        work.catch((error: unknown) => refuse(response, error));
      }
      return true;
    },
  };
}

function refuse(response: Answering, error: unknown): void {
  const fault = faultOf(error);
  // The status can't be changed any more, and a normal end would make a cut-off answer look
  // complete, so the connection is broken instead.
  if (response.headersSent) return void response.destroy();
  response.writeHead(fault.status, { 'Content-Type': 'application/json' });
  response.end(JSON.stringify({ error: fault.wire }));
}
