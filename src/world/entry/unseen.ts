/*
 * Shows a card for a photo room, whose button leads on through goToRoom. The returned function
 * removes the card.
 */
import { DEFAULT_ROOM } from '../../model/platform';
import type { WorldPart } from '../client/part';
import { photoOf } from '../page/photo';
import { goToRoom } from './go';

/** Rooms that have nothing this page can show say so, and lead back. */
export const unseenPart: WorldPart = {
  name: 'unseen',
  views: ['photo'],
  enter(client, room) {
    const { title, text, button } = client.notices.words('unseenRoom');
    const card = document.createElement('section');
    card.id = 'unseenRoom';
    card.style.setProperty('--cover', photoOf(room));
    const heading = Object.assign(document.createElement('h1'), { textContent: room.roomName ?? title });
    const words = Object.assign(document.createElement('p'), { textContent: text });
    const back = Object.assign(document.createElement('button'), { type: 'button', textContent: button });
    back.addEventListener('click', () => {
      // A second press would ask for the change again while the first is under way.
      back.disabled = true;
      // A room that names itself as its father would lead back to this card, so it counts as
      // having none.
      goToRoom(client, room.father && room.father !== room.id ? room.father : DEFAULT_ROOM);
    });
    card.append(heading, words, back);
    document.body.append(card);
    return () => card.remove();
  },
};
