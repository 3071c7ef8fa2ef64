import type { FromWorldKinds } from './from-world';
import {
  isMessage,
  type FieldsOf,
  type FromWorldKind,
  type FromWorldMessage,
  type ToWorldKind,
} from './messages';
import { forOtherWindow } from './other-window';
import type { ToWorldKinds } from './to-world';

/** The event on the shell's window that every world page below it hears. */
export const SHELL_EVENT = 'angularMessage';

/** Raises a message on the shell's window: the world page has acted on it when this returns. */
export function sendToWorld<Kind extends ToWorldKind>(
  kind: Kind,
  ...[fields]: FieldsOf<ToWorldKinds[Kind]>
): void {
  window.dispatchEvent(new CustomEvent(SHELL_EVENT, { detail: { ...fields, kind } }));
}

/** Posts a message into one frame; without that frame nothing happens. */
export function postToFrame<Kind extends ToWorldKind>(
  frameId: string,
  kind: Kind,
  ...[fields]: FieldsOf<ToWorldKinds[Kind]>
): void {
  const frame = document.getElementById(frameId);
  if (frame instanceof HTMLIFrameElement)
    frame.contentWindow?.postMessage(forOtherWindow({ ...fields, kind }), location.origin);
}

/**
 * Hears the world pages in the named frames and nobody else: other windows, other sites and embedded pages
 * post to this window too. Returns the end of listening.
 */
export function listenToWorld(
  frameIds: () => string[],
  hear: (message: FromWorldMessage, frameId: string) => void,
): () => void {
  const receive = (event: MessageEvent<unknown>) => {
    if (event.origin !== location.origin || !isMessage(event.data)) return;
    const sender = frameIds().find((id) => {
      const frame = document.getElementById(id);
      return frame instanceof HTMLIFrameElement && frame.contentWindow === event.source;
    });
    if (sender) hear(event.data as FromWorldMessage, sender);
  };
  window.addEventListener('message', receive);
  return () => window.removeEventListener('message', receive);
}

/** What handles one kind of message. */
export type Handler<Kind extends FromWorldKind> = (
  message: { kind: Kind } & FromWorldKinds[Kind],
) => void | Promise<void>;
