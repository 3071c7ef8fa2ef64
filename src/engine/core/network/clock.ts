/** How quickly an early message is forgotten, in milliseconds a second: clocks drift and routes change. */
const FORGET = 5;

/**
 * The server's time as the page can know it: the time of the newest message, running on between messages.
 * Late messages don't set it back, so that a bad line shows as latency and not as stutter.
 */
export class StreamClock {
  private ahead = -Infinity;
  private heardAt = 0;

  constructor(
    private readonly now: () => number,
    readonly scale = 1,
  ) {}

  /** `age` is the most that can have passed since the server said so; without it the server may have slept unnoticed. */
  hear(serverTime: number, age = Infinity): void {
    const now = this.now();
    const forgotten = ((now - this.heardAt) / 1000) * FORGET;
    const told = serverTime - now * this.scale;
    this.ahead = Math.min(told + age, Math.max(told, this.ahead - forgotten));
    this.heardAt = now;
  }

  get time(): number {
    return this.now() * this.scale + this.ahead;
  }
}
