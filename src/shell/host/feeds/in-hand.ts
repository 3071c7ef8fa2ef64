import { documents, realtimePaths } from '../../../catalogue';
import { entryOf } from '../../../catalogue';
import type { FromWorldMessage } from '../../../bridge/messages';
import type { InHand } from '../../../model/in-hand';
import type { ItemDocument } from '../../../model/item';
import { ownsItem } from '../../../model/rights';
import type { Decoration, RoomRecord } from '../../../model/room';
import { handle } from '../core/dispatcher';
import type { Host } from '../core/host';
import { holdOwn, letGoOf } from '../things/out-of-bag';
import { editsHere } from '../../services/rights';
import { whileInside } from '../core/visit';
import { noteMove } from '../core/steps';
import { questMoved } from '../quests/steps';
import { onceItStands } from './latecomer';

/** Shows the world what others carry. The store decides which of two who reach for a thing has it. */
whileInside(({ room, uid }, { backend, world, quietly }) => {
  let before: Record<string, InHand> = {};
  const show = (now: Record<string, InHand>) => {
    for (const objectId of new Set([...Object.keys(before), ...Object.keys(now)])) {
      const held = now[objectId];
      const was = before[objectId];
      if (
        JSON.stringify(held) !== JSON.stringify(was) &&
        [held?.uid, was?.uid].some((one) => one && one !== uid)
      )
        world.send('thingHeld', { objectId, ...(held && { held }) });
    }
    before = now;
  };
  const forget = onceItStands(() => {
    const now = before;
    before = {};
    show(now);
  });
  const end = quietly(() => backend.feeds.watch(realtimePaths.inHand(room.id), (value) => show(value ?? {})));
  return () => {
    forget();
    end();
  };
});

handle('holdThing', holdThing);
handle('updateRoomObject', async (message, host) => {
  await storePlace(message, host);
  await questMoved(host, message.param);
});

async function holdThing(
  { objectId, place, isTaken }: FromWorldMessage<'holdThing'>,
  host: Host,
): Promise<void> {
  const { backend, state } = host;
  const { room, instagramUser } = state;
  if (!room || !instagramUser) return;
  const stored = backend.items
    .present(documents.roomItems(room.id))
    ?.find((one) => one.objectId === objectId);
  if (!place) letGoOf(objectId, host);
  else if (stored?.owner === instagramUser.uid) holdOwn(objectId, host);
  const entry = entryOf(realtimePaths.inHand(room.id), objectId);
  // A refusal says that somebody else has it: the world hears so from the list.
  if (place)
    await backend.feeds.putWhileHere(entry, { uid: instagramUser.uid, ...place }).catch(() => undefined);
  else await (isTaken ? backend.feeds.leaveTo(entry) : backend.feeds.takeBack(entry)).catch(() => undefined);
}

/**
 * The user has put a thing somewhere. The world's copy of it may be older than the stored one, so only its place is
 * stored; its size is changed by those alone who may change everything about it.
 */
export async function storePlace(
  { param: thing }: Pick<FromWorldMessage<'updateRoomObject'>, 'param'>,
  { backend, state, world }: Pick<Host, 'backend' | 'state' | 'world'>,
): Promise<void> {
  const { room, instagramUser } = state;
  if (!room || !thing.objectId) return;
  const decoration = room.roomObjects?.find(({ objectId }) => objectId === thing.objectId);
  if (decoration) return moveDecoration(decoration, thing, state, backend);
  const place = documents.roomItems(room.id);
  const { position, rotation, scale, orientation, space = instagramUser?.space ?? 0 } = thing;
  const moved: ItemDocument = { position, rotation, orientation, space };
  const told = Object.fromEntries(
    Object.entries(moved).filter(([, value]) => value !== undefined && value !== ''),
  );
  const stored = backend.items.present(place)?.find(({ objectId }) => objectId === thing.objectId);
  // Where its owner puts a thing it belongs; from where others take it, it can be put back there.
  const isOwn = ownsItem(instagramUser, stored ?? thing) || editsHere(state);
  const home = stored && { position: stored.position, rotation: stored.rotation };
  const rest = isOwn ? { ...(scale && { scale }), home: undefined } : !stored?.home && home ? { home } : {};
  try {
    const storing = backend.items.change(place, thing, { ...told, ...rest } as ItemDocument);
    if (stored) noteMove(room.id, stored, { ...told, ...(isOwn && scale && { scale }) }, storing);
    await storing;
  } catch (error) {
    // The world has moved it already: it goes back to where it is for everybody else.
    if (stored) world.send('updateItem', { item: stored });
    throw error;
  }
}

/** Older decorations stand in the room's own record: those who edit the room move them. */
async function moveDecoration(
  decoration: Decoration,
  { position }: ItemDocument,
  state: Host['state'],
  { rooms }: Host['backend'],
): Promise<void> {
  const { room } = state;
  if (!room || !editsHere(state)) return;
  const roomObjects = (room.roomObjects ?? []).map((one) =>
    one === decoration ? { ...one, position, static: true } : one,
  );
  await rooms.change(room, { roomObjects } as Partial<RoomRecord>);
}
