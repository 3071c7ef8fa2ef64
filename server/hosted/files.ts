/*
 * Puts files into the project's default bucket and gets them out again. `storagePath` turns each
 * given name into a path before the bucket is asked, so callers deal in names only. Reading and
 * asking about a file first check that it exists and answer undefined where it doesn't.
 */
import { randomUUID } from 'node:crypto';
import type { Storage } from 'firebase-admin/storage';
import type { Files } from '../contracts';
import { storagePath } from '../files/names';

/** Where pages download the files of a bucket. A path with its slashes written as `%2F` is appended. */
export const hostedRoot = (bucket: string) => `https://firebasestorage.googleapis.com/v0/b/${bucket}/o/`;

/** The hosted file storage. Whoever knows a file's whole address may download it. */
export function hostedFiles(storage: Storage): Files {
  const bucket = storage.bucket();
  const fileAt = (name: string) => bucket.file(storagePath(name));
  return {
    put: async (name, bytes, contentType) => {
      const path = storagePath(name);
      // The same token goes into the file's metadata and into the returned address, and the
      // download works only while the two agree. Storing under the same name again draws a new
      // token.
      const token = randomUUID();
      const metadata = { firebaseStorageDownloadTokens: token };
      // The outer `metadata` holds the settings of the stored object, the inner one its custom
      // entries, which is where the service looks for the token.
      const options = { contentType, resumable: false, metadata: { metadata } };
      const whole = bytes instanceof Blob ? await bytes.arrayBuffer() : bytes;
      await bucket.file(path).save(Buffer.from(whole as Uint8Array), options);
      return `${hostedRoot(bucket.name)}${encodeURIComponent(path)}?alt=media&token=${token}`;
    },
    read: async (name) => {
      const file = fileAt(name);
      const [isThere] = await file.exists();
      if (!isThere) return undefined;
      const [[bytes], [{ contentType }]] = await Promise.all([file.download(), file.getMetadata()]);
      return { bytes, contentType: contentType ?? 'application/octet-stream' };
    },
    about: async (name) => {
      const file = fileAt(name);
      const [isThere] = await file.exists();
      if (!isThere) return undefined;
      const [{ metadata }] = await file.getMetadata();
      // An empty object means the file is there but names no owner; undefined is kept for a file
      // that isn't there.
      return typeof metadata?.owner === 'string' ? { owner: metadata.owner } : {};
    },
    move: async (from, to) => void (await fileAt(from).move(fileAt(to))),
    remove: async (name) => void (await fileAt(name).delete({ ignoreNotFound: true })),
  };
}
