import { functionAddress } from '../../backend/catalogue';
import type { Client } from '../client/client';

/** The backend's keys live for an hour. */
const LASTS = 50 * 60_000;

interface Key {
  text: Promise<string>;
  until: number;
}

const keys = new WeakMap<Client, Key>();

/** What the AI service wants to see from an NPC's panel. Asked for when the first panel needs it. */
export function gkey(client: Client): Promise<string> {
  const known = keys.get(client);
  if (known && Date.now() < known.until) return known.text;
  const text = fetchKey(client);
  keys.set(client, { text, until: Date.now() + LASTS });
  text.catch(() => keys.delete(client));
  return text;
}

async function fetchKey({ page }: Client): Promise<string> {
  const answer = await fetch(functionAddress(page.config, 'getKey'));
  if (!answer.ok) throw new Error(`The backend gave no key (${answer.status}).`);
  return answer.text();
}
