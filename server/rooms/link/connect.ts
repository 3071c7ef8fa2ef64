/*
 * Makes a backend that is reached over a web socket usable like a local one. Each call becomes a
 * numbered question, kept in a table until it is answered, given up or no longer watched, and
 * answers find their way back by that number. Both ends first prove that they know the key, and
 * only then do questions leave. When the connection closes, a new one is tried after a pause, and
 * whatever is still in the table is sent again.
 */
import { WebSocket } from 'ws';
import type { Fields } from '../../contracts';
import type { Backend } from '../backend';
import { keepAlive } from '../heartbeat';
import { isSealed, newChallenge, seal } from './handshake';
import { LINK_PATH, type Answer, type Greeting, type Question } from './messages';

const AGAIN = 500;
/** A backend that starts again is soon back; one that can't be reached so many times in a row is told of. */
const WORTH_TELLING = 5;
/** Reads are answered within milliseconds; whoever waits longer should hear that it failed. */
const PATIENCE = 20_000;

/**
 * Takes `n` from each kind of question separately; a plain `Omit` on the union would keep only the
 * fields that all kinds share.
 */
type Asked = Question extends infer Kind ? (Kind extends { n: number } ? Omit<Kind, 'n'> : never) : never;

interface Open {
  question: Question;
  /** `first` says that the answer is the first one on its line, which tells everything. */
  take(answer: Answer, first: boolean): void;
  answered: boolean;
}

export interface FarBackend extends Backend {
  close(): void;
}

/**
 * The backend of another process or machine. When the line is lost, the rooms go on with what they know; what was
 * asked and what is watched is asked anew as soon as the backend is back.
 */
export function connectBackend(address: string, key: string): FarBackend {
  const open = new Map<number, Open>();
  let asked = 0;
  let line: WebSocket | undefined;
  let trusted = false;
  let ended = false;
  let failures = 0;

  // Before the handshake is done nothing is sent, yet nothing is lost: the question waits in
  // `open` until `trust` sends it.
  const send = (question: Question) => trusted && line?.send(JSON.stringify(question));
  const ask = (question: Asked, take: Open['take']): (() => void) => {
    const n = (asked += 1);
    const entry: Open = { question: { ...question, n } as Question, take, answered: false };
    open.set(n, entry);
    send(entry.question);
    return () => void open.delete(n);
  };
  const follow = (question: Asked, take: Open['take']) => {
    const forget = ask(question, take);
    // `ask` has just counted up and nothing else can ask in between, so this is the question's own
    // number.
    const n = asked;
    return () => {
      forget();
      send({ n, end: true });
    };
  };
  const once = <T>(question: Asked, read: (answer: Answer) => T): Promise<T> =>
    new Promise((resolve, reject) => {
      const done = ask(question, (answer) => {
        clearTimeout(late);
        done();
        if ('fault' in answer) reject(new Error(answer.fault));
        else resolve(read(answer));
      });
      // Time without a connection counts too. A question whose answer was lost with the line is
      // sent again, so the backend may get it twice.
      const late = setTimeout(() => {
        done();
        reject(new Error('The backend does not answer.'));
      }, PATIENCE);
    });

  const trust = () => {
    trusted = true;
    if (failures >= WORTH_TELLING) console.warn(`The backend at ${address} is back.`);
    failures = 0;
    for (const entry of open.values()) {
      // A new connection begins with a full answer, so `first` has to be true again; else
      // `watchAll` would keep documents that were deleted meanwhile.
      entry.answered = false;
      send(entry.question);
    }
  };
  const hear = (answer: Answer) => {
    const entry = open.get(answer.n);
    // An answer may still come after its question timed out or its watch ended.
    if (!entry) return;
    const first = !entry.answered;
    entry.answered = true;
    entry.take(answer, first);
  };

  const connect = () => {
    const socket = new WebSocket(linkAddress(address));
    const challenge = newChallenge();
    const endHeartbeat = keepAlive([socket]);
    line = socket;
    const take = (message: Greeting | Answer) => {
      if (trusted) hear(message as Answer);
      else if ('challenge' in message)
        socket.send(JSON.stringify({ challenge, seal: seal(key, 'rooms', message.challenge) }));
      else if (isSealed(key, 'backend', challenge, (message as { seal?: string }).seal)) trust();
      else socket.terminate();
    };
    socket.on('message', (data) => {
      try {
        take(JSON.parse(String(data)) as Greeting | Answer);
      } catch (error) {
        console.error('What the backend said could not be used:', error);
        if (!trusted) socket.terminate();
      }
    });
    // An emitter throws when nobody listens for `error`; the `close` that follows does the work.
    socket.on('error', () => undefined);
    socket.on('close', (_code, reason) => {
      endHeartbeat();
      trusted = false;
      if (ended) return;
      failures += 1;
      if (failures === WORTH_TELLING)
        console.warn(`The backend at ${address} is out of reach. ${reason.toString()}`.trim());
      setTimeout(() => ended || connect(), AGAIN);
    });
  };
  connect();

  return {
    origin: address,
    get: (path) => once({ get: path }, (answer) => fieldsOf(answer)),
    callerOf: (headers) =>
      once({ who: headers }, (answer) => ('caller' in answer ? (answer.caller ?? undefined) : undefined)),
    carriesKey: (uid, room) => once({ keyOf: room, uid }, (answer) => 'carried' in answer && answer.carried),
    letIn: (uid, room, lasting) => once({ letInto: room, uid, lasting }, () => undefined),
    wasLetIn: (uid, room) => once({ wasLetInto: room, uid }, (answer) => 'letIn' in answer && answer.letIn),
    watch: (path, told) => follow({ watch: path }, (answer) => told(fieldsOf(answer))),
    // If the first answer brings a and b and the next one says null for b, `told` gets a and b,
    // then a alone. It is the same map each time, changed in place.
    watchAll: (collection, told) => {
      const found = new Map<string, Fields>();
      return follow({ watchAll: collection }, (answer, first) => {
        if (first) found.clear();
        for (const [id, fields] of Object.entries('changed' in answer ? answer.changed : {})) {
          if (fields) found.set(id, fields);
          else found.delete(id);
        }
        told(found);
      });
    },
    close: () => {
      // Set first, since the close handler and a waiting retry read it to tell an end from a loss.
      ended = true;
      line?.terminate();
    },
  };
}

const fieldsOf = (answer: Answer): Fields | undefined =>
  'fields' in answer ? (answer.fields ?? undefined) : undefined;

function linkAddress(address: string): string {
  // `LINK_PATH` starts with a slash, so it replaces any path in the address.
  const url = new URL(LINK_PATH, address);
  url.protocol = url.protocol === 'https:' ? 'wss:' : 'ws:';
  return url.href;
}
