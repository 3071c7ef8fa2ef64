import { inject, Injectable } from '@angular/core';
import {
  createUserWithEmailAndPassword,
  onAuthStateChanged,
  signInWithEmailAndPassword,
  signOut,
  type User,
  type UserCredential,
} from 'firebase/auth';
import {
  deleteObject,
  ref,
  uploadBytesResumable,
  type UploadTask,
  type UploadTaskSnapshot,
} from 'firebase/storage';
import { defer, from, Observable, switchMap } from 'rxjs';
import { loadConfig } from '../../backend/config';
import { connectBackend } from '../../backend/connect';
import { AppDataService } from './app-data.service';
import { postPictures, showPicture } from './legacy-upload';

export interface UploadProgress {
  /** Percent of the bytes sent, unrounded; 100 exactly at the end. */
  progress: number;
  snapshot: UploadTaskSnapshot;
}

/**
 * The backend's bare account and file operations. Screens that log people in and out use `AccountService`, which
 * keeps everything that hangs on it in step.
 */
@Injectable({ providedIn: 'root' })
export class UserService {
  /** Percent of `uploadImage` that has gone out. */
  progress = 0;
  private readonly appData = inject(AppDataService);

  /** The signed-in account, now and at every change; null when nobody is signed in. */
  getLoggedUser(): Observable<User | null> {
    return from(connectBackend()).pipe(
      switchMap(({ auth }) => new Observable<User | null>((seen) => onAuthStateChanged(auth, seen))),
    );
  }

  getToken(email: string, password: string): Observable<UserCredential> {
    return defer(async () => signInWithEmailAndPassword((await connectBackend()).auth, email, password));
  }

  /** Creates an account and no user record. */
  create({ email, password }: { email: string; password: string }): Observable<UserCredential> {
    return defer(async () => createUserWithEmailAndPassword((await connectBackend()).auth, email, password));
  }

  logoff(): Observable<void> {
    return defer(async () => signOut((await connectBackend()).auth));
  }

  /** Stores the file in a folder and gives the finished upload. Unsubscribing does not stop it. */
  uploadToFirebase(file: Blob, filename: string, path: string): Observable<UploadTaskSnapshot> {
    return defer(async () => (await startUpload(file, filename, path)).task);
  }

  uploadToFirebaseWithBar(file: Blob, filename: string, path: string): Observable<UploadProgress> {
    return from(startUpload(file, filename, path)).pipe(
      switchMap(
        ({ task }) =>
          new Observable<UploadProgress>((seen) =>
            task.on('state_changed', {
              next: (snapshot) => seen.next({ progress: percent(snapshot), snapshot }),
              error: (error) => seen.error(error),
              complete: () => seen.complete(),
            }),
          ),
      ),
    );
  }

  async removeFromFirestore(path: string): Promise<void> {
    await deleteObject(ref((await connectBackend()).files, path));
  }

  /** The older way for profile and company pictures. Stores nothing but the file: the new address is in memory only. */
  async uploadImage(files: readonly File[], filename: string): Promise<void> {
    const { legacyApi } = await loadConfig();
    if (!legacyApi) throw new Error('This platform has no older interface.');
    const { token } = this.appData;
    const progress = (percent: number) => (this.progress = percent);
    showPicture(
      this.appData,
      filename,
      await postPictures({ address: legacyApi, files, filename, token, progress }),
    );
  }

  b64toBlob(b64Data: string, contentType = '', sliceSize = 512): Blob {
    const bytes = atob(b64Data);
    const slices: Uint8Array<ArrayBuffer>[] = [];
    for (let at = 0; at < bytes.length; at += sliceSize) {
      slices.push(Uint8Array.from(bytes.slice(at, at + sliceSize), (letter) => letter.charCodeAt(0)));
    }
    return new Blob(slices, { type: contentType });
  }

  /** Gives a blob a file's name and date. */
  blobToFile<T extends Blob>(theBlob: T, fileName: string): T & { name: string; lastModifiedDate: Date } {
    return Object.assign(theBlob, { name: fileName, lastModifiedDate: new Date() });
  }
}

/** A task is itself awaitable, so it travels in an object: the upload is to start here and end later. */
async function startUpload(file: Blob, filename: string, folder: string): Promise<{ task: UploadTask }> {
  const { files } = await connectBackend();
  const place = ref(files, `${folder}/${filename}`.replace(/\/{2,}/g, '/'));
  return { task: uploadBytesResumable(place, file, { contentType: file.type }) };
}

function percent({ bytesTransferred, totalBytes }: UploadTaskSnapshot): number {
  return totalBytes ? (bytesTransferred / totalBytes) * 100 : 100;
}
