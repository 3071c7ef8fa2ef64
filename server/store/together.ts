interface Step {
  run(): () => void;
  fail(error: unknown): void;
}
/** Hears at once how a step ended, before any other code runs. */
export type Ended = (failed: boolean) => void;

/** Collects steps and runs all that wait in one transaction: a disk takes one large write easier than many. */
export class Together {
  private steps: Step[] = [];

  constructor(private readonly atomically: <T>(write: () => T) => T) {}

  add<T>(write: () => T, ended: Ended = () => undefined): Promise<T> {
    return new Promise((resolve, reject) => {
      const fail = (error: unknown) => {
        reject(error);
        ended(true);
      };
      // A step inside a step: if this one throws, only its own writes are undone.
      const run = () => {
        const result = this.atomically(write);
        return () => {
          resolve(result);
          ended(false);
        };
      };
      this.steps.push({ run, fail });
      if (this.steps.length === 1) setImmediate(() => this.flush());
    });
  }

  flush(): void {
    const steps = this.steps;
    if (!steps.length) return;
    this.steps = [];
    try {
      const answers = this.atomically(() => steps.map(attempt));
      for (const answer of answers) answer();
    } catch (error) {
      for (const step of steps) step.fail(error);
    }
  }
}

/** One step's failure is its own; the others go on. Nobody hears of success before all is written. */
function attempt(step: Step): () => void {
  try {
    return step.run();
  } catch (error) {
    return () => step.fail(error);
  }
}
