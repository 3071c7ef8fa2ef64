import { copyOf } from '../../../model/merge';
import { SHOWN_AT_ONCE } from '../../../model/room';
import { isAdHoc } from '../../../model/ad-hoc-room';
import { nameTab } from '../core/room-history';
import { whileInside } from '../core/visit';

/** Passes on how the room looks by now, whoever has edited it. One that is gone has nobody in it. */
whileInside((visit, { backend, talk, view, world, turnAway }) => {
  const { id, localRoom } = visit.room;
  if (localRoom || isAdHoc(id)) return;
  return backend.rooms.follow(
    id,
    () => visit.room,
    (changes) => {
      // An open door needs no bell, on whichever screen one waits before it.
      if ('locked' in changes && !visit.room.locked) talk.admit();
      if ('roomName' in changes || 'name' in changes) {
        view.name(visit.room);
        nameTab(visit.room, view);
      }
      const names = SHOWN_AT_ONCE.filter((name) => name in changes);
      // The world page may do with them what it likes.
      const fields = Object.fromEntries(names.map((name) => [name, copyOf(changes[name])]));
      if (names.length) world.send('roomChanged', { fields });
    },
    () => turnAway('missing'),
  );
});
