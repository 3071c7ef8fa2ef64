import { documents } from '../../../catalogue';
import type { FromWorldMessage } from '../../../bridge/messages';
import { actionsOfCopy } from '../../../model/actions';
import { newId } from '../../../model/ids';
import { itemOf, type ItemDocument } from '../../../model/item';
import { copyOf } from '../../../model/merge';
import { asItem, viewOf, type Decoration, type DeliveredRoom } from '../../../model/room';
import { handle } from '../../host/core/dispatcher';
import type { Host } from '../../host/core/host';
import { editsHere } from '../../services/rights';

handle('addObject', addObject);

/**
 * The thing to edit. Older rooms keep their decorations in their own record: one that is edited moves to the room's
 * things, where the same tools serve for all of them.
 */
export async function thingToEdit(object: ItemDocument | Decoration, host: Host): Promise<ItemDocument> {
  const { backend, state } = host;
  const room = state.room!;
  const isIt = (one: Decoration) => one.objectId === object.objectId;
  const decoration = room.roomObjects?.find(isIt);
  if (!decoration || !editsHere(state)) return object as ItemDocument;
  const size = { sizeDistortion: { x: 1, y: 1, z: 1 } };
  const item = itemOf({
    ...size,
    ...(asItem(decoration) as ItemDocument),
    room: room.id,
    location: 'ground',
  });
  // First there, then gone here: whatever fails between, the room keeps it. Its place stays, since some are known by that.
  const stored = await backend.items.add(documents.roomItems(room.id), item);
  const roomObjects = room.roomObjects!.map((one) => (isIt(one) ? ({} as Decoration) : one));
  await backend.rooms.change(room, { roomObjects });
  return stored;
}

/** What a flat room's own record holds, and can be seen as a thing: seats are mostly painted on the floor. */
export const olderThings = (room: DeliveredRoom): ItemDocument[] =>
  viewOf(room) === 'flat'
    ? (room.roomObjects ?? [])
        .filter(({ texture, thumbnail }) => texture || thumbnail)
        .map((one) => asItem(one) as ItemDocument)
    : [];

/** A click on the floor of a room in edit: another one of what was edited last stands there, or something new. */
export async function addObject(
  { object: { position } }: Pick<FromWorldMessage<'addObject'>, 'object'>,
  host: Host,
): Promise<void> {
  const { object } = host.state;
  const last = object && 'objectId' in object ? (object as ItemDocument) : undefined;
  await putAnother(last, position, host);
}

/** A new thing of the room that looks like another, or like nothing yet, and its editor. */
export async function putAnother(
  like: ItemDocument | undefined,
  position: ItemDocument['position'],
  { backend, open, state }: Host,
): Promise<void> {
  if (!state.room || !editsHere(state)) return;
  const copy = like && copyOf(itemOf(like).storedForm());
  const objectId = newId();
  const ids = new Map([[String(like?.objectId), objectId]]);
  const item = itemOf({
    ...copy,
    ...(copy?.triggers && { triggers: actionsOfCopy(copy.triggers, ids) }),
    ...{ objectId, position, room: state.room.id, location: 'ground', quantity: 1, static: true },
    // A copy looks the same and is worth nothing.
    ...{ recipeId: '', tokenId: '', owner: state.instagramUser!.uid },
    space: state.instagramUser!.space ?? 0,
  });
  const stored = await backend.items.add(documents.roomItems(state.room.id), item);
  await open.open('itemManipulationModal', { object: stored });
}
