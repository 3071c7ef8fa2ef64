/*
 * Runs the photo editor in an embedded page: opens it on the document body, passes it the parent
 * window's commands and the pointer's drags, then shows the user whom the address names.
 */
import type { EditorCommand } from '../../bridge/editor';
import { Editor, tellParent } from '../photos/editor';
import '../photos/page.css';

const { search } = location;
const kind = search.includes('item=') ? 'item' : search.includes('uid=') ? 'avatar' : '';
const uid = kind === 'avatar' ? decodeURIComponent(search.slice(search.indexOf('uid=') + 4)) : '';

const editor = await Editor.open(document.body);
window.addEventListener('message', ({ data, origin, source }: MessageEvent<unknown>) => {
  if (source !== window.parent || origin !== location.origin) return;
  if (typeof data === 'object' && data && 'kind' in data) editor.take(data as EditorCommand);
});
document.addEventListener('pointermove', ({ buttons, movementX, shiftKey, ctrlKey, altKey }) => {
  if (buttons === 1 && !shiftKey && !ctrlKey && !altKey) editor.turn(movementX * 0.01);
});
// Sent only once the listener above exists, so that commands sent in answer are heard.
tellParent({ message: 'loaded', value: kind });
await editor.showUser(uid);
