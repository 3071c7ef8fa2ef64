import type { FeedStore } from '../../backend/stores';
import type { Toasts } from '../kit/toasts/toasts.service';

/** A connection that is back so soon was hardly missed. */
const A_MOMENT = 1500;

/** Says that the network or the backend is gone for as long as it is: everything else goes on by itself afterwards. */
export function tellOffline(
  toasts: Pick<Toasts, 'hold'>,
  text: string,
  feeds: Pick<FeedStore, 'watchConnection'>,
): () => void {
  let endNote: (() => void) | undefined;
  let connected: boolean | undefined;
  let missing = 0;
  const back = () => {
    window.clearTimeout(missing);
    endNote?.();
    endNote = undefined;
  };
  const lost = () => {
    back();
    endNote = toasts.hold(text, 'warning');
  };
  const stop = feeds.watchConnection((isConnected) => {
    if (isConnected) back();
    else if (connected) missing = window.setTimeout(lost, A_MOMENT);
    connected = isConnected;
  });
  const online = () => {
    if (connected) back();
  };
  window.addEventListener('offline', lost);
  window.addEventListener('online', online);
  return () => {
    stop();
    window.removeEventListener('offline', lost);
    window.removeEventListener('online', online);
    back();
  };
}
