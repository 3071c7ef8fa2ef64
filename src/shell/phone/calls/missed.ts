import { signal } from '@angular/core';
import type { Contact } from '../../services/app-data.service';
import { Kept } from '../../services/kept';

/** More than anybody calls back. */
const MOST = 20;

/** Who has rung and was not answered yet, the newest first. It stays until the user has seen it: they may be away. */
export class Missed {
  readonly list = signal<readonly Contact[]>([]);
  private kept?: Kept<readonly Contact[]>;

  /** Somebody may have rung a moment before the phone was ready. */
  start(uid: string): () => void {
    this.kept = new Kept<readonly Contact[]>('missed', uid, []);
    const earlier = this.kept.get().filter((one) => !this.list().some((other) => one.uid === other.uid));
    this.put([...this.list(), ...earlier]);
    return () => {
      this.kept = undefined;
      this.list.set([]);
    };
  }

  has({ uid }: Pick<Contact, 'uid'>): boolean {
    return this.list().some((other) => other.uid === uid);
  }

  add(other: Contact): void {
    this.put([other, ...this.without(other)]);
  }

  remove(other: Pick<Contact, 'uid'>): void {
    this.put(this.without(other));
  }

  private without({ uid }: Pick<Contact, 'uid'>): readonly Contact[] {
    return this.list().filter((other) => other.uid !== uid);
  }

  private put(list: readonly Contact[]): void {
    this.list.set(list.slice(0, MOST));
    this.kept?.set(this.list());
  }
}
