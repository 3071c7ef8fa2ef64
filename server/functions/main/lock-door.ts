import { documents } from '../../../src/catalogue';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { editsRoom, holdsKey, opensRoom, type Bag } from '../../../src/model/rights';
import type { RoomRecord } from '../../../src/model/room';
import type { Fields, FieldValue, Step } from '../../contracts';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { groundsOf } from './things/keys';

interface Door {
  param: { key?: string };
  /** Writes the door back with other parameters. */
  put(param: Fields): void;
}

defineFunction('lockDoor', ({ room, item, locked }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return platform.documents.step(async (step) => {
    const record = (await step.get(documents.rooms().at(room).path)) as RoomRecord | undefined;
    const door = record && ((await doorOf(step, room, item)) ?? fixture(step, { ...record, id: room }, item));
    if (!door) throw new HttpFault(404, 'There is no such door.');
    if (!(await opens(step, uid, { ...record, id: room }, door.param.key)))
      throw new HttpFault(403, 'You have no key to this door.');
    door.put({ ...door.param, locked });
  });
});

async function doorOf(step: Step, room: string, item: string): Promise<Door | undefined> {
  const { path } = documents.roomItems(room).at(item);
  const triggers = (await step.get(path))?.triggers as { onClick?: Fields[] } | undefined;
  const actions = Array.isArray(triggers?.onClick) ? triggers.onClick : [];
  return doorAmong(
    actions,
    ({ kind }) => kind === 'door',
    (onClick) => step.update(path, { 'triggers.onClick': onClick }),
  );
}

/** Older doors stand in the room's own record. */
function fixture(step: Step, room: RoomRecord, item: string): Door | undefined {
  const { path } = documents.rooms().at(room.id);
  const fixtures = (Array.isArray(room.roomObjects) ? room.roomObjects : []) as unknown as Fields[];
  return doorAmong(
    fixtures,
    ({ objectId }) => String(objectId) === item,
    (roomObjects) => step.update(path, { roomObjects }),
  );
}

function doorAmong(
  all: readonly Fields[],
  isIt: (one: Fields) => boolean,
  put: (all: FieldValue[]) => void,
): Door | undefined {
  const found = all.find(isIt);
  return (
    found && {
      param: (found.param ?? {}) as Door['param'],
      put: (param) => put(all.map((one) => (one === found ? { ...one, param } : one))),
    }
  );
}

/** Like the door itself: for its own key, the room's, and whoever edits the room. */
async function opens(step: Step, uid: string, room: RoomRecord, key: string | undefined): Promise<boolean> {
  const bag = [...(await step.query(documents.bag(uid).path, {})).values()] as Bag;
  const recipes = documents.recipes(room.event || DEFAULT_WORLD).path;
  const made = key ? [...(await step.find(recipes, 'name', key)).values()] : [];
  return (
    holdsKey({ uid }, key, bag, made) ||
    opensRoom({ uid }, room, bag) ||
    editsRoom({ uid }, await groundsOf(step, room))
  );
}
