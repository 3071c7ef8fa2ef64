import { reword } from '../../model/npc-dialog';
import type { Client } from '../client/client';

/** The user reads another language from now on. What stands in the room stays as it is and says it in other words. */
export function takeLanguage({ inbox }: Client): void {
  inbox.take('speak', (client, { language }) => {
    const { page, visit, things, room } = client;
    page.lg = document.documentElement.lang = language;
    if (visit.company) reword(visit.company, language);
    reword(room, language);
    things.reword(language);
    if (room.backgroundPhoto) visit.emit('photosChanged');
    client.emit('reworded');
  });
}
