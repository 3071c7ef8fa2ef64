import { cut } from '../../../src/model/texts/letters';
import { documents, realtimePaths } from '../../../src/catalogue';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { noteEntry, stayOf } from '../stays';

const day = 86_400_000;

/**
 * A world page says that its user leaves, and also each time its window loses the focus. So one stay has one
 * entry in the log, which grows until the person is really gone.
 */
defineFunction('userLoggedOff', async ({ roomId, activeItens = [], logged }, { platform, signedIn }) => {
  const { uid } = signedIn('guests too');
  if (/[.#$[\]\p{Cc}]/u.test(roomId) || !(await platform.documents.get(documents.rooms().at(roomId).path)))
    throw new HttpFault(400, 'There is no such room.');
  const now = Date.now();
  const stay = stayOf(uid, roomId) ?? { entered: startTold(logged, now) };
  const itens = activeItens
    .slice(0, 10)
    .map(({ objectId, start = 0, name = '' }) => ({ objectId, start, name: cut(name, 200) }));
  const entry = {
    logoff: now,
    duration: Math.round((now - stay.entered) / 600) / 100,
    ...(itens.length && { itens }),
  };
  const log = `${realtimePaths.roomLog(roomId).path}/${uid}`;
  if (stay.entry) await platform.realtime.set(`${log}/${stay.entry}`, entry);
  noteEntry(uid, roomId, { ...stay, entry: stay.entry ?? (await platform.realtime.push(log, entry)) });
});

/** What the page says of the beginning counts only when the server cannot know, and only if it makes sense. */
const startTold = (logged: number | undefined, now: number): number =>
  logged !== undefined && logged > now - day && logged < now ? logged : now;
