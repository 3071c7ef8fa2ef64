import { signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { ItemDocument } from '../../../model/item';
import type { RoomEdit } from '../../../model/room';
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

/** Remembers what was stored of a room. `show` tells the world what it has become. */
export function noteRoomEdit(
  room: string,
  edit: RoomEdit,
  show: (host: Needs, edit: RoomEdit) => void,
): void {
  noteStep(room, async (host) => {
    const back = await host.backend.rooms.undo(host.state.room!, edit);
    if (back) show(host, back);
  });
}

/**
 * Remembers where a thing stood that is moved while an editor is open. `now` is where it was put: a place that others have
 * given it since stays, and so does what else is changed in it.
 */
export function noteMove(room: string, thing: ItemDocument, now: Partial<ItemDocument>): void {
  if (!editors.length) return;
  const { objectId } = thing;
  const moved = Object.keys(now) as (keyof ItemDocument)[];
  const before = Object.fromEntries(moved.map((field) => [field, thing[field]])) as Partial<ItemDocument>;
  noteStep(room, ({ backend }) =>
    backend.items.takeBack(documents.roomItems(room), { objectId }, { before, after: now }),
  );
}

let undoing: Promise<unknown> = Promise.resolve();

/** Takes the last change of the present room back. Who asks twice has one after the other taken back. */
export function undoStep(host: Needs): Promise<void> {
  const step = undoing.then(() => takeBackLast(host));
  undoing = step.catch(() => undefined);
  return step;
}

async function takeBackLast(host: Needs): Promise<void> {
  const last = done().findLast((one) => one.room === host.state.room?.id);
  if (!last) return;
  done.update((all) => all.filter((one) => one !== last));
  await last.undo(host);
}
