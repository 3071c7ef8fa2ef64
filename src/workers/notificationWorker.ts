import { goOffline, goOnline } from 'firebase/database';
import { connectBackend } from '../backend/connect';
import { hearNotices } from '../backend/notices';
import type { NetworkReturn } from '../model/network-return';

/** Watches the notifications of the user whose id it is sent, and passes on each one that nobody has read. */
self.onmessage = ({ data }: MessageEvent<string | NetworkReturn>) => {
  if (typeof data === 'string')
    watch(data).catch((error: unknown) => console.error('Notifications are not watched.', error));
  else void comeBack();
};

/** After a long absence the SDK would wait for minutes before it connects anew; in pages it doesn't. */
async function comeBack(): Promise<void> {
  const { realtime } = await connectBackend();
  // It may still take a dead connection for a good one.
  goOffline(realtime);
  goOnline(realtime);
}

async function watch(uid: string): Promise<void> {
  const backend = await connectBackend();
  await backend.auth.authStateReady();
  hearNotices(
    backend,
    uid,
    (notification, key) => {
      if (notification.read !== true) self.postMessage({ ...notification, key });
    },
    (error) => {
      // The page that hears of them goes with the account.
      if (backend.auth.currentUser?.uid === uid) console.error('Notifications are no longer watched.', error);
    },
  );
}
