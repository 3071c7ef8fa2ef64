/*
 * Drives the item editor in a hidden frame by messages: 'loaded' is answered with the model's
 * address, 'colours' with the order to save, and 'sendBlob' brings the picture. A failure or 30
 * seconds without a picture rejects the promise, and however it ends, timer, listener and frame
 * are cleared away.
 */
import { hearEditor, itemEditorAddress, tellEditor } from '../../../bridge/editor';

const PATIENCE = 30_000;

/** Has a model photographed by the page that does so, in a frame that nobody sees. */
export function photograph(address: string): Promise<Blob> {
  const frame = document.createElement('iframe');
  frame.src = itemEditorAddress;
  frame.tabIndex = -1;
  frame.setAttribute('aria-hidden', 'true');
  frame.style.cssText = 'position:fixed;width:256px;height:256px;left:-300px;border:0;visibility:hidden';
  let end = () => {};
  const taken = new Promise<Blob>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('The picture took too long.')), PATIENCE);
    const stop = hearEditor(
      () => frame,
      (heard) => {
        if (heard.message === 'loaded') tellEditor(frame, { kind: 'loadItem', url: address });
        if (heard.message === 'colours') tellEditor(frame, { kind: 'saveItem' });
        if (heard.message === 'sendBlob') resolve(heard.value);
        if (heard.message === 'failed') reject(new Error('The model cannot be shown.'));
      },
    );
    end = () => {
      clearTimeout(timer);
      stop();
      frame.remove();
    };
  });
  // The frame starts loading only here, after the listener is in place, so 'loaded' can't be
  // missed.
  document.body.append(frame);
  return taken.finally(() => end());
}
