import type { UserRecord } from '../../model/user';
import { isGuest } from '../../model/ids';
import type { Toasts } from '../kit/toasts/toasts.service';
import { addPhrases } from '../texts/phrases';
import type { MessagingService } from './messaging.service';

/** Guests have no name. */
addPhrases([['Visitante {}', 'Visitante {}', 'Guest {}']]);

/** Milliseconds. Notices also go out as messages to all devices: either may come first. */
const APART = 5000;
const KEPT = 60_000;

const told = new Set<string>();
/** How to take back what a message said. */
const shown = new Map<string, () => void>();
const inOne = (...words: (string | undefined)[]) => words.filter(Boolean).join(': ');

/** A notice is shown on this page: the message that says the same isn't. */
export function toldHere(subject: string, message?: string): void {
  const words = inOne(subject, message);
  told.add(words);
  shown.get(words)?.();
  setTimeout(() => told.delete(words), KEPT);
}

/**
 * Messages that reach people with an account while they are away from the page, and a short note while they are here.
 * They are written in Portuguese: `read` gives them in the user's language.
 */
export function receivePush(
  user: UserRecord,
  messaging: MessagingService,
  toasts: Pick<Toasts, 'remove' | 'show'>,
  read: (text: string) => string,
): () => void {
  if (isGuest(user.uid)) return () => undefined;
  const before = messaging.currentMessage.value;
  const messages = messaging.currentMessage.subscribe((message) => {
    if (!message || message === before) return;
    const words = [message.title, message.body];
    const said = inOne(...words);
    setTimeout(() => {
      if (told.has(said)) return;
      const toast = toasts.show(inOne(...[message.sender, ...words].map((text) => text && read(text))));
      shown.set(said, () => toasts.remove(toast));
      setTimeout(() => shown.delete(said), KEPT);
    }, APART);
  });
  // Without a registration the browser asks the user first.
  void (async () => {
    if (!user.token) await messaging.getPermission();
    await messaging.receiveMessage();
  })();
  return () => messages.unsubscribe();
}
