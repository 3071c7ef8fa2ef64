/*
 * Gives references to quest documents and to a user's journal collection, and writes to the same
 * paths directly with Firestore's `setDoc`. The backend is taken once, when the service is
 * created.
 */
import { Injectable } from '@angular/core';
import { setDoc } from 'firebase/firestore';
import { documents } from '../../backend/catalogue';
import { collectionRef, documentRef } from '../../backend/references';
import { connectedBackend } from './backend';

type Quest = { id: string; [field: string]: unknown };

/** Quest definitions and each user's quest journal. */
@Injectable({ providedIn: 'root' })
export class QuestsService {
  private readonly backend = connectedBackend();

  getQuest(id: string) {
    return documentRef(this.backend, documents.journalQuests().at(id));
  }

  insertQuest(quest: Quest): Promise<void> {
    // Without a merge option `setDoc` replaces the whole document, so fields left out of `quest`
    // are lost.
    return setDoc(this.getQuest(quest.id), quest);
  }

  getUserJournal(uid: string) {
    return collectionRef(this.backend, documents.userJournal(uid));
  }

  insertJournalQuest(entry: Quest & { userId: string }): Promise<void> {
    // The entry names its own place: `userId` picks the journal and `id` the document in it.
    return setDoc(documentRef(this.backend, documents.userJournal(entry.userId).at(entry.id)), entry);
  }
}
