/*
 * Opens the project and wraps its documents, realtime data and files in the platform's own stores.
 * They all hang on one app and so share its credentials and settings. Accounts and file storage
 * are also handed out as the library gives them.
 */
import { initializeApp } from 'firebase-admin/app';
import { getAuth } from 'firebase-admin/auth';
import { getDatabase } from 'firebase-admin/database';
import { getFirestore } from 'firebase-admin/firestore';
import { getStorage } from 'firebase-admin/storage';
import { divided } from './divided';
import { hostedDocuments } from './documents';
import { hostedFiles } from './files';
import { hostedRealtime } from './realtime';

/** The hosted project that `FIREBASE_CONFIG` names: its settings, or the file with them. */
export function openProject() {
  const app = initializeApp();
  const storage = getStorage(app);
  return {
    auth: getAuth(app),
    /** However old their form is. */
    documents: divided(hostedDocuments(getFirestore(app))),
    realtime: hostedRealtime(getDatabase(app)),
    files: hostedFiles(storage),
    storage,
    settings: app.options as {
      /**
       * Each of these may be missing, so callers need a fallback, as where the server starts with
       * `projectId ?? ''`.
       */
      projectId?: string;
      apiKey?: string;
      databaseURL?: string;
      storageBucket?: string;
    },
  };
}

export type Project = ReturnType<typeof openProject>;
