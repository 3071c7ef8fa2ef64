/*
 * Tests `Messages` against a small store in memory that keeps entries by key. The store imitates
 * what the class relies on: it refuses to overwrite, reports an entry to its writer before keeping
 * it, and hands out keys in order. One test reads a long conversation back to its start, the other
 * follows messages through sending, refusal and retry.
 */
import { expect, test, vi } from 'vitest';
import type { ChatMessage } from '../../../model/chat';
import { Messages, type Shown } from './messages';

const message = (text: string): ChatMessage => ({
  _id: 1,
  createdAt: 1,
  text,
  user: { _id: 'ana', avatar: '', name: 'Ana' },
});
/**
 * Padded because keys are compared as text: k0010 comes after k0009, but k10 would come before k9.
 */
const name = (at: number) => `k${String(at).padStart(4, '0')}`;

/** A store as the backend's SDK shows it: writers hear of their own entries before these are safe. */
function store(count: number) {
  const stored = new Map<string, ChatMessage>();
  for (let at = 0; at < count; at++) stored.set(name(at), message(`${at}`));
  let told = (_message: ChatMessage, _key: string) => {};
  const put = vi.fn(async ({ path }: { path: string }, entry: ChatMessage) => {
    const key = path.split('/').at(-1)!;
    // Refusing a key that is taken is what sends a second try into the `read` branch of `send`.
    if (stored.has(key)) throw new Error('permission_denied');
    told(entry, key);
    await Promise.resolve();
    stored.set(key, entry);
  });
  return {
    put,
    newKey: () => name(stored.size),
    read: async ({ path }: { path: string }) => stored.get(path.split('/').at(-1)!) ?? null,
    // Gives the entries nearest before the key, not the oldest ones of all.
    before: async (_place: unknown, key: string, most: number) =>
      [...stored].filter(([other]) => other < key).slice(-most),
    follow: (_place: unknown, listener: typeof told, last: number) => {
      told = listener;
      for (const [key, entry] of [...stored].slice(-last)) listener(entry, key);
      return () => undefined;
    },
  };
}

const open = (feeds: ReturnType<typeof store>) => new Messages(feeds as never, 'ben_ana', () => undefined);
const texts = ({ list }: Messages) => list().map(({ text }) => text);

test('a long conversation is read from its end, page by page, without gaps or doubles', async () => {
  const chat = open(store(520));
  expect(texts(chat)).toHaveLength(50);
  // After the first 50 come pages of 200, 200 and 70. The last is shorter than a page, which marks
  // the conversation complete, and the next call returns false.
  while (await chat.loadOlder());
  expect(texts(chat)).toEqual(Array.from({ length: 520 }, (_, at) => `${at}`));
  expect(chat.complete()).toBe(true);
});

test('a message counts as sent once it is stored; one that was refused can be sent again and arrives once', async () => {
  const feeds = store(0);
  const chat = open(feeds);
  const mine: Shown = { ...message('Oi'), key: chat.newKey() };
  const sending = chat.send(mine);
  expect(chat.list()).toMatchObject([{ text: 'Oi', state: 'sending' }]);
  expect(await sending).toBe(true);
  expect(chat.list()[0]!.state).toBeUndefined();
  // It had arrived, though its writer heard nothing.
  expect(await chat.send(mine)).toBe(true);

  // Refuses just one write and stores nothing, so `read` finds no entry and the message counts as
  // failed. The try after that reaches the store.
  feeds.put.mockRejectedValueOnce(new Error('permission_denied'));
  const next: Shown = { ...message('Tudo bem?'), key: chat.newKey() };
  expect(await chat.send(next)).toBe(false);
  // Also for whoever comes back to the conversation later.
  for (const view of [chat, open(feeds)]) expect(view.list()[1]!.state).toBe('failed');
  expect(await chat.send(next)).toBe(true);
  expect(texts(chat)).toEqual(['Oi', 'Tudo bem?']);
});
