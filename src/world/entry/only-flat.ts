/*
 * Covers a deep or photo room with a card: a heading, a line of text and a button that leaves for
 * the room's address in the shell. Entering puts the card on the body, and the returned function
 * takes it off.
 */
import { cssUrl } from '../../model/safe-url';
import type { WorldPart } from '../client/part';
import { shellAddress } from './into-shell';

/** On pages for rooms of tiles: all others open in the event's own page. */
export const onlyFlatPart: WorldPart = {
  name: 'onlyFlat',
  views: ['deep', 'photo'],
  enter({ notices }, room) {
    const { title, text, button } = notices.words('onlyFlat');
    const card = document.createElement('section');
    card.className = 'pageCard';
    card.style.setProperty('--cover', cssUrl(room.photo));
    const open = Object.assign(document.createElement('button'), {
      type: 'button',
      className: 'button main',
      textContent: button,
    });
    open.addEventListener('click', () => location.assign(shellAddress(room)));
    // A room without a name goes by the general title.
    card.append(
      Object.assign(document.createElement('h1'), { textContent: room.roomName ?? title }),
      Object.assign(document.createElement('p'), { textContent: text }),
      open,
    );
    document.body.append(card);
    return () => card.remove();
  },
};
