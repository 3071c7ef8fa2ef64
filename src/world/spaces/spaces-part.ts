/*
 * Keeps the pictures of a panorama room and the select box that lists them, and takes the user
 * from one to another. Edits, messages of the shell and newly known street views change the room's
 * list and are announced as photosChanged, on which the box is built anew. In a room with a map,
 * views that are not in the list yet can be entered too, after they have been asked for.
 */
import { pictureId, pictureIn, picturesOf } from '../../model/room';
import { sameSpace, spaceKey } from '../../model/same-space';
import type { WorldPart } from '../client/part';
import { enterPicture } from './enter';
import { goToStreet, knowStreets } from './streets';

/** The pictures of a panorama room: the shell changes them, and the user chooses among the named ones. */
export const spacesPart: WorldPart = {
  name: 'spaces',
  views: ['photo'],
  install({ inbox, visit }) {
    inbox.take('arrange', ({ editing }, { task }) => editing.arrange(task));
    visit.on('edited', ({ backgroundPhoto }) => {
      if (backgroundPhoto) visit.emit('photosChanged');
    });
    inbox.take('updatePhotoBackground', ({ room, visit }, { data, idx }) => {
      const pictures = room.backgroundPhoto ?? [];
      const at = pictures.findIndex((picture, place) => sameSpace(pictureId(picture, place), idx));
      room.backgroundPhoto = at < 0 ? [...pictures, data] : pictures.with(at, data);
      visit.emit('photosChanged');
    });
    inbox.take('gotoPano', (client, { params: { uid, panoId } }) => {
      const isHere = picturesOf(client.room).some(({ id }) => sameSpace(id, panoId));
      // The message names who is to move; on everybody else's page it does nothing.
      if (uid !== client.uid) return;
      if (isHere) enterPicture(client, panoId);
      else if (client.room.backgroundMap) void goToStreet(client, panoId);
    });
  },
  enter(client, room) {
    const { visit, notices } = client;
    const endStreets = room.backgroundMap ? knowStreets(client) : undefined;
    const select = document.createElement('select');
    select.id = 'photoNames';
    select.className = 'input';
    const fill = () => {
      select.ariaLabel = notices.text('pictures');
      const pictures = picturesOf(room);
      // Looked up anew on each fill, since a change of space alone can alter which unnamed picture
      // is listed.
      const here = pictureIn(room, visit.mySpace);
      // Only named ones are listed, and the one where the user is.
      const listed = pictures.filter(({ id, picture }) => picture.name || id === here?.id);
      select.replaceChildren(
        ...listed.map(({ id, picture }) => new Option(picture.name || '…', spaceKey(id))),
      );
      select.value = spaceKey(here?.id);
      // Counts the named pictures and not the listed ones: one named picture and the unnamed one
      // where the user stands make two options, but the box stays hidden.
      select.hidden = pictures.filter(({ picture }) => picture.name).length < 2;
    };
    const heard = [visit.on('space', fill), visit.on('photosChanged', fill)];
    select.addEventListener('change', () => {
      // The key is only a string, so the picture is searched by it and its id handed on in its own
      // type.
      const chosen = picturesOf(room).find(({ id }) => spaceKey(id) === select.value);
      if (chosen) enterPicture(client, chosen.id);
      // The arrow keys are for looking about again.
      select.blur();
    });
    document.body.append(select);
    fill();
    return () => {
      endStreets?.();
      for (const listener of heard) visit.off(listener);
      select.remove();
    };
  },
};
