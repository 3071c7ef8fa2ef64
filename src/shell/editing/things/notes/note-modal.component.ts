/*
 * Lets somebody choose a kind of note or document, asks for its text, and puts the thing into a
 * room. The opener hands over the room and a stamp, and a choice on the shelf calls `make`, whose
 * dialog does the storing through `put`. A document is stored in two steps: first the thing
 * without a link, then `write` has the document made and adds the link. `isHere` decides
 * throughout whether the thing goes to the floor near the user or onto a table.
 */
import { Component, inject, type OnDestroy, type OnInit } from '@angular/core';
import { call } from '../../../../backend/call';
import { documents } from '../../../../catalogue';
import { placeIn } from '../../../host/core/places';
import { newId } from '../../../../model/ids';
import type { ItemDocument } from '../../../../model/item';
import { ModalComponent } from '../../../kit/modal/modal.component';
import { DeskShelfComponent } from '../../../services/desk/shelf.component';
import type { DeskThing } from '../../../services/desk/things';
import { Page } from '../../../services/page';
import { refusalText } from '../../../services/refusals.texts';
import { TranslateModule } from '../../../texts/translate.module';
import { freeSpot } from '../free-spot';
import { noteItem, type NotePlace } from './note';
import './notes.texts';
import { giveWay, spotOnTable } from './table-spots';

/** Puts a note or a new shared document into the present room, or into the small one that is looked at. */
@Component({
  selector: 'note-modal',
  imports: [DeskShelfComponent, ModalComponent, TranslateModule],
  template: `
    <kit-modal id="noteModal" width="36rem" [heading]="'NOTE_WHICH' | translate">
      <desk-shelf [stamp]="number" (chosen)="make($event)" />
    </kit-modal>
  `,
})
export class NoteModalComponent implements OnInit, OnDestroy {
  /**
   * Stamp for the shelf, set anew at each opening.
   */
  protected number = '';
  private room?: string;
  private readonly page = inject(Page);
  /**
   * Does nothing until `ngOnInit` puts the opener's own ending here, so destroying early does no
   * harm.
   */
  private end = () => {};

  ngOnInit(): void {
    this.end = this.page.open.register('noteModalClick', ({ param }) => {
      this.room = param?.room;
      // Without an id from the caller a fresh one is made.
      this.number = param?.id ?? newId();
    });
  }

  ngOnDestroy(): void {
    this.end();
  }

  protected async make(kind: DeskThing): Promise<void> {
    // A type makes it a document, which gets a name in one line; a note gets an area to write in.
    const isDocument = kind.type !== undefined;
    const { dialogs, open, text, toasts } = this.page;
    open.close('noteModal');
    const { confirmed } = await dialogs.ask({
      title: text(isDocument ? 'NOTE_NAME' : 'NOTE_SAY'),
      inputs: [{ name: 'name', label: text(kind.text), kind: isDocument ? 'text' : 'area' }],
      confirm: text('SAVE'),
      cancel: text('CANCEL'),
      work: async (values) => {
        const name = String(values['name'] ?? '').trim();
        // A returned text tells that it did not work; nothing returned means it did. A name of
        // blanks alone is refused here, before anything is stored.
        return name ? this.put(kind, name) : text('NOTE_NO_NAME');
      },
    });
    if (confirmed) toasts.show(text('NOTE_MADE'), 'check');
  }

  /** Gives a text when it did not work: what was typed stays there. */
  private async put(kind: DeskThing, name: string): Promise<string | void> {
    const { items } = this.page.backend;
    try {
      // Worked out on saving, so the spot fits what lies there by then.
      const place = await this.place();
      const item = noteItem(kind, { name }, place);
      const floor = documents.roomItems(place.room);
      // First the thing: who may not leave any here has no document made for nothing.
      await items.add(floor, item);
      if (kind.type) await this.write(kind, item, name, place);
      // Not awaited, since it waits two seconds before it looks; a failure there leaves the note
      // where it was put.
      if (!this.isHere) void giveWay(items, floor, item.objectId!).catch(() => undefined);
    } catch (error) {
      console.error('The note could not be made.', error);
      return refusalText(error, this.page, 'NOTE_NOT_MADE');
    }
  }

  /** Has the document made, and leads to it. */
  private async write(kind: DeskThing, item: ItemDocument, name: string, place: NotePlace): Promise<void> {
    const floor = documents.roomItems(place.room);
    const { items } = this.page.backend;
    try {
      const link = await call('addFilesOnFolder', { user: place.owner, type: kind.type!, name });
      // `noteItem` builds a second thing with an id of its own. Just `param` and `triggers` are
      // taken from it, so the stored one keeps its id.
      const { param, triggers } = noteItem(kind, { name, link }, place);
      await items.change(floor, item, { param, triggers });
    } catch (error) {
      // Without its document the thing would lead nowhere, so it is taken away again. The error
      // goes on to `put`, which turns it into a text.
      await items.remove(floor, item);
      throw error;
    }
  }

  private get isHere(): boolean {
    // No room given means the present one.
    return !this.room || this.room === this.page.state.room?.id;
  }

  private async place(): Promise<NotePlace> {
    const { instagramUser: user, event, room: here } = this.page.state;
    const { items } = this.page.backend;
    const room = this.room ?? here!.id;
    const floor = documents.roomItems(room);
    // Undefined when the list is not at hand. For a table it is then fetched below, while
    // `freeSpot` takes it as it is.
    const things = items.present(floor);
    return {
      room,
      event: String(event?.id ?? ''),
      owner: user!.uid,
      ...(this.isHere
        ? { position: freeSpot(user?.position, things, placeIn(room)?.facing), space: user?.space ?? 0 }
        : { position: spotOnTable(things ?? (await items.list(floor))), isTable: true }),
    };
  }
}
