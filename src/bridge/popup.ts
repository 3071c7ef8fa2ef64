import { isMessage, type FieldsOf, type MessageOf } from './messages';

/** Every message from a world page to the page in its popup, which shows NPCs, shops and media. */
export interface ToPopupKinds {
  loading: Record<never, never>;
  npcChange: { npcId: string; company?: string };
  /** The products of a shop's collection. */
  containerChange: { type: 'shopify'; boardId: string };
  mediaChange: { param: { image?: string; video?: string; text?: string; name?: string } };
  embedChange: { param: { link: string } };
}

export type ToPopupMessage = MessageOf<ToPopupKinds>;

/** What the page in the popup says as soon as it listens. */
const READY = 'popupReady';

/** The page in the popup: hears the world page around it and nobody else. Returns the end of listening. */
export function listenInPopup(hear: (message: ToPopupMessage) => void): () => void {
  const receive = ({ source, origin, data }: MessageEvent<unknown>) => {
    if (source === window.parent && origin === location.origin && isMessage(data))
      hear(data as ToPopupMessage);
  };
  window.addEventListener('message', receive);
  window.parent.postMessage({ kind: READY }, location.origin);
  return () => window.removeEventListener('message', receive);
}

export function postToPopup<Kind extends keyof ToPopupKinds>(
  frame: HTMLIFrameElement,
  kind: Kind,
  ...[fields]: FieldsOf<ToPopupKinds[Kind]>
): void {
  frame.contentWindow?.postMessage({ ...fields, kind }, location.origin);
}

/** Resolves when the page in the frame listens; rejects when it has not said so in time. */
export function popupReady(frame: HTMLIFrameElement, within: number): Promise<void> {
  return new Promise((resolve, reject) => {
    const listening = new AbortController();
    const timer = window.setTimeout(() => {
      listening.abort();
      reject(new Error('The page in the popup says nothing.'));
    }, within);
    const receive = ({ source, origin, data }: MessageEvent<unknown>) => {
      const isReady = source === frame.contentWindow && isMessage(data) && data.kind === READY;
      if (!isReady || origin !== location.origin) return;
      window.clearTimeout(timer);
      listening.abort();
      resolve();
    };
    window.addEventListener('message', receive, { signal: listening.signal });
  });
}
