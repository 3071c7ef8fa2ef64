import { WireError } from '../../src/engine/core/network/bytes';
import { Peer } from '../../src/engine/core/network/peer';
import type { Value } from '../../src/engine/core/network/values';
import { commandNames, type ServerCommands } from '../../src/game/commands';
import type { Caller } from '../contracts';
import { bearing, type Backend } from './backend';
import type { UserBody } from './bodies/user';
import { commandHandlers } from './commands';
import type { Doors } from './doors';
import { RateLimit } from './rate-limit';
import type { Frame, FrameTransport } from './line';
import type { Room, Watcher } from './room';
import type { Rooms } from './rooms';

/** Commands a second: far more than keys and clicks make. */
const COMMANDS = { perSecond: 40, burst: 150 };
/** So many bytes count as one command more. */
const BYTES = 2048;
/** So many messages that make no sense, or come too fast, end the connection. */
const FAULTS = { perSecond: 1, burst: 100 };
/** Commands that wait while the room is being read. */
const LONGEST_QUEUE = 500;
/** Bytes on their way to a slow page before it is spared changes, and when it is shown the whole again. */
const BEHIND = 128 * 1024;
const CAUGHT_UP = 16 * 1024;
/** A page that stays behind for this long is let go. */
const PATIENCE = 15_000;

export interface VisitorOptions {
  transport: FrameTransport;
  backend: Backend;
  rooms: Rooms;
  /** Whom the session cookie names. */
  caller: Promise<Caller | undefined>;
  now(): number;
}

/** One page's connection: who it is, where it is, and how much it may ask for. */
export class Visitor implements Watcher {
  behind = true;
  toldAt = 0;
  acts = false;
  room: Room | undefined;
  /** What others hear of must pass these limits too. */
  readonly notices: RateLimit;
  private caller: Caller | undefined;
  private readonly transport: FrameTransport;
  private readonly peer: Peer;
  private readonly commands: RateLimit;
  private readonly faults: RateLimit;
  private readonly queue: { name: string; payload: Value }[] = [];
  /** Commands wait until it is known who gives them. */
  private busy = true;
  private behindSince: number;
  private gone = false;

  constructor(private readonly options: VisitorOptions) {
    const now = options.now();
    this.transport = options.transport;
    this.commands = new RateLimit(COMMANDS.perSecond, COMMANDS.burst, now);
    this.faults = new RateLimit(FAULTS.perSecond, FAULTS.burst, now);
    this.notices = new RateLimit(4, 12, now);
    this.behindSince = now;
    this.peer = new Peer({
      transport: options.transport,
      commands: commandNames,
      now: options.now,
      greeted: (token) => void this.admit(token),
      command: (name, payload) => this.take(name, payload),
    });
  }

  get uid(): string {
    return this.caller!.uid;
  }

  /** The own figure. Somebody who has the room open on several pages has one, and steers it from each. */
  get user(): UserBody | undefined {
    return this.room?.user(this.uid);
  }

  get at(): UserBody['whereabouts'] | undefined {
    return this.room?.users.get(this.uid)?.whereabouts;
  }

  get admitted(): boolean {
    return this.peer.admitted;
  }

  get backend(): Backend {
    return this.options.backend;
  }

  get doors(): Doors {
    return this.options.rooms.doors;
  }

  get mayEdit(): boolean {
    return this.room?.stored.mayEdit(this.uid) ?? false;
  }

  /** Looks after the room: edits it, or has its key. */
  async runsRoom(): Promise<boolean> {
    const { room } = this;
    if (!room) return false;
    return this.mayEdit || (Boolean(room.stored.record.key) && this.backend.carriesKey(this.uid, room.id));
  }

  get now(): number {
    return this.options.now();
  }

  receive(message: Uint8Array): void {
    try {
      if (!this.commands.allows(this.now, 1 + message.length / BYTES))
        throw new WireError('too many commands');
      this.peer.receive(message);
    } catch (error) {
      this.complain(error);
    }
  }

  /** Looks at that room from now on, if there is one; else stays. */
  async visit(id: string): Promise<Room | undefined> {
    if (this.room?.id === id) return this.room;
    const room = await this.options.rooms.open(id);
    if (!room || !(await this.doors.mayCome(this.uid, room)) || this.gone) return undefined;
    this.leaveRoom();
    this.room = room;
    this.behind = true;
    this.behindSince = this.now;
    room.watchers.add(this);
    return room;
  }

  leave(): void {
    this.gone = true;
    this.queue.length = 0;
    this.leaveRoom();
  }

  send<K extends keyof ServerCommands & string>(name: K, payload: ServerCommands[K]): void {
    this.peer.send(name, payload as Value);
  }

  hear(command: Frame): void {
    this.transport.sendFrame(command);
  }

  showAll(picture: Frame): void {
    if (this.transport.waiting > CAUGHT_UP) {
      if (this.now - this.behindSince > PATIENCE) this.transport.close();
      return;
    }
    this.behind = false;
    this.transport.sendFrame(picture);
  }

  show(changes: Frame): void {
    this.acts = false;
    if (this.transport.waiting <= BEHIND) return this.transport.sendFrame(changes);
    this.behind = true;
    this.behindSince = this.now;
  }

  dismiss(): void {
    this.transport.close();
  }

  private leaveRoom(): void {
    const { room } = this;
    if (!room) return;
    this.room = undefined;
    room.watchers.delete(this);
    const staysElsewhere = [...room.watchers].some(({ uid }) => uid === this.uid);
    if (!staysElsewhere) room.leave(this.uid);
  }

  private async admit(token: string): Promise<void> {
    try {
      this.caller = token ? await this.backend.callerOf(bearing(token)) : undefined;
      this.caller ??= await this.options.caller;
    } catch (error) {
      console.error('It could not be told who came.', error);
    }
    if (this.gone) return;
    if (!this.caller) return this.transport.close();
    this.peer.welcome();
    await this.work();
  }

  /** Commands are carried out in their order, also when one has to wait for the store. */
  private take(name: string, payload: Value): void {
    if (this.queue.length >= LONGEST_QUEUE) throw new WireError('too many commands wait');
    this.queue.push({ name, payload });
    this.acts = true;
    if (!this.busy) void this.work();
  }

  private async work(): Promise<void> {
    this.busy = true;
    for (let next = this.queue.shift(); next; next = this.queue.shift()) {
      try {
        const waiting = commandHandlers.get(next.name)?.(this, next.payload);
        if (waiting) await waiting;
      } catch (error) {
        this.complain(error);
      }
    }
    this.busy = false;
  }

  /** Nonsense costs the page its connection in the end, and never anybody else's. */
  private complain(error: unknown): void {
    if (!(error instanceof WireError)) console.error('A command of a page failed.', error);
    if (!this.faults.allows(this.now)) this.transport.close();
  }
}
