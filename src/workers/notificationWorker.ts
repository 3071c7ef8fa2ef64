import { goOffline, goOnline, onChildAdded } from 'firebase/database';
import { realtimePaths } from '../catalogue';
import { connectBackend } from '../backend/connect';
import { realtimeRef } from '../backend/references';
import { entryIn } from '../backend/values';
import type { NetworkReturn } from '../model/network-return';
import type { UserNotification } from '../model/notifications';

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
  const feed = realtimePaths.userNotifications(uid);
  onChildAdded(
    realtimeRef(backend, feed),
    (record) => {
      const notification = entryIn<UserNotification>(feed, record);
      if (notification && notification.read !== true) self.postMessage({ ...notification, key: record.key! });
    },
    (error) => {
      // The page that hears of them goes with the account.
      if (backend.auth.currentUser?.uid === uid) console.error('Notifications are no longer watched.', error);
    },
  );
}
