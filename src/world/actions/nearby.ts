import type { Client } from '../client/client';
import { Closeness } from './near';
import type { NearTarget } from './registry';

/** Nobody notices a quarter of a second. */
const EVERY = 250;

/** Lets the things of a room do what they do for those who are near. */
export class Nearby {
  private readonly watched = new Map<NearTarget, Closeness>();
  private readonly timer = window.setInterval(() => this.check(), EVERY);

  constructor(private readonly client: Client) {}

  /** Takes the list that a thing has now. */
  watch(thing: NearTarget): void {
    this.forget(thing);
    if (thing.triggers.onClose?.length) this.watched.set(thing, new Closeness(this.client, thing));
  }

  forget(thing: NearTarget): void {
    this.watched.get(thing)?.end();
    this.watched.delete(thing);
  }

  end(): void {
    window.clearInterval(this.timer);
    for (const thing of [...this.watched.keys()]) this.forget(thing);
  }

  private check(): void {
    if (this.client.people.self) for (const one of this.watched.values()) one.check();
  }
}
