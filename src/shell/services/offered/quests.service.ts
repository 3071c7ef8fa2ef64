/*
 * Gives references to quest documents and to a user's journal collection, and saves both kinds
 * through the company's `records`. Reads and writes build their paths from the same `documents`
 * entries, so what is inserted lies where the getters point.
 */
import { inject, Injectable } from '@angular/core';
import { documents } from '../../../catalogue';
import { collectionRef, documentRef } from '../../../backend/references';
import { connectedBackend } from '../backend';
import { CompanyService } from '../company.service';

type Quest = { id: string; [field: string]: unknown };

/** Quest definitions and each user's quest journal. */
@Injectable({ providedIn: 'root' })
export class QuestsService {
  private readonly backend = connectedBackend();
  private readonly records = inject(CompanyService).records;

  getQuest(id: string) {
    return documentRef(this.backend, documents.journalQuests().at(id));
  }

  insertQuest(quest: Quest): Promise<void> {
    // The quest's own `id` picks the document it is stored under.
    return this.records.put(documents.journalQuests().at(quest.id), quest);
  }

  getUserJournal(uid: string) {
    return collectionRef(this.backend, documents.userJournal(uid));
  }

  insertJournalQuest(entry: Quest & { userId: string }): Promise<void> {
    return this.records.put(documents.userJournal(entry.userId).at(entry.id), entry);
  }
}
