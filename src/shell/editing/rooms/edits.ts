import { copyOf } from '../../../model/merge';
import type { RoomEdit, RoomRecord } from '../../../model/room';
import type { Host } from '../../host/core/host';
import { canUndo, noteRoomEdit, undoStep } from '../../host/core/steps';
import type { Undoing } from './undo';

type Needs = Pick<Host, 'backend' | 'state' | 'world'>;
type Next = (stored: RoomRecord) => Partial<RoomRecord> | undefined;

/** What is still waiting to be stored when somebody takes a step back. */
export const unfinished = new Set<() => Promise<void>>();

/**
 * Changes how the present room looks, for everybody. `next` sees the room as it is stored at that moment, so nobody's
 * work is written over. False when there was nothing to change, or when it isn't the user's to change.
 */
export async function editLook(host: Needs, next: Next): Promise<boolean> {
  const { room, admin } = host.state;
  if (!room || !admin) return false;
  const storing = host.backend.rooms.edit(room, next);
  noteEdit(room.id, storing);
  const edit = await storing;
  if (!edit) return false;
  show(host, edit);
  return true;
}

/** Remembers what is stored another way, so that it can be taken back like the rest. */
export const noteEdit = (room: string, stored: Promise<RoomEdit | undefined>): void =>
  noteRoomEdit(room, stored, show);

/** Takes the last change back. What others have changed since stays. */
export async function undoLook(host: Needs): Promise<void> {
  await Promise.all([...unfinished].map((finish) => finish()));
  await undoStep(host);
}

/** For tools without steps of their own. */
export const undoingLook = (desk: { room: RoomRecord; host: Needs }): Undoing => ({
  can: () => canUndo(desk.room?.id),
  undo: () => undoLook(desk.host),
});

/** The own world needn't wait until the store tells everybody. */
const show = ({ world }: Needs, { after }: RoomEdit) => world.send('roomChanged', { fields: copyOf(after) });
