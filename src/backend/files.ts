import {
  deleteObject,
  getDownloadURL,
  ref,
  uploadBytesResumable,
  type StorageReference,
  type UploadTaskSnapshot,
} from 'firebase/storage';
import { folders } from '../catalogue';
import type { Backend } from './connect';

export type { UploadTaskSnapshot };

type Progress = (snapshot: UploadTaskSnapshot) => void;

/** The hosted storage can't find out who looks after a room, and so refuses them the files of others. The door can. */
const isRefused = (error: unknown) => (error as { code?: unknown }).code === 'storage/unauthorized';

/**
 * Stores a file in a folder. It goes on whether or not anybody listens, until `signal` ends it; `step` tells how far it
 * is. After a broken connection it continues where it was.
 */
export async function uploadFile(
  { files, auth, door }: Pick<Backend, 'files' | 'auth' | 'door'>,
  { file, name, folder }: { file: Blob; name: string; folder: string },
  step?: Progress,
  signal?: AbortSignal,
): Promise<UploadTaskSnapshot> {
  const place = ref(files, `${folder}/${name}`.replace(/\/{2,}/g, '/'));
  const owner = auth.currentUser?.uid;
  try {
    return await upload(place, file, owner, step, signal);
  } catch (error) {
    if (!door || !owner || !isRefused(error)) throw error;
    const aside = ref(files, `${folders.arriving(owner)}/${crypto.randomUUID()}`);
    const arrived = await upload(aside, file, owner, (now) => step?.({ ...now, ref: place }), signal);
    await door.replaceFile(place.fullPath, aside.fullPath);
    return { ...arrived, ref: place };
  }
}

async function upload(
  place: StorageReference,
  file: Blob,
  owner: string | undefined,
  step?: Progress,
  signal?: AbortSignal,
): Promise<UploadTaskSnapshot> {
  const task = uploadBytesResumable(place, file, {
    contentType: file.type,
    // Hosted, the owner may replace it by that.
    ...(owner !== undefined && { customMetadata: { owner } }),
  });
  if (step) task.on('state_changed', step);
  const end = () => task.cancel();
  // By itself it waits up to a minute before it looks again.
  const goOn = () => task.pause() && task.resume();
  if (signal?.aborted) end();
  signal?.addEventListener('abort', end);
  self.addEventListener('online', goOn);
  try {
    return await task;
  } finally {
    signal?.removeEventListener('abort', end);
    self.removeEventListener('online', goOn);
  }
}

/** Where an uploaded file is downloaded, as records name it: on this site, whatever its machine is called. */
export async function addressOf({ ref: place }: UploadTaskSnapshot): Promise<string> {
  const address = await getDownloadURL(place);
  const { host, pathname, search } = new URL(address);
  return host === self.location.host ? pathname + search : address;
}

export async function removeFile(
  { files, door }: Pick<Backend, 'files' | 'door'>,
  path: string,
): Promise<void> {
  const place = ref(files, path);
  await deleteObject(place).catch((error: unknown) => {
    if (!door || !isRefused(error)) throw error;
    return door.removeFile(place.fullPath);
  });
}
