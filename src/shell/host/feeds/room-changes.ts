import { copyOf } from '../../../model/merge';
import type { RoomRecord } from '../../../model/room';
import { isAdHoc } from '../core/room-load';
import { whileInside } from '../core/visit';

/** What everybody in the room sees at once when somebody stores it. */
const SHOWN: readonly (keyof RoomRecord)[] = [
  'backgroundPhoto',
  'version',
  'background3d',
  'background2d',
  'background',
  'spaces',
  'shift',
  'colors',
  'collisions',
  'transparencies',
  'localTalks',
];

/** Passes on how the room looks by now, whoever has edited it. */
whileInside((visit, { backend, world }) => {
  const { id, localRoom } = visit.room;
  if (localRoom || isAdHoc(id)) return;
  return backend.rooms.follow(
    id,
    () => visit.room,
    (changes) => {
      const names = SHOWN.filter((name) => name in changes);
      // The world page may do with them what it likes.
      const fields = Object.fromEntries(names.map((name) => [name, copyOf(changes[name])]));
      if (names.length) world.send('roomChanged', { fields });
    },
  );
});
