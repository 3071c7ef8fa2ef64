import { isMessage, type FieldsOf, type FromWorldKind, type ToWorldMessage } from './messages';
import type { FromWorldKinds } from './from-world';
import { forOtherWindow } from './other-window';
import { SHELL_EVENT } from './shell-side';

/** Kinds that the shell also awaits as events of its own window. */
const RAISED_ON_SHELL: ReadonlySet<FromWorldKind> = new Set(['roomReady', 'characterDone']);

/** The frame of the world that the user visits. */
const MAIN_FRAME = 'gameFrame';

/** The frame of the room-item dialog shows another room: the shell's broadcasts mean the main one. */
const SUB_ROOM_FRAME = 'roomItemFrame';

const frameId = (): string | undefined => window.frameElement?.id;

/** The shell's window, when this page stands in a frame of its own site. */
function shellWindow(): Window | undefined {
  if (window.parent === window) return undefined;
  try {
    return window.parent.location.origin === location.origin ? window.parent : undefined;
  } catch {
    return undefined; // another site embeds this page
  }
}

const isInMainFrame = (): boolean => shellWindow() !== undefined && frameId() === MAIN_FRAME;

/**
 * Whether a shell stands around this page that knows the user and the room. Other pages only show the world, and those of
 * companies mark its frame with `data-alone`.
 */
export const isHosted = (): boolean => isInMainFrame() && !window.frameElement?.hasAttribute('data-alone');

/** The language that the shell speaks with the user. */
export const shellLanguage = (): string =>
  isInMainFrame() ? window.parent.document.documentElement.lang : '';

/** Sends to the shell, after telling listeners inside this page by an event named after the kind. */
export function sendToShell<Kind extends FromWorldKind>(
  kind: Kind,
  ...[fields]: FieldsOf<FromWorldKinds[Kind]>
): void {
  const message = { ...fields, kind };
  window.dispatchEvent(new CustomEvent(kind, { detail: message }));
  const shell = shellWindow();
  if (!shell) return;
  // What is raised there is said of the main world.
  if (RAISED_ON_SHELL.has(kind) && frameId() !== SUB_ROOM_FRAME)
    shell.dispatchEvent(new CustomEvent(kind, { detail: message }));
  shell.postMessage(forOtherWindow(message), location.origin);
}

/**
 * Tells when the network is back. The shell notices also what the browser does not: a line that carries nothing any more.
 * Returns the end of listening.
 */
export function whenBackOnline(act: () => void): () => void {
  const page = shellWindow() ?? window;
  const end = () => {
    page.removeEventListener('online', act);
    window.removeEventListener('pagehide', end);
  };
  page.addEventListener('online', act);
  window.addEventListener('pagehide', end);
  return end;
}

/** Hears what the shell posts into this page's frame, and no other window. Returns the end of listening. */
export function listenToPosts(hear: (message: ToWorldMessage) => void): () => void {
  const shell = shellWindow();
  const posted = ({ data, origin, source }: MessageEvent<unknown>) => {
    if (shell && source === shell && origin === location.origin && isMessage(data))
      hear(data as ToWorldMessage);
  };
  window.addEventListener('message', posted);
  return () => window.removeEventListener('message', posted);
}

/** Hears the shell by both of its ways. Returns the end of listening. */
export function listenToShell(hear: (message: ToWorldMessage) => void): () => void {
  const shell = shellWindow();
  if (!shell) return () => undefined;
  const raised = ({ detail }: CustomEventInit<unknown>) => {
    if (isMessage(detail)) hear(detail as ToWorldMessage);
  };
  const hearsBroadcasts = frameId() !== SUB_ROOM_FRAME;
  const endPosts = listenToPosts(hear);
  if (hearsBroadcasts) shell.addEventListener(SHELL_EVENT, raised);
  const end = () => {
    endPosts();
    shell.removeEventListener(SHELL_EVENT, raised);
    window.removeEventListener('pagehide', end);
  };
  // The shell outlives this page: it must not keep calling into a page that has gone.
  window.addEventListener('pagehide', end);
  return end;
}
