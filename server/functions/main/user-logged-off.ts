import { cut } from '../../../src/model/texts/letters';
import { documents, realtimePaths } from '../../../src/catalogue';
import { logStay, stayNow } from '../../attendance/log';
import { hasEnded } from '../../attendance/stays';
import { LookedUp } from '../../door/looked-up';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

const day = 86_400_000;

/** A world page says that its user leaves, and also each time its window loses the focus. */
defineFunction(
  'userLoggedOff',
  async ({ roomId: room, activeItens = [], logged }, { platform, signedIn }) => {
    const { uid } = signedIn('guests too');
    if (/[.#$[\]\p{Cc}]/u.test(room) || !(await platform.documents.get(documents.rooms().at(room).path)))
      throw new HttpFault(400, 'There is no such room.');
    const now = Date.now();
    const there = new LookedUp(platform.documents, platform.realtime);
    const stay = await stayNow(platform, { uid, room, there, now, began: startTold(logged, now) });
    stay.seen ||= (await platform.realtime.get(`${realtimePaths.attendance(room).path}/${uid}`)) !== null;
    stay.left = true;
    const itens = activeItens
      .slice(0, 10)
      .map(({ objectId, start = 0, name = '' }) => ({ objectId, start, name: cut(name, 200) }));
    // A computer that slept tells of it when it wakes up.
    const until = stay.last && hasEnded(stay, now) ? stay.last : now;
    await logStay(platform, { uid, room, there, stay, until, itens });
  },
);

/** What the page says of the beginning, if it makes sense. */
const startTold = (logged: number | undefined, now: number): number =>
  logged !== undefined && logged > now - day && logged < now ? logged : now;
