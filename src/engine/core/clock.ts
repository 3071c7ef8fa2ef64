/** Calls `step` with the time in milliseconds, again and again, until it is stopped. */
export interface Clock {
  start(step: (time: number) => void): void;
  stop(): void;
}

/** A steady clock for places without a screen. */
export class IntervalClock implements Clock {
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor(private readonly every = 50) {}

  start(step: (time: number) => void): void {
    this.stop();
    this.timer = setInterval(() => step(performance.now()), this.every);
  }

  stop(): void {
    clearInterval(this.timer);
  }
}
