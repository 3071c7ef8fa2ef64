import {
  deleteObject,
  getDownloadURL,
  ref,
  uploadBytesResumable,
  type UploadTaskSnapshot,
} from 'firebase/storage';
import type { Backend } from './connect';

export type { UploadTaskSnapshot };

/**
 * Stores a file in a folder. It goes on whether or not anybody listens, until `signal` ends it; `step` tells how far it
 * is. After a broken connection it continues where it was.
 */
export async function uploadFile(
  { files, auth }: Pick<Backend, 'files' | 'auth'>,
  { file, name, folder }: { file: Blob; name: string; folder: string },
  step?: (snapshot: UploadTaskSnapshot) => void,
  signal?: AbortSignal,
): Promise<UploadTaskSnapshot> {
  const place = ref(files, `${folder}/${name}`.replace(/\/{2,}/g, '/'));
  // Hosted, the owner may replace it by that.
  const owner = auth.currentUser?.uid;
  const task = uploadBytesResumable(place, file, {
    contentType: file.type,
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

export async function removeFile({ files }: Pick<Backend, 'files'>, path: string): Promise<void> {
  await deleteObject(ref(files, path));
}
