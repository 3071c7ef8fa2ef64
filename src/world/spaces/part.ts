/*
 * Keeps a panorama room's list of pictures as the shell's messages change it, and moves the user
 * between the pictures. New lists go into the room and are announced on the visit, where the
 * select box hears of them and is filled again. A choice there and the shell's request both end in
 * the same step, which sets the space and jumps to its origin.
 */
import type { PanoramaSpace } from '../../model/room';
import { sameSpace, type SpaceId } from '../../model/same-space';
import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';

/** The pictures of a panorama room: the shell changes them, and the user chooses among the named ones. */
export const spacesPart: WorldPart = {
  name: 'spaces',
  install({ inbox }) {
    inbox.take('updatePhotoBackground', ({ room, visit }, { data, idx }) => {
      const spaces = room.backgroundPhoto ?? [];
      // Ids decide, places only stand in for them: in a list of three without ids, idx 2 replaces
      // the last picture, while idx 3 finds nothing and is appended.
      const at = spaces.findIndex((space, place) => sameSpace(idOf(space, place), idx));
      room.backgroundPhoto = at < 0 ? [...spaces, data] : spaces.with(at, data);
      visit.emit('photosChanged');
    });
    inbox.take('gotoPano', (client, { params: { uid, panoId } }) => {
      const spaces = client.room.backgroundPhoto ?? [];
      const isHere = spaces.some((space, place) => sameSpace(idOf(space, place), panoId));
      if (uid === client.uid && isHere) enterSpace(client, panoId);
    });
  },
  enter(client, room) {
    const select = document.createElement('select');
    select.id = 'photoNames';
    const fill = () => {
      const named = (room.backgroundPhoto ?? []).flatMap((space, place) =>
        space.name ? [new Option(space.name, String(idOf(space, place)))] : [],
      );
      select.replaceChildren(...named);
      select.hidden = named.length < 2;
      follow();
    };
    const follow = () => (select.value = String(client.visit.mySpace));
    const heard = [client.visit.on('space', follow), client.visit.on('photosChanged', fill)];
    select.addEventListener('change', () => {
      enterSpace(client, spaceOf(select.value));
      select.blur();
    });
    document.body.append(select);
    fill();
    return () => {
      for (const listener of heard) client.visit.off(listener);
      select.remove();
    };
  },
};

/** A space without an id is known by its place in the list. */
const idOf = ({ id }: PanoramaSpace, place: number): SpaceId => id ?? place;

/**
 * Option values are strings, yet places are numbers: "2" becomes 2 again, "hall" stays as it is.
 */
const spaceOf = (value: string): SpaceId => (Number.isNaN(Number(value)) ? value : Number(value));

function enterSpace({ visit, pose }: Client, space: SpaceId): void {
  visit.mySpace = space;
  pose.jump(0, 0, 0);
}
