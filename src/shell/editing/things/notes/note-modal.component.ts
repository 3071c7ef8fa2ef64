import { Component, inject, type OnDestroy, type OnInit } from '@angular/core';
import { call } from '../../../../backend/call';
import { documents } from '../../../../catalogue';
import { placeIn } from '../../../host/core/places';
import type { ItemDocument } from '../../../../model/item';
import { Dialogs } from '../../../kit/dialogs/dialogs.service';
import { ModalComponent } from '../../../kit/modal/modal.component';
import { Openers } from '../../../kit/openers/openers.service';
import { Toasts } from '../../../kit/toasts/toasts.service';
import { AppDataService } from '../../../services/app-data.service';
import { DeskShelfComponent } from '../../../services/desk/shelf.component';
import type { DeskThing } from '../../../services/desk/things';
import { CompanyService } from '../../../services/company.service';
import { TranslateModule } from '../../../texts/translate.module';
import { TranslationService } from '../../../texts/translation.service';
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
  protected number = '';
  private room?: string;
  private readonly state = inject(AppDataService);
  private readonly items = inject(CompanyService).items;
  private readonly openers = inject(Openers);
  private readonly dialogs = inject(Dialogs);
  private readonly toasts = inject(Toasts);
  private readonly texts = inject(TranslationService);
  private end = () => {};

  ngOnInit(): void {
    this.end = this.openers.register('noteModalClick', ({ param }) => {
      this.room = param?.room;
      this.number = param?.id ?? String(Date.now());
    });
  }

  ngOnDestroy(): void {
    this.end();
  }

  protected async make(kind: DeskThing): Promise<void> {
    const isDocument = kind.type !== undefined;
    this.openers.close('noteModal');
    const { confirmed } = await this.dialogs.ask({
      title: this.texts.instant(isDocument ? 'NOTE_NAME' : 'NOTE_SAY'),
      inputs: [{ name: 'name', label: this.texts.instant(kind.text), kind: isDocument ? 'text' : 'area' }],
      confirm: this.texts.instant('SAVE'),
      cancel: this.texts.instant('CANCEL'),
      work: async (values) => {
        const name = String(values['name'] ?? '').trim();
        return name ? this.put(kind, name) : this.texts.instant('NOTE_NO_NAME');
      },
    });
    if (confirmed) this.toasts.show(this.texts.instant('NOTE_MADE'), 'check');
  }

  /** Gives a text when it did not work: what was typed stays there. */
  private async put(kind: DeskThing, name: string): Promise<string | void> {
    try {
      const place = await this.place();
      const item = noteItem(kind, { name }, place);
      const floor = documents.roomItems(place.room);
      // First the thing: who may not leave any here has no document made for nothing.
      await this.items.add(floor, item);
      if (kind.type) await this.write(kind, item, name, place);
      if (!this.isHere) void giveWay(this.items, floor, item.objectId!).catch(() => undefined);
    } catch (error) {
      console.error('The note could not be made.', error);
      return this.texts.instant('NOTE_NOT_MADE');
    }
  }

  /** Has the document made, and leads to it. */
  private async write(kind: DeskThing, item: ItemDocument, name: string, place: NotePlace): Promise<void> {
    const floor = documents.roomItems(place.room);
    try {
      const link = await call('addFilesOnFolder', { user: place.owner, type: kind.type!, name });
      const { param, triggers } = noteItem(kind, { name, link }, place);
      await this.items.change(floor, item, { param, triggers });
    } catch (error) {
      await this.items.remove(floor, item);
      throw error;
    }
  }

  private get isHere(): boolean {
    return !this.room || this.room === this.state.room?.id;
  }

  private async place(): Promise<NotePlace> {
    const { instagramUser: user, event, room: here } = this.state;
    const { items } = this;
    const room = this.room ?? here!.id;
    const floor = documents.roomItems(room);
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
