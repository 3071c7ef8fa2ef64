import { BehaviorSubject } from 'rxjs';
import { afterEach, expect, test, vi } from 'vitest';
import type { PushMessage } from '../../backend/push';
import type { UserRecord } from '../../model/user';
import '../texts/host-phrases';
import { phraseIn } from '../texts/phrases';
import type { MessagingService } from './messaging.service';
import { receivePush, toldHere } from './push';

afterEach(() => void vi.useRealTimers());

test('a message is read in the user’s language, unless the page has told the same', () => {
  vi.useFakeTimers();
  const currentMessage = new BehaviorSubject<PushMessage | null>(null);
  const messaging = { currentMessage, receiveMessage: async () => undefined } as unknown as MessagingService;
  const show = vi.fn();
  const user = { uid: 'ana', token: 'x' } as UserRecord;
  const end = receivePush(user, messaging, { show }, (text) => phraseIn('en', text));
  const title = 'Remoção';
  for (const body of ['Rui te removeu da sala.', 'Ben te removeu da sala.'])
    currentMessage.next({ title, body });
  toldHere(title, 'Ben te removeu da sala.');
  vi.runAllTimers();
  expect(show.mock.calls).toEqual([[expect.stringContaining('Rui removed you from the room.')]]);
  end();
});
