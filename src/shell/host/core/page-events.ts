import { reload } from '../../../backend/server-back';
import type { DeliveredRoom } from '../../../model/room';
import type { Host } from './host';

/**
 * Hears what is raised on the page's window: the world page tells how far it is, and other screens of the shell, or the
 * app around it, may want another room in the same frame.
 */
export function listenToPage(
  { quietly, talk, view }: Pick<Host, 'quietly' | 'talk' | 'view'>,
  change: (room: DeliveredRoom) => void,
): () => void {
  const heard = (kind: string) => (event: Event) => {
    const message = (event as CustomEvent<{ kind?: string; room?: DeliveredRoom }>).detail;
    if (message?.kind === kind && message.room) change(message.room);
  };
  const listeners: [string, (event: Event) => unknown][] = [
    ['characterDone', () => view.covered.set(false)],
    ['roomReady', () => talk.arrive()],
    ['angularMessage', heard('reloadRoom')],
    ['androidMessage', heard('setRoom')],
    // The browser has kept the page for its way back: by then its user has left the room, and the two pages each other.
    ['pageshow', (event) => (event as PageTransitionEvent).persisted && void reload()],
  ];
  // Every step of everybody in the room passes by as a message to the world page.
  quietly(() => {
    for (const [name, listener] of listeners) window.addEventListener(name, listener);
  });
  return () => {
    for (const [name, listener] of listeners) window.removeEventListener(name, listener);
  };
}
