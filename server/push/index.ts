import type { Platform } from '../contracts';

export interface PushMessage {
  title: string;
  message: string;
  /** Whose words these are, as others read their name; none where the platform speaks. */
  sender?: string;
}

/** Messages that wait for a device that is not there; older ones give way. */
const kept = 50;

/** Whose device a token names. */
export const ownerOf = (token: string): string => token.split(':')[0]!;

/**
 * Leaves a message for a device. Its page takes it from the realtime store, at once when it is open. A token
 * is the owner's id, a colon and the device's name; only one that stands in the owner's record is delivered to.
 */
export async function sendPush(
  { documents, realtime }: Platform,
  token: string,
  message: PushMessage,
): Promise<boolean> {
  const [uid, device, ...rest] = token.split(':');
  if (!uid || !device || rest.length || /[/.#$[\]]/.test(token)) return false;
  const owner = await documents.get(`users/${uid}`);
  if (owner?.token !== token && owner?.fcmToken !== token) return false;
  const path = `push/${uid}/${device}`;
  const { title, message: body, sender } = message;
  await realtime.push(path, { title, body, ...(sender && { sender }), sent: Date.now() });
  const waiting = Object.keys((await realtime.get(path)) ?? {}).sort();
  for (const key of waiting.slice(0, -kept)) await realtime.remove(`${path}/${key}`);
  return true;
}
