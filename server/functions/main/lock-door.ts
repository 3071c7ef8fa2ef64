/*
 * Locks or unlocks a door for those who hold a key to it or edit its room. The door is sought
 * first as an item document of the room, then in the list inside the room's own record. Both come
 * back as a `Door`, whose `put` knows which of the two places to write. Lookup, check and write
 * share one step of the document store.
 */
import { documents } from '../../../src/catalogue';
import type { ActionParam, Reactive } from '../../../src/model/actions';
import type { ItemDocument } from '../../../src/model/item';
import { editsRoom, holdsKey, opensRoom, worldOf, type Bag } from '../../../src/model/rights';
import type { RoomRecord } from '../../../src/model/room';
import type { Fields, Step } from '../../contracts';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { groundsOf } from './things/keys';

interface Door {
  param: ActionParam;
  /** Writes the door back with other parameters. */
  put(param: ActionParam): void;
}

defineFunction('lockDoor', ({ room, item, locked }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return platform.documents.step(async (step) => {
    const record = (await step.get(documents.rooms().at(room).path)) as RoomRecord | undefined;
    const door = record && ((await doorOf(step, room, item)) ?? fixture(step, { ...record, id: room }, item));
    if (!door) throw new HttpFault(404, 'There is no such door.');
    if (!(await opens(step, uid, { ...record, id: room }, door.param['key'] as string | undefined)))
      throw new HttpFault(403, 'You have no key to this door.');
    door.put({ ...door.param, locked });
  });
});

async function doorOf(step: Step, room: string, item: string): Promise<Door | undefined> {
  const { path } = documents.roomItems(room).at(item);
  const thing = (await step.get(path)) as ItemDocument | undefined;
  // A thing that is there but has no door action gives undefined too, and the caller goes on to
  // the room's list.
  return thing && doorIn(thing, (changed) => step.set(path, changed as Fields));
}

/** Older doors stand in the room's own record. */
function fixture(step: Step, { id, roomObjects = [] }: RoomRecord, item: string): Door | undefined {
  const { path } = documents.rooms().at(id);
  const found = roomObjects.find(({ objectId }) => objectId === item);
  // The list is written back whole although one entry changes. That entry is matched by identity,
  // so another with the same `objectId` stays as it was.
  const put = (changed: object) =>
    step.update(path, { roomObjects: roomObjects.map((one) => (one === found ? changed : one)) as Fields[] });
  return found && doorIn(found, put);
}

function doorIn(thing: Reactive, put: (changed: Reactive) => void): Door | undefined {
  const { onClick = [], ...others } = thing.triggers ?? {};
  // With no door action this is -1, `onClick[-1]` is undefined, and so is the result.
  const at = onClick.findIndex(({ kind }) => kind === 'door');
  const door = onClick[at];
  return (
    door && {
      param: door.param,
      // `with` copies the array, so the record that was read stays unchanged. If the door is the
      // second of three click actions, `at` is 1 and the other two go back as they were.
      put: (param) =>
        put({ ...thing, triggers: { ...others, onClick: onClick.with(at, { ...door, param }) } }),
    }
  );
}

/** Like the door itself: for its own key, the room's, and whoever edits the room. */
async function opens(step: Step, uid: string, room: RoomRecord, key: string | undefined): Promise<boolean> {
  const bag = [...(await step.query(documents.bag(uid).path, {})).values()] as Bag;
  const recipes = documents.recipes(worldOf(room)).path;
  const made = key ? [...(await step.find(recipes, 'name', key)).values()] : [];
  return (
    holdsKey({ uid }, key, bag, made) ||
    opensRoom({ uid }, room, bag) ||
    editsRoom({ uid }, await groundsOf(step, room))
  );
}
