/*
 * Lets the user pick a kind of note, asks for its text or name, and adds the item to a room. The
 * opener first reads which room is meant and what number the buttons carry. A click then runs
 * through make, its dialog and put, which takes the position from place, creates a shared document
 * if the kind has a type, and stores the item. Room and number are shared by these steps and
 * rewritten each time the opener runs.
 */
import { Component, inject, type OnDestroy, type OnInit } from '@angular/core';
import { call } from '../../../backend/call';
import { documents } from '../../../catalogue';
import { CurrentWorld } from '../../host/core/current-world';
import { placeIn } from '../../host/core/places';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { ModalComponent } from '../../kit/modal/modal.component';
import { Openers } from '../../kit/openers/openers.service';
import { Toasts } from '../../kit/toasts/toasts.service';
import { AppDataService } from '../../services/app-data.service';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { freeSpot } from '../item/free-spot';
import { noteItem, NOTES, type NoteKind, type NotePlace } from './note';
import './notes.texts';

/** Where a note lies in a small room that somebody looks at from outside. */
const ON_THE_TABLE = { x: 10, y: 10, z: 0 };

/** Puts a note or a new shared document into the present room, or into the small one that is looked at. */
@Component({
  selector: 'note-modal',
  imports: [ModalComponent, TranslateModule],
  template: `
    <kit-modal id="noteModal" [heading]="'NOTE_WHICH' | translate">
      <div class="sheet-body">
        @for (kind of kinds; track kind.id) {
          <button type="button" [id]="kind.id + number" (click)="make(kind)">
            <img alt="" width="50" height="50" [src]="kind.picture" />
            {{ kind.text | translate }}
          </button>
        }
      </div>
    </kit-modal>
  `,
  styles: `
    .sheet-body {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(5.5rem, 1fr));
    }

    button {
      display: grid;
      justify-items: center;
      gap: var(--gap-2);
      padding: var(--gap-3) var(--gap-1);
      border: 0;
      border-radius: var(--radius);
      background: none;
      color: inherit;
      font: inherit;
      cursor: pointer;
    }

    button:hover {
      background: var(--surface-2);
    }

    img {
      object-fit: contain;
    }
  `,
})
export class NoteModalComponent implements OnInit, OnDestroy {
  protected readonly kinds = NOTES;
  protected number = '';
  private room?: string;
  private readonly state = inject(AppDataService);
  private readonly current = inject(CurrentWorld);
  private readonly openers = inject(Openers);
  private readonly dialogs = inject(Dialogs);
  private readonly toasts = inject(Toasts);
  private readonly texts = inject(TranslationService);
  /**
   * Does nothing until ngOnInit replaces it, so ngOnDestroy can call it in any case.
   */
  private end = () => {};

  ngOnInit(): void {
    this.end = this.openers.register('noteModalClick', () => {
      const { room, id } = (this.state.param ?? {}) as { room?: string; id?: string };
      // Cleared once read, so that a later opening without a parameter does not take up the old
      // room.
      this.state.param = null;
      this.room = room;
      // Ends the id of each button: with '12', a kind whose id is 'a' gets 'a12'. Without an id,
      // the present time in milliseconds serves.
      this.number = id ?? String(Date.now());
    });
  }

  ngOnDestroy(): void {
    this.end();
  }

  protected async make(kind: NoteKind): Promise<void> {
    const isDocument = kind.type !== undefined;
    this.openers.close('noteModal');
    const { confirmed } = await this.dialogs.ask({
      title: this.texts.instant(isDocument ? 'NOTE_NAME' : 'NOTE_SAY'),
      inputs: [{ name: 'name', label: this.texts.instant(kind.text), kind: isDocument ? 'text' : 'area' }],
      confirm: this.texts.instant('SAVE'),
      cancel: this.texts.instant('CANCEL'),
      // Spaces alone are trimmed to '' and give a message at once, with nothing stored. Otherwise
      // put decides: undefined means success, a text means failure.
      work: async (values) => {
        const name = String(values['name'] ?? '').trim();
        return name ? this.put(kind, name) : this.texts.instant('NOTE_NO_NAME');
      },
    });
    if (confirmed) this.toasts.show(this.texts.instant('NOTE_MADE'), 'check');
  }

  /** Gives a text when it did not work: what was typed stays there. */
  private async put(kind: NoteKind, name: string): Promise<string | void> {
    // Taken before the first await, so the note lies where the user stood on saving, even if they
    // walk on while the server answers.
    const place = this.place();
    try {
      // A kind without a type skips the call and has no link. The document comes first because the
      // answer goes into the item.
      const link =
        kind.type && (await call('addFilesOnFolder', { user: place.owner, type: kind.type, name }));
      const item = noteItem(kind, { name, link }, place);
      await this.current.host!.backend.items.add(documents.roomItems(place.room), item);
    } catch (error) {
      console.error('The note could not be made.', error);
      return this.texts.instant('NOTE_NOT_MADE');
    }
  }

  /**
   * Needs a present room and a user even when the note goes elsewhere. With room 'b' asked for
   * while 'a' is present, the note gets the fixed table position and no space; with no room asked
   * for, it gets a free spot near the user and their space, or 0.
   */
  private place(): NotePlace {
    const { instagramUser: user, event, room } = this.state;
    const things = this.current.host!.backend.items.present(documents.roomItems(room!.id));
    const isHere = !this.room || this.room === room?.id;
    return {
      room: this.room ?? room!.id,
      event: String(event?.id ?? ''),
      owner: user!.uid,
      ...(isHere
        ? { position: freeSpot(user?.position, things, placeIn(room!.id)?.facing), space: user?.space ?? 0 }
        : { position: ON_THE_TABLE }),
    };
  }
}
