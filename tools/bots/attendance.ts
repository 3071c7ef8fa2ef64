import { WebSocket } from 'ws';
import type { Guest, Platform } from './session';

/**
 * Keeps a bot on the list of those present, as a page does: the store itself takes it off when the line breaks, and
 * whoever is in the room clears its figure away.
 */
export class Attendance {
  private readonly socket: WebSocket;
  private count = 0;
  private readonly answers = new Map<number, (status: string) => void>();

  private constructor(
    address: string,
    private readonly place: string,
  ) {
    this.socket = new WebSocket(address);
    this.socket.on('message', (data) => {
      const { t, d } = JSON.parse(String(data)) as { t: string; d: { r?: number; b?: { s: string } } };
      if (t === 'd' && d.r !== undefined) this.answers.get(d.r)?.(d.b!.s);
    });
    this.socket.on('error', () => undefined);
  }

  static async enter(platform: Platform, { uid, idToken }: Guest, room: string): Promise<Attendance> {
    const page = `bot${Date.now().toString(36)}`;
    const attendance = new Attendance(platform.realtime, `attendance/${room}/${uid}/${page}`);
    const { socket, place } = attendance;
    await new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject));
    await attendance.ask('auth', { cred: idToken });
    await attendance.ask('o', { p: place, d: false });
    await attendance.ask('p', { p: place, d: true });
    return attendance;
  }

  /** In good order: nothing is left on the list. */
  async leave(): Promise<void> {
    await this.ask('oc', { p: this.place });
    await this.ask('p', { p: this.place, d: null });
    this.socket.close();
  }

  /** As when a phone loses its network. */
  vanish(): void {
    this.socket.terminate();
  }

  private ask(a: string, b: object): Promise<void> {
    const r = ++this.count;
    return new Promise((resolve, reject) => {
      this.answers.set(r, (status) => (status === 'ok' ? resolve() : reject(new Error(`${a}: ${status}`))));
      this.socket.once('close', () => reject(new Error('The store closed the line.')));
      this.socket.send(JSON.stringify({ t: 'd', d: { r, a, b } }));
    });
  }
}
