import { whenBackOnline } from '../../bridge/world-side';
import { Emitter } from '../../engine/core';
import {
  SIGNALLING_PATH,
  type Member,
  type SignalEvent,
  type SignalRefusal,
  type SignalRequest,
} from '../../game/signalling';
import { tokenFor } from '../server/address';

/** Milliseconds before each new attempt to connect; the last one repeats. */
const PAUSES = [500, 2000, 5000, 15_000];
/** After so many in vain nobody hears the user. */
const PATIENCE = 4;
/** So long a server that can be reached takes at most for a word, in milliseconds. */
const ANSWERS = 1000;
/** A busy page reads what has come in that time. */
const READING = 300;

interface SignalsEvents {
  /** In the conference, with those who were there before. Also after the line was lost and found again. */
  joined: [id: string, members: readonly Member[]];
  came: [member: Member];
  left: [member: Member];
  heard: [from: Member, data: unknown];
  /** The conference is a locked room's, and nobody there has let the user in. */
  locked: [];
  /** The server hasn't been reached for a while. */
  cut: [];
}

/** The line over which members of a conference find each other. It comes back by itself as long as one is in a conference. */
export class Signals extends Emitter<SignalsEvents> {
  private socket: WebSocket | undefined;
  private server = '';
  private conference = '';
  private attempt = 0;
  private retry = 0;
  private isLocked = false;

  constructor() {
    super();
    whenBackOnline(() => {
      if (!this.conference) return;
      if (this.socket?.readyState === WebSocket.OPEN) this.doubt();
      // Whoever is back on the network waits for no pause.
      else this.renew();
    });
  }

  /** What the user says reaches nobody. */
  get isCut(): boolean {
    return this.attempt >= PATIENCE;
  }

  /** Enters a conference and leaves the one before. */
  join(server: string, conference: string): void {
    this.conference = conference;
    this.isLocked = false;
    if (server !== this.server) this.hangUp();
    this.server = server;
    if (!this.socket) void this.connect();
    else if (this.socket.readyState === WebSocket.OPEN) this.say({ kind: 'join', conference });
  }

  /** Asks once more at a door that was locked. */
  tryAgain(): void {
    if (this.isLocked) this.join(this.server, this.conference);
  }

  leave(): void {
    this.conference = '';
    this.hangUp();
  }

  tell(to: string, data: unknown): void {
    if (this.socket?.readyState === WebSocket.OPEN) this.say({ kind: 'signal', to, data });
  }

  private async connect(): Promise<void> {
    window.clearTimeout(this.retry);
    const socket = new WebSocket(`${this.server.replace(/\/$/, '')}${SIGNALLING_PATH}`);
    this.socket = socket;
    socket.addEventListener('message', ({ data }) => {
      if (socket === this.socket) this.hear(JSON.parse(String(data)) as SignalEvent);
    });
    socket.addEventListener('close', () => socket === this.socket && this.lose());
    socket.addEventListener('open', async () => {
      const token = await tokenFor(this.server).catch(() => '');
      if (socket !== this.socket || socket.readyState !== WebSocket.OPEN) return;
      if (token) this.say({ kind: 'identify', token });
      this.say({ kind: 'join', conference: this.conference });
    });
  }

  /** A line that was cut doesn't know it. To a word to nobody the server has an answer. */
  private doubt(): void {
    window.clearTimeout(this.retry);
    const late = () => (this.retry = window.setTimeout(() => this.renew(), READING));
    this.retry = window.setTimeout(late, ANSWERS);
    this.tell('nobody', null);
  }

  private renew(): void {
    this.hangUp();
    void this.connect();
  }

  private hear(event: SignalEvent): void {
    window.clearTimeout(this.retry);
    if (event.kind === 'joined') {
      this.attempt = 0;
      // An answer to an earlier request, when one went on at once.
      if (event.conference === this.conference) this.emit('joined', event.id, event.members);
    } else if (event.kind === 'signal') this.emit('heard', event.from, event.data);
    else if (event.kind === 'refused') this.beRefused(event.reason);
    else this.emit(event.kind, event.member);
  }

  private beRefused(reason: SignalRefusal): void {
    // Members leave while something is on its way to them.
    if (reason === 'no such member') return;
    console.warn(`The conference "${this.conference}" answers: ${reason}.`);
    if (reason === 'unknown caller') this.leave();
    if (reason !== 'locked') return;
    this.isLocked = true;
    this.emit('locked');
  }

  private lose(): void {
    this.socket = undefined;
    if (!this.conference) return;
    const pause = PAUSES[Math.min(this.attempt, PAUSES.length - 1)];
    this.attempt += 1;
    if (this.attempt === PATIENCE) this.emit('cut');
    this.retry = window.setTimeout(() => void this.connect(), pause);
  }

  private hangUp(): void {
    window.clearTimeout(this.retry);
    const { socket } = this;
    this.socket = undefined;
    socket?.close();
  }

  private say(request: SignalRequest): void {
    this.socket?.send(JSON.stringify(request));
  }
}
