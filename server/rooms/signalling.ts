import { randomUUID } from 'node:crypto';
import type { RawData, WebSocket } from 'ws';
import type { Member, SignalEvent, SignalRefusal, SignalRequest } from '../../src/game/signalling';
import type { Accounts, Caller } from '../contracts';
import { RateLimit } from './rate-limit';

/** Members connect only to those near them, so a conference holds everybody in a space of a room. */
const MOST_MEMBERS = 500;
const LONGEST_NAME = 200;
/** An offer, its answer and their candidates for each other member come in a burst. */
const MESSAGES = { perSecond: 50, burst: 1000 };
/** A member whose line doesn't take messages any more is let go. */
const MOST_WAITING = 4 * 1024 * 1024;

/** The conferences in which browsers find each other. */
export class Signalling {
  private readonly conferences = new Map<string, Set<Connection>>();

  constructor(private readonly accounts: Accounts) {}

  welcome(socket: WebSocket, caller: Caller | undefined): void {
    const connection = new Connection(socket, this.conferences, this.accounts, caller);
    socket.on('message', (data, binary) => !binary && connection.receive(data));
    socket.on('close', () => connection.leave());
    socket.on('error', () => socket.terminate());
  }
}

class Connection {
  private readonly id = randomUUID();
  private readonly limit = new RateLimit(MESSAGES.perSecond, MESSAGES.burst, performance.now());
  private conference = '';

  constructor(
    private readonly socket: WebSocket,
    private readonly conferences: Map<string, Set<Connection>>,
    private readonly accounts: Accounts,
    private caller: Caller | undefined,
  ) {}

  receive(data: RawData): void {
    if (!this.limit.allows(performance.now())) return this.refuse('too fast');
    const request = parse(data);
    if (request?.kind === 'identify' && typeof request.token === 'string') {
      this.caller = this.accounts.verify(request.token) ?? this.caller;
    }
    if (!this.caller) return this.refuse('unknown caller');
    if (request?.kind === 'join' && isName(request.conference)) this.join(request.conference);
    else if (request?.kind === 'signal' && isName(request.to)) this.pass(request.to, request.data);
    else if (request?.kind === 'leave') this.leave();
    else if (request?.kind !== 'identify') this.refuse('not understood');
  }

  leave(): void {
    const members = this.conferences.get(this.conference);
    if (!members?.delete(this)) return;
    if (members.size === 0) this.conferences.delete(this.conference);
    for (const other of members) other.tell({ kind: 'left', member: this.member });
    this.conference = '';
  }

  private get member(): Member {
    return { id: this.id, uid: this.caller!.uid };
  }

  private join(conference: string): void {
    this.leave();
    const members = this.conferences.get(conference) ?? new Set();
    if (members.size >= MOST_MEMBERS) return this.refuse('conference full');
    this.tell({ kind: 'joined', conference, id: this.id, members: [...members].map(({ member }) => member) });
    for (const other of members) other.tell({ kind: 'came', member: this.member });
    this.conference = conference;
    this.conferences.set(conference, members.add(this));
  }

  private pass(to: string, data: unknown): void {
    const members = this.conferences.get(this.conference);
    const receiver = [...(members ?? [])].find(({ id }) => id === to);
    if (receiver) receiver.tell({ kind: 'signal', from: this.member, data });
    else this.refuse('no such member');
  }

  private refuse(reason: SignalRefusal): void {
    this.tell({ kind: 'refused', reason });
  }

  private tell(event: SignalEvent): void {
    if (this.socket.bufferedAmount > MOST_WAITING) this.socket.terminate();
    else this.socket.send(JSON.stringify(event));
  }
}

const isName = (value: unknown): value is string =>
  typeof value === 'string' && value.length > 0 && value.length <= LONGEST_NAME;

function parse(data: RawData): Partial<SignalRequest> | undefined {
  try {
    const value: unknown = JSON.parse(String(data));
    return typeof value === 'object' && value !== null ? value : undefined;
  } catch {
    return undefined;
  }
}
