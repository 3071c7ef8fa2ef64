/** Milliseconds between two things that somebody does: in time with no server. */
const EVERY = 437;
const SEATS = ['sitSE', 'sitSW', 'sitNW', 'sitNE'];

/** How long it takes until others hear that somebody sits another way. Listeners are numbers. */
export class Arrivals {
  /** Of each listener, since the beginning. */
  private readonly times: number[][];
  private readonly waiting = new Set<number>();
  private seat = '';
  private since = 0;

  constructor(listeners: number, sit: (seat: string) => void) {
    this.times = Array.from({ length: listeners }, () => []);
    let turn = 0;
    setInterval(() => {
      this.seat = SEATS[(turn += 1) % SEATS.length]!;
      this.since = performance.now();
      for (let listener = 0; listener < listeners; listener += 1) this.waiting.add(listener);
      sit(this.seat);
    }, EVERY);
  }

  hear(listener: number, message: Uint8Array): void {
    if (!this.waiting.has(listener)) return;
    if (!Buffer.from(message.buffer, message.byteOffset, message.length).includes(this.seat)) return;
    this.waiting.delete(listener);
    this.times[listener]!.push(performance.now() - this.since);
  }

  begin(): void {
    for (const times of this.times) times.length = 0;
  }

  /** The median of some of the listeners. */
  median(from: number, to?: number): number {
    const times = this.times.slice(from, to).flat();
    return times.sort((a, b) => a - b)[times.length >> 1] ?? NaN;
  }
}
