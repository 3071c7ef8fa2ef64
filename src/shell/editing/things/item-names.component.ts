/*
 * Lists a room's named pictures and lets the thing on ItemDesk wear one through its texture field,
 * in place of a media reference. worn() compares that field with the list, and its answer both
 * marks the picture and decides whether it can be forgotten.
 */
import { Component, inject } from '@angular/core';
import type { ItemDocument } from '../../../model/item';
import { namedPictures, type FlatRecord } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';
import { editsHere } from '../../services/rights';
import { ThingsComponent, type Thing } from '../../kit/lists/things.component';
import { AppDataService } from '../../services/app-data.service';
import { TranslateModule } from '../../texts/translate.module';
import { RoomMedia } from '../media/room-media.service';
import { ItemDesk } from './item-desk';
import './item-tiles.texts';

/** Pictures that older rooms have by name. What is brought into a room today stands in its lists. */
@Component({
  selector: 'item-names',
  imports: [ThingsComponent, TranslateModule],
  template: `
    @if (named(); as things) {
      @if (things.length) {
        <h3>{{ 'TILES_NAMED' | translate }}</h3>
        <kit-things
          [things]="things"
          [label]="'TILES_NAMED' | translate"
          [selected]="worn()"
          (chosen)="wear($event)"
        />
        @if (worn() && mayForget()) {
          <button type="button" class="text-button" (click)="forget()">
            {{ 'TILES_FORGET' | translate }}
          </button>
        }
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--gap-3);
    }

    h3 {
      margin: var(--gap-2) 0 0;
      font-size: var(--size-text);
    }
  `,
})
export class ItemNamesComponent {
  private readonly desk = inject(ItemDesk);
  private readonly state = inject(AppDataService);
  private readonly media = inject(RoomMedia);

  protected named(): Thing[] {
    return namedPictures(this.state.room?.textures, this.desk.item()?.texture).map(({ name, address }) => ({
      id: name,
      name,
      picture: safeUrl(address),
    }));
  }

  /**
   * Null when the thing has no texture, or one whose name isn't in the list; the button to forget
   * then stays away.
   */
  protected worn(): string | null {
    const { texture = '' } = this.desk.item() ?? {};
    return this.named().some(({ id }) => id === texture) ? texture : null;
  }

  protected mayForget(): boolean {
    return editsHere(this.state);
  }

  protected wear(texture: string): void {
    // Needs a thing on the desk. A size it already has is kept, otherwise it starts at 1 on each
    // axis. Since sizeDistortion is then set, ItemPlaceComponent offers that field instead of
    // dimension. Thumbnail and model are emptied along with it.
    const { sizeDistortion = { x: 1, y: 1, z: 1 } } = this.desk.item() as FlatRecord;
    const look: Partial<FlatRecord> = { texture, sizeDistortion, thumbnail: '', model: '' };
    this.desk.change(look as Partial<ItemDocument>);
  }

  protected async forget(): Promise<void> {
    // Read before the question, and before the texture is taken off below, after which worn()
    // would give null.
    const name = this.worn();
    const { dialogs, text } = this.desk.host;
    const { confirmed } = await dialogs.ask({
      title: text('TILES_FORGET'),
      text: text('TILES_FORGET_TEXT'),
      confirm: text('ITEM_REMOVE'),
      cancel: text('CANCEL'),
      danger: true,
      focusConfirm: false,
    });
    if (!confirmed || !name) return;
    // The thing lets go of the name first, so that it isn't left wearing a picture which the room
    // has forgotten.
    this.desk.change({ texture: undefined });
    await this.media.forget(name);
  }
}
