import { randomUUID } from 'node:crypto';
import type { Storage } from 'firebase-admin/storage';
import type { Files } from '../contracts';
import { storagePath } from '../files/names';

/** Where pages download the files of a bucket. A path with its slashes written as `%2F` is appended. */
export const hostedRoot = (bucket: string) => `https://firebasestorage.googleapis.com/v0/b/${bucket}/o/`;

/** The hosted file storage. Whoever knows a file's whole address may download it. */
export function hostedFiles(storage: Storage): Files {
  const bucket = storage.bucket();
  return {
    put: async (name, bytes, contentType) => {
      const path = storagePath(name);
      const token = randomUUID();
      const metadata = { firebaseStorageDownloadTokens: token };
      const options = { contentType, resumable: false, metadata: { metadata } };
      await bucket.file(path).save(Buffer.from(bytes), options);
      return `${hostedRoot(bucket.name)}${encodeURIComponent(path)}?alt=media&token=${token}`;
    },
    read: async (name) => {
      const file = bucket.file(storagePath(name));
      const [isThere] = await file.exists();
      if (!isThere) return undefined;
      const [[bytes], [{ contentType }]] = await Promise.all([file.download(), file.getMetadata()]);
      return { bytes, contentType: contentType ?? 'application/octet-stream' };
    },
  };
}
