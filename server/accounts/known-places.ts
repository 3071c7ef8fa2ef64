import { createHash } from 'node:crypto';
import { ifThereIsRoom, type Store } from '../store';

const DAY = 86_400_000;
const MOST = 100_000;

/** Nobody reads here who was where. */
const hashed = (text: string) => createHash('sha256').update(text).digest('base64url').slice(0, 16);
const homeIn = (key: string) => key.slice(0, 16);

/** From where people were let in before. With a store it outlives the server: after an update nobody is a stranger. */
export class KnownPlaces {
  private readonly table;
  /** When each came last, by address and name; those in front are the longest gone. */
  private readonly last = new Map<string, number>();
  private readonly people = new Map<string, number>();

  constructor(store?: Store) {
    this.table = store?.table<number>('known-places');
    const stored = [...(this.table?.getRange() ?? [])].sort((one, other) => one.value - other.value);
    for (const { key, value } of stored)
      if (value < Date.now() - 365 * DAY) this.drop(key);
      else this.note(key, value);
  }

  has = (name: string, machine: string): boolean => this.last.has(hashed(machine) + hashed(name));

  /** How many people are at home at an address. */
  peopleAt = (machine: string): number => this.people.get(hashed(machine)) ?? 0;

  add(name: string, machine: string): void {
    const key = hashed(machine) + hashed(name);
    if (Date.now() - (this.last.get(key) ?? -Infinity) < DAY) return;
    this.note(key, Date.now());
    ifThereIsRoom(() => this.table?.putSync(key, Date.now()));
    if (this.last.size > MOST) this.drop(this.last.keys().next().value!);
  }

  private note(key: string, time: number): void {
    if (!this.last.delete(key)) this.people.set(homeIn(key), (this.people.get(homeIn(key)) ?? 0) + 1);
    this.last.set(key, time);
  }

  private drop(key: string): void {
    ifThereIsRoom(() => this.table?.removeSync(key));
    if (!this.last.delete(key)) return;
    const left = this.people.get(homeIn(key))! - 1;
    if (left) this.people.set(homeIn(key), left);
    else this.people.delete(homeIn(key));
  }
}
