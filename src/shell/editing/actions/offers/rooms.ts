/*
 * Offers rooms, and the spaces within them, as targets for an action. A chosen room brings its
 * entrance along in `sets`, worked out from the same list of spaces that is offered for choosing
 * one by hand, so both name a space alike. Ids are compared as text where they come from the form,
 * since they may be numbers or strings.
 */
import { documents } from '../../../../catalogue';
import type { Values } from '../../../../model/actions/fields/field';
import { pointOf } from '../../../../model/spacial';
import { pictureId, picturesToSee, roomPicture, type RoomRecord } from '../../../../model/room';
import type { Catalogue, Desk, Offer } from './offer';

/** A space is known by its id, and without one by its place in the list. */
function spacesOf(room: RoomRecord): Offer[] {
  // Flat backgrounds, if there are any, are the only spaces. Otherwise the 3D ones come first and
  // the photos after them, and a place counts through both: after one 3D background, the first
  // photo has place 1 and, if nameless, the name '2'.
  const { background2d, background3d = [] } = room;
  const spaces: { id?: string | number; name?: string; picture?: string }[] = background2d?.length
    ? background2d.map(({ bg }) => ({ picture: bg }))
    : [
        ...background3d.map(({ id, img }) => ({ id, picture: img })),
        ...picturesToSee(room).map(({ id, picture: { name, psma } }) => ({ id, name, picture: psma })),
      ];
  return spaces.map(({ id, name, picture }, place) => ({
    value: pictureId({ id }, place),
    name: name || String(place + 1),
    picture,
  }));
}

/** One chooses a room, and the door leads to its entrance. */
function entranceOf(room: RoomRecord) {
  const spaces = spacesOf(room);
  // A default space that is no longer among the spaces gives way to the first one. A room without
  // spaces keeps its stored default, or 0.
  const usual = spaces.find(({ value }) => String(value) === String(room.defaultSpace)) ?? spaces[0];
  return { space: usual?.value ?? room.defaultSpace ?? 0, ...pointOf(room.defaultPlace) };
}

/** The rooms inside this one, and the one around it. */
async function innerRooms({ backend, state }: Desk, { name: typed }: Values): Promise<Offer[]> {
  const { id = '', father } = state.room ?? {};
  // Neither request needs the other's answer, so they run together.
  const [inside, around] = await Promise.all([
    backend.records.list(documents.rooms(), { where: [['father', '==', id]] }),
    father ? backend.records.read(documents.rooms().at(father)) : undefined,
  ]);
  // The outer room comes last, under the id it was asked for by. A name already typed in the form
  // is kept over the room's own.
  return [...inside, ...(around ? [{ ...around, id: father! }] : [])].map((room) => {
    const name = room.roomName || room.name || room.id;
    return {
      value: room.id,
      name,
      picture: roomPicture(room),
      sets: { room: room.id, name: typed || name },
    };
  });
}

export const ROOMS: Catalogue = {
  innerRooms,
  meetings: async (desk, values) => {
    const event = encodeURIComponent(String(desk.state.event?.id));
    // Adds the meeting's address to what an inner room sets. Event 5 and room 'a b' give
    // '/meeting/5?room=a+b'.
    return (await innerRooms(desk, values)).map(({ value, sets, ...offer }) => ({
      ...offer,
      value,
      sets: { ...sets, link: `/meeting/${event}?${new URLSearchParams({ room: String(value) })}` },
    }));
  },
  rooms: ({ rooms, state }) => {
    const here = state.room;
    // The present room is put in front only if the list lacks it, so it isn't offered twice.
    const all = here && !rooms.some(({ id }) => String(id) === String(here.id)) ? [here, ...rooms] : rooms;
    return all.map((room) => ({
      value: String(room.id),
      name: room.roomName || room.name || String(room.id),
      picture: roomPicture(room),
      sets: { roomToGo: String(room.id), ...entranceOf(room) },
    }));
  },
  spaces: ({ rooms, state }, { roomToGo }) => {
    const room = roomToGo ? rooms.find(({ id }) => String(id) === String(roomToGo)) : undefined;
    // The present room stands in when no target is chosen, or when the target is the present room
    // but isn't listed. Any other unknown room shows no spaces.
    const shown = room ?? (!roomToGo || String(roomToGo) === String(state.room?.id) ? state.room : undefined);
    return shown ? spacesOf(shown) : [];
  },
};
