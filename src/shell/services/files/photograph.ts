import { hearEditor, type ItemBox, itemEditorAddress, tellEditor } from '../../../bridge/editor';

const PATIENCE = 30_000;

export interface ModelPhoto {
  picture: Blob;
  /** How much room the model takes, in metres. */
  box: ItemBox;
}

/** Has a model photographed, so many pixels a side, by the page that does so, in a frame that nobody sees. */
export function photograph(address: string, pixels?: number): Promise<ModelPhoto> {
  const frame = document.createElement('iframe');
  frame.src = itemEditorAddress;
  frame.tabIndex = -1;
  frame.setAttribute('aria-hidden', 'true');
  frame.style.cssText = 'position:fixed;width:256px;height:256px;left:-300px;border:0;visibility:hidden';
  let end = () => {};
  let box: ItemBox | undefined;
  const taken = new Promise<ModelPhoto>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('The picture took too long.')), PATIENCE);
    const stop = hearEditor(
      () => frame,
      (heard) => {
        if (heard.message === 'loaded') tellEditor(frame, { kind: 'loadItem', url: address });
        if (heard.message === 'colours') {
          box = heard.box;
          tellEditor(frame, { kind: 'saveItem', pixels });
        }
        if (heard.message === 'sendBlob' && box) resolve({ picture: heard.value, box });
        if (heard.message === 'failed') reject(new Error('The model cannot be shown.'));
      },
    );
    end = () => {
      clearTimeout(timer);
      stop();
      frame.remove();
    };
  });
  document.body.append(frame);
  return taken.finally(() => end());
}
