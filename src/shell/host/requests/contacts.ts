import { signal, type WritableSignal } from '@angular/core';
import { documents } from '../../../catalogue';
import { isGuest } from '../../../model/ids';
import type { Host } from '../core/host';

/** By whose they are. Nobody's are watched before a screen asks for them. */
const lists = new Map<string, WritableSignal<ReadonlySet<string>>>();

/** Whether the user has somebody's contact already; false until their list is there. */
export function isContact(other: string, { backend, state }: Pick<Host, 'backend' | 'state'>): boolean {
  const { uid } = state.instagramUser ?? {};
  if (!uid || isGuest(uid)) return false;
  const known = lists.get(uid) ?? signal<ReadonlySet<string>>(new Set());
  if (!lists.has(uid)) {
    lists.set(uid, known);
    // Screens ask while they are drawn: what is known at once must not change them meanwhile.
    queueMicrotask(() =>
      backend.records.watchList(documents.contacts(uid), (found) =>
        known.set(new Set(found.map((contact) => contact.uid))),
      ),
    );
  }
  return known().has(other);
}
