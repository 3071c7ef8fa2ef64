import type { Toast, Toasts } from '../../kit/toasts/toasts.service';

/** Says that the network is gone for as long as it is: everything else goes on by itself afterwards. */
export function tellOffline(toasts: Toasts, text: string): () => void {
  let note: Toast | undefined;
  const back = () => {
    if (note) toasts.remove(note);
    note = undefined;
  };
  const lost = () => {
    back();
    note = toasts.show(text, 'warning', Infinity);
  };
  window.addEventListener('offline', lost);
  window.addEventListener('online', back);
  return () => {
    window.removeEventListener('offline', lost);
    window.removeEventListener('online', back);
    back();
  };
}
