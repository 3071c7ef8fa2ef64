import { randomUUID } from 'node:crypto';
import type { RawData, WebSocket } from 'ws';
import type { Member, SignalEvent, SignalRefusal, SignalRequest } from '../../src/game/signalling';
import type { Caller } from '../contracts';
import { readJson } from '../fairness/many';
import { bearing, type Backend } from './backend';
import type { Doors } from './doors';
import { RateLimit } from './rate-limit';
import type { Room, Talker } from './room';

/** Members connect only to those near them, so a conference holds everybody in a space of a room. */
const MOST_MEMBERS = 500;
const LONGEST_NAME = 200;
/** An offer, its answer and their candidates for each other member come in a burst. */
const MESSAGES = { perSecond: 50, burst: 1000 };
/** Messages that come before it is known who sends them. */
const MOST_EARLY = 100;
/** A member whose line doesn't take messages any more is let go. */
const MOST_WAITING = 4 * 1024 * 1024;

/** The conferences in which browsers find each other. */
export class Signalling {
  private readonly conferences = new Map<string, Set<Connection>>();

  constructor(
    private readonly backend: Backend,
    private readonly doors: Doors,
  ) {}

  welcome(socket: WebSocket, caller: Promise<Caller | undefined>): void {
    const connection = new Connection(socket, this.conferences, this.backend, this.doors, caller);
    socket.on('message', (data, binary) => !binary && connection.receive(data));
    socket.on('close', () => connection.end());
    socket.on('error', () => socket.terminate());
  }
}

class Connection implements Talker {
  private readonly id = randomUUID();
  private readonly limit = new RateLimit(MESSAGES.perSecond, MESSAGES.burst, performance.now());
  private conference = '';
  /** Whose conference it is, if a room's. */
  private room: Room | undefined;
  private caller: Caller | undefined;
  /** Messages wait while the backend is asked who sends them. */
  private asking = false;
  private readonly early: (Partial<SignalRequest> | undefined)[] = [];
  private gone = false;

  constructor(
    private readonly socket: WebSocket,
    private readonly conferences: Map<string, Set<Connection>>,
    private readonly backend: Backend,
    private readonly doors: Doors,
    caller: Promise<Caller | undefined>,
  ) {
    void this.identify(caller);
  }

  receive(data: RawData): void {
    if (!this.limit.allows(performance.now())) return this.refuse('too fast');
    const request = parse(data);
    if (!this.asking) this.carryOut(request);
    else if (this.early.push(request) > MOST_EARLY) this.socket.terminate();
  }

  /** The line is gone. */
  end(): void {
    this.gone = true;
    this.leave();
  }

  get uid(): string {
    return this.caller!.uid;
  }

  /** Whoever is sent away from the room is heard there no more, whatever their page does. */
  dismiss(): void {
    this.leave();
    this.refuse('locked');
  }

  private async identify(asked: Promise<Caller | undefined>): Promise<void> {
    this.asking = true;
    try {
      this.caller = (await asked) ?? this.caller;
    } catch (error) {
      // A line that ends is tried again.
      console.error('It could not be told who wants to talk.', error);
      return this.socket.terminate();
    }
    this.goOn();
  }

  /** The backend has answered: what has come meanwhile has its turn. */
  private goOn(): void {
    this.asking = false;
    while (!this.asking && !this.gone && this.early.length) this.carryOut(this.early.shift());
  }

  private carryOut(request: Partial<SignalRequest> | undefined): void {
    if (request?.kind === 'identify' && typeof request.token === 'string')
      return void this.identify(this.backend.callerOf(bearing(request.token)));
    if (!this.caller) return this.refuse('unknown caller');
    if (request?.kind === 'join' && isName(request.conference)) void this.ask(request.conference);
    else if (request?.kind === 'signal' && isName(request.to)) this.pass(request.to, request.data);
    else if (request?.kind === 'leave') this.leave();
    else if (request?.kind !== 'identify') this.refuse('not understood');
  }

  leave(): void {
    const members = this.conferences.get(this.conference);
    if (!members?.delete(this)) return;
    this.room?.talkers.delete(this);
    if (this.room) this.doors.left(this.uid, this.room).catch((error: unknown) => console.error(error));
    if (members.size === 0) this.conferences.delete(this.conference);
    for (const other of members) other.tell({ kind: 'left', member: this.member });
    this.conference = '';
  }

  private get member(): Member {
    return { id: this.id, uid: this.uid };
  }

  /** Joins unless the conference is a locked room's. */
  private async ask(conference: string): Promise<void> {
    this.leave();
    this.asking = true;
    try {
      const room = await this.doors.admit(this.uid, conference);
      if (this.gone) return;
      if (room === false) return this.refuse('locked');
      this.room = room;
      this.join(conference);
    } catch (error) {
      // A line that ends is tried again.
      console.error(`It could not be told who may join "${conference}".`, error);
      this.socket.terminate();
    } finally {
      this.goOn();
    }
  }

  private join(conference: string): void {
    const members = this.conferences.get(conference) ?? new Set();
    if (members.size >= MOST_MEMBERS) return this.refuse('conference full');
    this.tell({ kind: 'joined', conference, id: this.id, members: [...members].map(({ member }) => member) });
    for (const other of members) other.tell({ kind: 'came', member: this.member });
    this.conference = conference;
    this.conferences.set(conference, members.add(this));
    this.room?.talkers.add(this);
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
    const value = readJson(String(data));
    return typeof value === 'object' && value !== null ? value : undefined;
  } catch {
    return undefined;
  }
}
