import { isGuest } from '../../../src/model/ids';
import { cut } from '../../../src/model/texts/letters';
import { documents, realtimePaths } from '../../../src/catalogue';
import { hoursInside } from '../../attendance/doors';
import { LookedUp } from '../../door/looked-up';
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
  const stay = stayOf(uid, roomId) ?? { entered: startTold(logged, now), heard: now };
  const there = new LookedUp(platform.documents, platform.realtime);
  const whole = { from: stay.heard ?? stay.entered, until: now };
  const inside = await there.judge(() =>
    hoursInside(there.asking({ uid, guest: isGuest(uid) }), roomId, whole),
  );
  const seen =
    stay.seen || (await platform.realtime.get(`${realtimePaths.attendance(roomId).path}/${uid}`)) !== null;
  const itens = activeItens
    .slice(0, 10)
    .map(({ objectId, start = 0, name = '' }) => ({ objectId, start, name: cut(name, 200) }));
  const entry = {
    logoff: now,
    duration: Math.round((now - stay.entered) / 600) / 100,
    ...((inside.from > stay.entered || inside.until < now) && { inside: { ...inside } }),
    ...(!seen && { unseen: true }),
    ...(itens.length && { itens }),
  };
  const log = `${realtimePaths.roomLog(roomId).path}/${uid}`;
  // The same stay may have been told of meanwhile.
  stay.entry ??= stayOf(uid, roomId)?.entry;
  if (stay.entry) await platform.realtime.set(`${log}/${stay.entry}`, entry);
  noteEntry(uid, roomId, { ...stay, seen, entry: stay.entry ?? (await platform.realtime.push(log, entry)) });
});

/** What the page says of the beginning counts only when the server cannot know, and only if it makes sense. */
const startTold = (logged: number | undefined, now: number): number =>
  logged !== undefined && logged > now - day && logged < now ? logged : now;
