import type { UserRecord } from '../../model/user';
import { isGuest } from '../../model/ids';
import type { Toasts } from '../kit/toasts/toasts.service';
import type { MessagingService } from './messaging.service';

/** Messages that reach people with an account while they are away from the page, and a short note while they are here. */
export function receivePush(user: UserRecord, messaging: MessagingService, toasts: Toasts): () => void {
  if (isGuest(user.uid)) return () => undefined;
  const shown = messaging.currentMessage.subscribe((message) => {
    if (message) toasts.show([message.title, message.body].filter(Boolean).join(': '));
  });
  // Without a registration the browser asks the user first.
  void (async () => {
    if (!user.token) await messaging.getPermission();
    await messaging.receiveMessage();
  })();
  return () => shown.unsubscribe();
}
