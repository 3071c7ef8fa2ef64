import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';
import { WebSocket } from 'ws';
import { SIGNALLING_PATH } from '../../src/game/signalling';
import { turnOf } from '../fairness/turns';
import { LiveQueryLine } from '../hostile/live-query';
import type { Person, RealtimeLine, Town } from '../hostile/town';
import { Page } from '../rooms/testing/page';

/** What somebody was answered. */
export interface Answer {
  ok: boolean;
  text: string;
}

/** Milliseconds. */
const PATIENCE = 500;
/** So long a figure must be at one place to have arrived, and so long one waits for that. */
const [RESTS, ARRIVES] = [300, 20_000];
/** Whoever lays something down where somebody stands pushes them aside: so many pixels. */
const ASIDE = 100;

/** Somebody in the town, with all lines that they have open. */
export class Visitor {
  private line: Promise<RealtimeLine> | undefined;
  private page: Promise<Page> | undefined;
  private room = '';
  private stood = { room: '', x: 0, y: 0 };
  private readonly endings: (() => unknown)[] = [];
  private heard = '';

  constructor(
    readonly name: string,
    readonly person: Person,
    readonly town: Town,
  ) {}

  get uid(): string {
    return this.person.uid;
  }

  /** What they were told since this was asked last, without having asked for it then. */
  async hears(): Promise<string> {
    const line = await this.line;
    const page = await this.page?.catch(() => undefined);
    page?.network.update();
    const told = [line?.heard.splice(0), page?.heard.splice(0)].filter((some) => some?.length);
    const text = this.heard + (told.length ? JSON.stringify(told) : '');
    this.heard = '';
    return text;
  }

  /** Asks the realtime store, as `RealtimeLine.ask` does. */
  async tell(how: string, wish: { p: string; [more: string]: unknown }): Promise<Answer> {
    // The server has ended it, as it does with whoever talks nonsense: pages come again.
    if ((await this.line)?.socket.readyState !== WebSocket.OPEN) this.line = this.town.realtime(this.person);
    const answer = (await this.line)!.ask(how, wish).catch(() => ({ s: 'closed', d: null }));
    const { s, d } = await answer;
    return { ok: s === 'ok', text: JSON.stringify(d ?? s) };
  }

  /** Has a page of the room open, as others there see it. */
  async isIn(room: string): Promise<void> {
    if (/[.#$[\]/]/.test(room)) return;
    const page = `attendance/${room}/${this.uid}/page`;
    const open = async () => {
      await this.tell('o', { p: page, d: false });
      return this.tell('p', { p: page, d: true });
    };
    // One connection is in so many rooms at most: then the browser is closed, and they come with another one.
    if (!(await open()).text.includes('holds too much')) return;
    await this.hangUp();
    await open();
  }

  /** Follows a collection from now on. */
  async follow(collection: string): Promise<Answer> {
    const query = await LiveQueryLine.open(this.town, this.person, collection);
    const first = await query.hear();
    let isOpen = true;
    const goOn = async () => {
      while (isOpen) this.heard += await query.hear();
    };
    // It ends with its line.
    goOn().catch(() => undefined);
    this.endings.push(() => {
      isOpen = false;
      return query.close();
    });
    return { ok: !first.includes('"cause"'), text: first };
  }

  /** Their figure in a room, on the game server. */
  async play(room: string): Promise<Page | undefined> {
    if (this.room !== room) {
      await this.leaveGame();
      this.room = room;
      const page = new Page();
      const entered = page.enter(this.town.gameServer, this.uid, room, this.person.idToken);
      // Nobody is let into a room that is gone.
      this.page = Promise.race([entered, pause(PATIENCE).then(() => page)]);
      entered.catch(() => undefined);
    }
    return this.page!.catch(() => undefined);
  }

  /** Whether their figure still stands where they saw it last: nobody else moves it. */
  async stand(room: string): Promise<Answer> {
    const page = await this.play(room);
    const figure = page?.find(this.uid);
    if (!page || !figure) return { ok: true, text: '' };
    let [x, y, since] = [NaN, NaN, 0];
    for (const end = performance.now() + ARRIVES; performance.now() < end; await pause(10)) {
      page.network.update();
      if (figure.x !== x || figure.y !== y) [x, y, since] = [figure.x, figure.y, performance.now()];
      else if (performance.now() - since > RESTS) break;
    }
    const { stood } = this;
    this.stood = { room, x, y };
    const isMoved = stood.room === room && Math.hypot(x - stood.x, y - stood.y) > ASIDE;
    return { ok: !isMoved, text: `From ${stood.x}, ${stood.y} to ${x}, ${y}.` };
  }

  private async leaveGame(): Promise<void> {
    const page = await this.page?.catch(() => undefined);
    page?.network.stop();
    this.page = undefined;
    this.room = '';
  }

  /** Takes part in a conference as long as they are here. */
  async join(conference: string): Promise<Answer> {
    const socket = new WebSocket(this.town.gameServer + SIGNALLING_PATH);
    socket.on('error', () => undefined);
    this.endings.push(() => socket.terminate());
    await once(socket, 'open');
    let text = '';
    socket.on('message', (data) => {
      text += String(data);
      this.heard += String(data);
    });
    const say = (words: object) => socket.send(JSON.stringify(words));
    say({ kind: 'identify', token: this.person.idToken });
    say({ kind: 'join', conference });
    // Whoever rings at a locked door waits longer, and needn't be heard of.
    for (let i = 0; i < 20 && !text; i++) await new Promise((done) => setTimeout(done, 5));
    return { ok: text.includes('"joined"'), text };
  }

  /** All that they have open ends at once, and their farewells are carried out. */
  async leave(): Promise<void> {
    await this.leaveGame();
    for (const end of this.endings.splice(0)) await end();
    await this.hangUp();
  }

  private async hangUp(): Promise<void> {
    const line = await this.line;
    this.line = undefined;
    if (!line) return;
    if (line.socket.readyState === WebSocket.CLOSED) return;
    const gone = once(line.socket, 'close');
    line.close();
    await gone;
    // The server hears of it a moment later, and lets go of what they held in their turn.
    await pause(5);
    await turnOf(this.uid);
  }
}
