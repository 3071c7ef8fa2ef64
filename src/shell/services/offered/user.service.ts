import { createNgModule, inject, Injectable, Injector } from '@angular/core';
import { defer, from, Observable, ReplaySubject, switchMap } from 'rxjs';
import { Accounts, type User, type UserCredential } from '../../../backend/accounts';
import { loadConfig } from '../../../backend/config';
import { connectBackend } from '../../../backend/connect';
import { removeFile, uploadFile, type UploadTaskSnapshot } from '../../../backend/files';
import { AppDataService } from '../app-data.service';
import { timeNow } from '../../../model/time-now';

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
  private readonly injector = inject(Injector);
  private olderInterface: Promise<Injector> | undefined;

  /** The signed-in account, now and at every change; null when nobody is signed in. */
  getLoggedUser(): Observable<User | null> {
    return from(accounts()).pipe(
      switchMap((session) => new Observable<User | null>((seen) => session.watch((user) => seen.next(user)))),
    );
  }

  getToken(email: string, password: string): Observable<UserCredential> {
    return defer(async () => (await accounts()).signIn(email, password));
  }

  /** Creates an account and no user record. */
  create({ email, password }: { email: string; password: string }): Observable<UserCredential> {
    return defer(async () => (await accounts()).register(email, password));
  }

  logoff(): Observable<void> {
    return defer(async () => (await accounts()).signOut());
  }

  /** Stores the file in a folder and gives the finished upload. Unsubscribing does not stop it. */
  uploadToFirebase(file: Blob, filename: string, path: string): Observable<UploadTaskSnapshot> {
    return defer(async () => uploadFile(await connectBackend(), { file, name: filename, folder: path }));
  }

  /** Begins at once, whoever listens. */
  uploadToFirebaseWithBar(file: Blob, filename: string, path: string): Observable<UploadProgress> {
    const steps = new ReplaySubject<UploadProgress>(1);
    const step = (snapshot: UploadTaskSnapshot) => steps.next({ progress: percent(snapshot), snapshot });
    connectBackend()
      .then((backend) => uploadFile(backend, { file, name: filename, folder: path }, step))
      .then(
        () => steps.complete(),
        (error: unknown) => steps.error(error),
      );
    return steps.asObservable();
  }

  async removeFromFirestore(path: string): Promise<void> {
    await removeFile(await connectBackend(), path);
  }

  /** The older way for profile and company pictures. Stores nothing but the file: the new address is in memory only. */
  async uploadImage(files: readonly File[], filename: string): Promise<void> {
    const { legacyApi } = await loadConfig();
    if (!legacyApi) throw new Error('This platform has no older interface.');
    const { postPictures, showPicture } = await import('./qov/pictures');
    const { token } = this.appData;
    const progress = (percent: number) => (this.progress = percent);
    showPicture(
      this.appData,
      filename,
      await postPictures({ address: legacyApi, files, filename, token, progress }),
    );
  }

  /** The clients of the older interface, one of each for the page. They are fetched when somebody first asks. */
  legacy(): Promise<Injector> {
    this.olderInterface ??= import('./qov').then(
      ({ QovModule }) => createNgModule(QovModule, this.injector).injector,
    );
    this.olderInterface.catch(() => (this.olderInterface = undefined));
    return this.olderInterface;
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
    return Object.assign(theBlob, { name: fileName, lastModifiedDate: new Date(timeNow()) });
  }
}

async function accounts(): Promise<Accounts> {
  return new Accounts(await connectBackend());
}

function percent({ bytesTransferred, totalBytes }: UploadTaskSnapshot): number {
  return totalBytes ? (bytesTransferred / totalBytes) * 100 : 100;
}
