import type { Deed, Write } from '../deeds';
import { idsIn } from '../there';
import { witness } from '../witness';
import type { Habit } from '.';

/** More than anybody puts into a room by hand. */
const TINY = 4000;

/** Makes several of something in which something lies, and takes them all away at once. */
export const copies: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers.filter(({ name }) => !name.startsWith('guest')));
  const room = `${who.name}room`;
  const floor = `roomObjects/${room}/itens`;
  const thing = by.pick(idsIn(floor));
  const path = `${floor}/${thing}`;
  const record = thing && witness.documents.get(path);
  if (!record) return;
  const names = [`${thing}a`, `${thing}b`];
  const made = names.map((id): Write => ({ path: `${floor}/${id}`, set: { ...record, objectId: id } }));
  if (!(yield { who: who.name, do: 'write', writes: made }).ok) return;
  if (by.in100(30)) {
    const tiny = { objectId: '#', name: 'x', owner: who.uid, position: { x: 1, y: 1, z: 0 } };
    const deed: Deed = { do: 'write', writes: [{ path: `${floor}/#`, set: tiny }] };
    yield { who: who.name, do: 'many', ids: TINY, deed };
  }
  const away = [path, ...made.map((one) => one.path)].map((one): Write => ({ path: one }));
  yield { who: who.name, do: 'write', writes: by.in100(50) ? away : [{ path: `rooms/${room}` }] };
};
