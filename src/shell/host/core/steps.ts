import { signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { ItemDocument } from '../../../model/item';
import type { Host } from './host';

type Needs = Pick<Host, 'backend' | 'state' | 'world'>;
type Undo = (host: Needs) => Promise<unknown>;

/** More steps back than anybody remembers. */
const MOST = 50;

/** What this user has changed in rooms by their editors, the last change last. */
const done = signal<readonly { room: string; undo: Undo }[]>([]);

/** The open editors, each by how it takes its last step back: the keys for that belong to the last one. */
export const editors: (() => void)[] = [];

export const canUndo = (room: string | undefined): boolean => done().some((one) => one.room === room);

export function noteStep(room: string, undo: Undo): void {
  done.update((all) => [...all, { room, undo }].slice(-MOST));
}

/** Remembers where a thing stood that is moved while an editor is open. What else is changed in it stays. */
export function noteMove(room: string, thing: ItemDocument): void {
  if (!editors.length) return;
  const { objectId, position, rotation, scale, orientation, space } = thing;
  const before = { position, rotation, scale, orientation, space } as ItemDocument;
  noteStep(room, ({ backend }) => backend.items.change(documents.roomItems(room), { objectId }, before));
}

/** Takes the last change of the present room back. */
export async function undoStep(host: Needs): Promise<void> {
  const last = done().findLast((one) => one.room === host.state.room?.id);
  if (!last) return;
  done.update((all) => all.filter((one) => one !== last));
  await last.undo(host);
}
