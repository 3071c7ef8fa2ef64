import type { Point3 } from '../model/geometry';

/** What the page that photographs figures and items is told, and what it tells the page that holds it in a frame. */

export interface EditorCommands {
  /**
   * Shows a figure and draws its sheet of poses. With `uid` the sheet is stored as that user's; without, it comes back by
   * `sendBlob`, for bodies that belong to no user.
   */
  loadAvatar: { url: string; uid?: string };
  /** Draws the sheet of the shown figure anew. */
  saveAvatar: Record<never, never>;
  /** `size` widens the view and the snapshot alike. */
  loadItem: { url: string; size?: number };
  /** `pixels` a side; 256, or as many times more as the view was widened, when absent. */
  saveItem: { pixels?: number };
  rotateItem: { angle: number };
  /** `property` names a material. An empty `value` leaves it as it is. */
  changeColour: { colours: readonly ItemColour[] };
}

export interface ItemBox {
  min: Point3;
  max: Point3;
}

export interface ItemColour {
  property: string;
  value: string;
}

export interface EditorMessages {
  /** The page can be spoken to. */
  loaded: { value: 'avatar' | 'item' | '' };
  /** A thing stands there: what of it can be painted, and how much room it takes, in metres. */
  colours: { value: ItemColour[]; box: ItemBox };
  /** Poses that are drawn by now. */
  warn: { value: 'stop' | 'sit' | 'walk' };
  sendBlob: { value: Blob; kind: 'avatar' | 'item'; angle: number };
  avatarUploadDone: { value: 'sent' };
  /** Something could not be shown, drawn or stored. */
  failed: { value: 'model' | 'upload' };
}

type Told<Kinds, Name extends string> = {
  [K in keyof Kinds]: Kinds[K] & Record<Name, K>;
}[keyof Kinds];
export type EditorCommand = Told<EditorCommands, 'kind'>;
export type EditorMessage = Told<EditorMessages, 'message'>;

/** The editor's page as it shows things. */
export const itemEditorAddress = '/avatarEdit.html?item=1';

/** The editor's page. A user's id goes last. */
export const editorAddress = (uid: string) => `/avatarEdit.html?uid=${encodeURIComponent(uid)}`;

export function tellEditor(frame: HTMLIFrameElement | null, command: EditorCommand): void {
  frame?.contentWindow?.postMessage(command, location.origin);
}

/** Hears the editor in one frame. Returns the end of it. */
export function hearEditor(
  frame: () => HTMLIFrameElement | null | undefined,
  hear: (message: EditorMessage) => void,
): () => void {
  const receive = ({ data, origin, source }: MessageEvent<unknown>) => {
    if (origin !== location.origin || !source || source !== frame()?.contentWindow) return;
    if (typeof data === 'object' && data && 'message' in data) hear(data as EditorMessage);
  };
  window.addEventListener('message', receive);
  return () => window.removeEventListener('message', receive);
}
