import { signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { ItemDocument } from '../../../model/item';
import type { RoomEdit, RoomRecord } from '../../../model/room';
import type { Host } from './host';

type Needs = Pick<Host, 'backend' | 'state' | 'world'>;
type Undo = (host: Needs, room: RoomRecord) => Promise<unknown>;

interface Step {
  room: string;
  /** Undefined if nothing came of it. */
  undo: Promise<Undo | undefined>;
}

/** More steps back than anybody remembers. */
const MOST = 50;

/** What this user has changed in rooms by their editors, in the order in which they began it. */
const done = signal<readonly Step[]>([]);

/** The open editors, each by how it takes its last step back: the keys for that belong to the last one. */
export const editors: (() => void)[] = [];

export const canUndo = (room: string | undefined): boolean => done().some((one) => one.room === room);

const forget = (step: Step) => done.update((all) => all.filter((one) => one !== step));

/**
 * A change is a step as soon as it begins: whoever takes it back before it is stored means this one. `stored`: what it came
 * to, if it came to anything.
 */
function noteStep<T>(room: string, stored: Promise<T | undefined>, undo: (what: T) => Undo): void {
  const step: Step = {
    room,
    undo: stored.then(
      (what) => what && undo(what),
      () => undefined,
    ),
  };
  done.update((all) => [...all, step].slice(-MOST));
  void step.undo.then((isStep) => isStep || forget(step));
}

/** Remembers what is stored of a room. `show` tells the world what it has become. */
export function noteRoomEdit(
  room: string,
  stored: Promise<RoomEdit | undefined>,
  show: (host: Needs, edit: RoomEdit) => void,
): void {
  noteStep(room, stored, (edit) => async (host, there) => {
    const back = await host.backend.rooms.undo(there, edit);
    if (back && host.state.room?.id === room) show(host, back);
  });
}

/**
 * Remembers where a thing stood that is moved while an editor is open. `now` is where it was put: a place that others have
 * given it since stays, and so does what else is changed in it. `stored`: whether it could be put there.
 */
export function noteMove(
  room: string,
  thing: ItemDocument,
  now: Partial<ItemDocument>,
  stored: Promise<boolean> = Promise.resolve(true),
): void {
  if (!editors.length) return;
  const { objectId } = thing;
  const moved = Object.keys(now) as (keyof ItemDocument)[];
  const before = Object.fromEntries(moved.map((field) => [field, thing[field]])) as Partial<ItemDocument>;
  const undo: Undo = ({ backend }) =>
    backend.items.takeBack(documents.roomItems(room), { objectId }, { before, after: now });
  noteStep(room, stored, () => undo);
}

let undoing: Promise<unknown> = Promise.resolve();

/** Takes the last change of the present room back. Who asks twice has one after the other taken back. */
export function undoStep(host: Needs): Promise<void> {
  const step = undoing.then(() => takeBackLast(host));
  undoing = step.catch(() => undefined);
  return step;
}

async function takeBackLast(host: Needs): Promise<void> {
  const { room } = host.state;
  const last = done().findLast((one) => one.room === room?.id);
  if (!last) return;
  forget(last);
  // If nothing came of it, nothing else is meant.
  const undo = await last.undo;
  await undo?.(host, room!);
}
