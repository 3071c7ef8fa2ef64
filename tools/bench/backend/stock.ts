/*
 * Writes the items through the server's own document layer, room after room, and closes the store
 * before handing back a path, so that a server started afterwards finds the folder complete.
 */
import type { OwnAccounts } from '../../../server/contracts';
import { createDocuments } from '../../../server/documents';
import { openStore } from '../../../server/store';

const rooms = 1000;
const itemsInRoom = 100;

/** Fills a data folder with a hundred thousand items in a thousand rooms; gives the path of one room's. */
export async function fillWithItems(folder: string): Promise<string> {
  const store = openStore(folder);
  const rules = { mayRead: () => true, mayWrite: () => true };
  const documents = createDocuments({ store, accounts: {} as OwnAccounts, rules });
  const pathOf = (room: number) => `roomObjects/bench-${room}/itens`;
  for (let room = 0; room < rooms; room++) {
    const items = Array.from({ length: itemsInRoom }, (_, i) => {
      const position = { x: i, y: room, z: 0 };
      const record = {
        objectId: String(i),
        name: `Item ${i}`,
        quantity: 1,
        position,
        triggers: {},
        event: '1592880902713',
      };
      return documents.api.set(`${pathOf(room)}/${i}`, record);
    });
    // Waiting here keeps at most a hundred writes under way at once.
    await Promise.all(items);
  }
  documents.close();
  await store.close();
  // The rooms run from 0 to 999, so this is `roomObjects/bench-500/itens`.
  return pathOf(rooms / 2);
}
