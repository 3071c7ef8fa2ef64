/*
 * Checks what Conversations counts as unread, against a small backend held in memory. The backend
 * keeps the listener of each followed path, and a test plays an incoming message by handing it to
 * that listener at once. Read times that are put go to all watchers, so two instances on one
 * backend behave like two devices of the same user.
 */
import { expect, test } from 'vitest';
import type { ChatMessage } from '../../../model/chat';
import { Conversations } from './conversations';

type Told = (entry: unknown, key: string) => void;

/** A backend in which somebody can be written to. */
function backend(contacts: string[]) {
  const lists = new Map<string, Told>();
  /** What their devices know of what they have read. */
  const read: Record<string, number> = {};
  const devices = new Set<(read: unknown) => void>();
  return {
    // Throws when nobody follows the path, so each call also proves that the conversation is being
    // listened to.
    hear: (path: string, entry: unknown) => lists.get(path)!(entry, 'k'),
    feeds: {
      follow: ({ path }: { path: string }, told: Told) => (lists.set(path, told), () => lists.delete(path)),
      watch: (_place: unknown, told: (read: unknown) => void) => {
        devices.add(told);
        return () => devices.delete(told);
      },
      put: async ({ path }: { path: string }, time: number) => {
        read[path.split('/').at(-1)!] = time;
        // Runs before `put` first yields, so a test can look at the other device right after
        // `markRead`.
        for (const told of devices) told({ ...read });
      },
    },
    records: {
      watchList: (_place: unknown, told: (people: unknown[]) => void) => {
        told(contacts.map((uid) => ({ uid, full_name: uid })));
        return () => undefined;
      },
    },
  };
}

const message = (uid: string, minutesAgo: number): ChatMessage => {
  const time = Date.now() - minutesAgo * 60_000;
  return { _id: time, createdAt: time, text: 'Oi', user: { _id: uid, avatar: '', name: uid } };
};

test('what others wrote is new until it is read, and strangers who write have a conversation too', () => {
  const store = backend(['ben', 'eva', 'rui']);
  const talks = new Conversations();
  const end = talks.start('ana', store as never);
  store.hear('userChat/ben_ana', message('ben', 5));
  store.hear('userChat/eva_ana', message('ana', 3));
  // Longer ago than this device remembers.
  store.hear('userChat/rui_ana', message('rui', 60 * 48));
  // Has to come before zoe's message: this notice is what makes the store listen to her chat.
  store.hear('user_notifications/ana', { kind: 'newCellMessage', senderUid: 'zoe', senderName: 'Zoe' });
  store.hear('userChat/zoe_ana', message('zoe', 1));
  const shown = () => talks.list().map(({ other, isUnread }) => [other.uid, isUnread]);
  expect(shown()).toEqual([
    ['zoe', true],
    ['eva', false],
    ['ben', true],
    ['rui', false],
  ]);

  // Stores the time of ben's newest message, five minutes ago. Only zoe's is left unread, until a
  // message from now exceeds that time.
  talks.markRead({ uid: 'ben' });
  expect(talks.unread()).toBe(1);
  store.hear('userChat/ben_ana', message('ben', 0));
  expect(shown()[0]).toEqual(['ben', true]);
  end();
  expect(talks.list()).toEqual([]);
});

test('what was read on one device is read on the others', () => {
  const store = backend(['ben']);
  const [computer, phone] = [new Conversations(), new Conversations()];
  const sent = message('ben', 5);
  for (const device of [computer, phone]) {
    device.start('ana', store as never);
    // Told inside the loop because the backend keeps one listener per path: once the phone starts,
    // its listener replaces the computer's.
    store.hear('userChat/ben_ana', sent);
  }
  expect(phone.unread()).toBe(1);
  computer.markRead({ uid: 'ben' });
  expect(phone.unread()).toBe(0);
  store.hear('userChat/ben_ana', message('ben', 0));
  expect(phone.unread()).toBe(1);
});
