import type { Json } from '../../contracts';
import { HttpFault } from '../../web/http';
import { isDocumentId } from '../ids';
import { defineFunction } from '../registry';
import { noteEntry, stayOf } from '../stays';

const day = 86_400_000;

/**
 * A world page says that its user leaves, and also each time its window loses the focus. So one stay has one
 * entry in the log, which grows until the person is really gone.
 */
defineFunction('main', '/userLoggedOff', {
  method: 'GET',
  async run({ need, query, platform, signedIn }) {
    const { uid } = signedIn('guests too');
    const room = need('roomId');
    if (!isDocumentId(room) || /[.#$[\]]/.test(room)) throw new HttpFault(400, 'There is no such room.');
    const now = Date.now();
    const stay = stayOf(uid, room) ?? { entered: startTold(query.get('logged'), now) };
    const itens = activeItems(query.get('activeItens'));
    const entry = {
      logoff: now,
      duration: Math.round((now - stay.entered) / 600) / 100,
      ...(itens.length && { itens }),
    };
    const log = `roomLog/${room}/${uid}`;
    if (stay.entry) await platform.realtime.set(`${log}/${stay.entry}`, entry);
    noteEntry(uid, room, { ...stay, entry: stay.entry ?? (await platform.realtime.push(log, entry)) });
  },
});

/** What the page says of the beginning counts only when the server cannot know, and only if it makes sense. */
function startTold(logged: string | null, now: number): number {
  const start = Number(logged);
  return start > now - day && start < now ? start : now;
}

function activeItems(text: string | null): Json[] {
  try {
    const list: unknown = JSON.parse(text ?? '[]');
    if (!Array.isArray(list)) return [];
    return list.slice(0, 10).map(({ objectId, start, name }: Record<string, unknown>) => ({
      objectId: String(objectId),
      start: Number(start) || 0,
      name: String(name).slice(0, 200),
    }));
  } catch {
    return [];
  }
}
