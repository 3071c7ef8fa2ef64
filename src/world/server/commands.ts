/*
 * Ties each command of the game server to the part of the client that acts on it: things, people,
 * notices, the visit or the shell. RoomLine calls this once, before its network starts, so the
 * handlers are in place when the first command arrives. They keep no state of their own but write
 * to the client and to the room object that was passed in.
 */
import type { NetworkClient } from '../../engine/core/network/client';
import type { PageCommands, ServerCommands } from '../../game/commands';
import type { ActionParam } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import type { Decoration, DeliveredRoom } from '../../model/room';
import { nameFromServer } from '../characters/names';
import type { Client } from '../client/client';

/** What the page does on each command of the game server. */
export function takeServerCommands(
  client: Client,
  room: DeliveredRoom,
  network: NetworkClient<PageCommands, ServerCommands>,
): void {
  const { visit, things, people, notices } = client;
  network.define('addItem', ({ item }) => things.put(item as ItemDocument));
  network.define('updateItem', ({ item }) => things.change(item as ItemDocument));
  network.define('removeItem', ({ item }) => things.remove((item as ItemDocument).objectId));
  network.define('updateObjectParams', ({ param: { objectId, param } }) =>
    things.putParam(objectId, param as ActionParam),
  );
  network.define('updateUserStatus', ({ uid, full_name, avatar, profile_picture, clothes }) => {
    // A status only changes somebody already known; it brings nobody in.
    if (!people.find(uid)) return;
    const name = nameFromServer(uid, full_name);
    // Only fields with a value are passed on, so a status with just an avatar leaves the picture
    // and clothes as they were. It also means that an empty text can't clear a field.
    const told = Object.entries({
      ...name,
      avatar,
      profile_picture,
      avatarConfig: clothes && { clothes },
    }).filter(([, value]) => value);
    if (told.length) people.meet({ uid, ...Object.fromEntries(told) });
  });
  network.define('updateObject', ({ object }) => things.putObject(object as unknown as Decoration));
  network.define('getDoors', ({ room: id, doors }) => {
    // Doors of another room are ignored. The list is copied into the shared room object, where its
    // other holders see it too.
    if (id === room.id) room.doors = [...doors];
  });
  network.define('sendDamage', ({ uid, hitPoints }) => {
    console.log('Hit points left:', hitPoints);
    // Exactly 0 counts as beaten as well, and each further hit at or below 0 emits it again.
    if (hitPoints <= 0) people.emit('beaten', uid);
  });
  network.define('playerEntity', ({ id }) => void (people.ownEntity = id));
  network.define('updateRoomVideo', ({ video }) => client.postMessage('videoUpdate', { video }));
  network.define('serverSideMessage', ({ title, text }) => void notices.tell({ title, text }));
  // Whoever looks after the room asks for silence. Everybody can open their microphone again.
  network.define('muteAll', async () => {
    const api = client.talk?.api;
    // The command only toggles, so it is sent just when the microphone is open; otherwise asking
    // for silence would open a muted one.
    if (api && !(await api.isAudioMuted())) await api.executeCommand('toggleAudio');
  });
  network.define('onChangeStreamRoom', (moved) => {
    // Only the user's own move within this room counts. Rounds 2 and 3 make the space '2-3'.
    if (moved.uid === client.uid && moved.room === room.id) visit.mySpace = `${moved.roundX}-${moved.roundY}`;
  });
}
