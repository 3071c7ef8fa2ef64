/*
 * Checks `receivePush` and `toldHere` together, with a subject that plays the messaging service
 * and a list that plays the toasts on screen. Time is faked because a message waits 5000 ms before
 * it is shown. The sets of told and shown words belong to the module and outlive a test.
 */
import { BehaviorSubject } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PushMessage } from '../../backend/push';
import type { UserRecord } from '../../model/user';
import type { Toast } from '../kit/toasts/toasts.service';
import '../texts/host-phrases';
import { phraseIn } from '../texts/phrases';
import type { MessagingService } from './messaging.service';
import { receivePush, toldHere } from './push';

let currentMessage: BehaviorSubject<PushMessage | null>;
let list: Toast[];
let end: () => void;

beforeEach(() => {
  vi.useFakeTimers();
  currentMessage = new BehaviorSubject<PushMessage | null>(null);
  list = [];
  // The user has a token, so `getPermission` is never called and the fake can do without it.
  end = receivePush(
    { uid: 'ana', token: 'ana:local' } as UserRecord,
    { currentMessage, receiveMessage: () => Promise.resolve() } as unknown as MessagingService,
    {
      // `push` gives the new length, so the index less one is the toast just stored; `remove`
      // needs that same object to find it.
      show: (text) => list[list.push({ text }) - 1]!,
      remove: (toast) => void list.splice(list.indexOf(toast), 1),
    },
    (text) => phraseIn('en', text),
  );
});
afterEach(() => {
  end();
  vi.useRealTimers();
});

test('what a notice says isn’t said again by its message, whichever comes first, however late', () => {
  const say = (body: string) => currentMessage.next({ title: 'Oi', body });
  // At 3000 the notice comes while the message still waits; at 8000 its toast has been up for 3000
  // ms and must be taken back.
  const noticeAfter: Record<string, number> = { before: 0, soon: 3000, late: 8000 };
  for (const [body, after] of Object.entries(noticeAfter)) {
    if (!after) toldHere('Oi', body);
    say(body);
    vi.advanceTimersByTime(after);
    if (after) toldHere('Oi', body);
    vi.advanceTimersByTime(8000);
    expect(list, body).toEqual([]);
  }
  say('of the office, which sends no notice');
  vi.advanceTimersByTime(8000);
  expect(list).toHaveLength(1);
});

test('a message is read in the user’s language, and says who sends it', () => {
  currentMessage.next({ title: 'Remoção', body: 'Rui te removeu da sala.', sender: 'Visitante 1234' });
  vi.advanceTimersByTime(8000);
  expect(list).toEqual([{ text: expect.stringMatching(/^Guest 1234: .*Rui removed you from the room\.$/) }]);
});
