import { setTimeout as pause } from 'node:timers/promises';
import type { Person, Town } from './town';

/** Somebody who only wants to use the platform meanwhile, and remembers the longest wait for an answer. */
export class Bystander {
  private going = true;
  private longest = 0;
  private readonly done: Promise<void>;

  constructor(
    private readonly town: Town,
    private readonly person: Person,
  ) {
    this.done = this.live();
  }

  private async live(): Promise<void> {
    while (this.going) {
      await this.timed(() => this.town.ask('/config.json'));
      await this.timed(() => this.town.read(this.person, `users/${this.person.uid}`));
      await pause(50);
    }
  }

  private async timed(use: () => Promise<unknown>): Promise<void> {
    const start = performance.now();
    // While the platform starts anew nobody answers; that it runs is checked at the case's end.
    await use().then(
      () => (this.longest = Math.max(this.longest, performance.now() - start)),
      () => undefined,
    );
  }

  /** The longest wait, in milliseconds. */
  async leave(): Promise<number> {
    this.going = false;
    await this.done;
    return this.longest;
  }
}
