import type { NetworkClient } from '../../engine/core/network/client';
import type { PageCommands, ServerCommands } from '../../game/commands';
import type { ItemDocument } from '../../model/item';
import type { DeliveredRoom } from '../../model/room';
import type { Client } from '../client/client';

/** What the page does on each command of the game server. */
export function takeServerCommands(
  client: Client,
  room: DeliveredRoom,
  network: NetworkClient<PageCommands, ServerCommands>,
): void {
  const { visit, people, notices } = client;
  network.define('addItem', ({ item }) => visit.putItem(item as ItemDocument));
  network.define('updateItem', ({ item }) => visit.putItem(item as ItemDocument));
  network.define('removeItem', ({ item }) => visit.removeItem((item as ItemDocument).objectId));
  network.define('updateObjectParams', ({ param: { objectId, param } }) => {
    const item = visit.userItens.find((each) => each.objectId === objectId);
    if (item) visit.putItem({ ...item, param: param as ItemDocument['param'] });
  });
  network.define('updateUserStatus', ({ uid, full_name, avatar, profile_picture }) => {
    if (!people.find(uid)) return;
    const told = Object.entries({ full_name, avatar, profile_picture }).filter(([, value]) => value);
    if (told.length) people.meet({ uid, ...Object.fromEntries(told) });
  });
  network.define('updateRoomVideo', ({ video }) => client.postMessage('videoUpdate', { video }));
  network.define('serverSideMessage', ({ title, text }) => void notices.tell({ title, text }));
  network.define('onChangeStreamRoom', (moved) => {
    if (moved.uid === client.uid && moved.room === room.id) visit.mySpace = `${moved.roundX}-${moved.roundY}`;
  });
}
