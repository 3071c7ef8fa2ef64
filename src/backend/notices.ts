import { realtimePaths } from '../catalogue';
import type { UserNotification } from '../model/notifications';
import { followEntries } from './values';
import type { Backend } from './connect';

/** Anybody may write to anybody: a page reads the newest, and whoever buries somebody in notices keeps nothing from them. */
const NEWEST = 100;

/** Tells each notice to the user with its key, and which of them they have read. */
export const hearNotices = (
  backend: Pick<Backend, 'realtime'>,
  uid: string,
  told: (notice: UserNotification, key: string) => void,
  failed: (error: Error) => void,
): (() => void) => followEntries(backend, realtimePaths.userNotifications(uid), told, failed, NEWEST);
