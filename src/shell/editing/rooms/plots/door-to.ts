import { documents } from '../../../../catalogue';
import type { ItemDocument } from '../../../../model/item';
import { viewOf } from '../../../../model/room';
import { pointOf } from '../../../../model/spacial';
import type { Host } from '../../../host/core/host';
import { placingIn } from '../furnish/placing';

/** Has the user point to where the door to a room of theirs stands, with its name on it. */
export async function placeDoor(room: string, host: Host): Promise<void> {
  const there = await host.backend.records.read(documents.rooms().at(room));
  const name = there?.roomName || there?.name || '';
  const way = { kind: 'toRoom', roomToGo: room, space: there?.defaultSpace ?? 0, teleport: false };
  // On tiles a door's own name is written over it too, for whoever points at it.
  const board =
    viewOf(host.state.room!) === 'flat'
      ? { width: 1.2, fontSize: 0.11, offset: { x: 0, y: 0, z: 3.05 } }
      : { width: 1.8, offset: { x: 0, y: 0, z: 2.75 } };
  const sign = { text: name, dx: 6, dy: 6, ...board };
  const look = { backgroundColor: '#0b132e', backgroundOpacity: 0.78 };
  const thing: ItemDocument = {
    name,
    model: '/assets/items/door-blue.glb',
    thumbnail: '/assets/items/door.webp',
    dimension: { x: 1.5, y: 0.9, z: 2.5 },
    static: true,
    triggers: {
      onClick: [{ kind: 'door', param: { ...way, ...pointOf(there?.defaultPlace) } }],
      onClose: [{ kind: 'text', param: { ...sign, ...look } }],
    },
  };
  await host.open.open('editRoomModal', { param: { kind: 'furnish' } });
  placingIn(host).choose({ id: `door ${room}`, thing, once: true });
}
