import { once } from 'node:events';
import { get, type IncomingMessage } from 'node:http';
import { setImmediate } from 'node:timers/promises';
import type { Answer, Visitor } from '../visitor';
import { witness } from '../witness';

/** Addresses of this site that stand in records: a browser asks for what is shown as a picture. */
const ADDRESS = /(?<=")\/functions\/[^"]+(?=")/g;

/** So many letters are looked through in one go. */
const AT_ONCE = 200_000;

/** The browser says who asks by the session's cookie, and for what the answer is. */
export async function look({ town, person }: Visitor): Promise<Answer> {
  const shown = new Set<string>();
  let read = 0;
  for (const record of witness.documents.values()) {
    const text = JSON.stringify(record);
    for (const [address] of text.matchAll(ADDRESS)) shown.add(address);
    read += text.length;
    if (read < AT_ONCE) continue;
    // The server works in the same thread, and this is none of its doing.
    read = 0;
    await setImmediate();
  }
  if (!shown.size) return { ok: true, text: '' };
  const body = JSON.stringify({ idToken: person.idToken });
  const session = await fetch(`${town.origin}/session`, { method: 'POST', body });
  // Whose session is refused looks at it as anybody does.
  const [cookie = ''] = session.headers.get('set-cookie')?.split(';') ?? [];
  for (const address of shown) {
    // Node's own `fetch` says of itself that a script asks.
    const [answer] = (await once(
      get(town.origin + address, { headers: { cookie, ...asPicture } }),
      'response',
    )) as [IncomingMessage];
    await once(answer.resume(), 'end');
  }
  return { ok: true, text: '' };
}

const asPicture = { 'sec-fetch-site': 'same-origin', 'sec-fetch-dest': 'image', 'sec-fetch-mode': 'no-cors' };
