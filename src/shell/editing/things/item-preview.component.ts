import { Component, effect, type ElementRef, inject, type OnDestroy, signal, viewChild } from '@angular/core';
import { hearEditor, itemEditorAddress, tellEditor, type EditorMessage } from '../../../bridge/editor';
import { folders } from '../../../catalogue';
import type { ItemDocument } from '../../../model/item';
import { mediaAddress } from '../../../model/media-reference';
import { IconComponent } from '../../kit/icon/icon.component';
import { Toasts } from '../../kit/toasts/toasts.service';
import { storeFile } from '../../services/files/store-file';
import { AppDataService } from '../../services/app-data.service';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import './items.texts';
import { ItemDesk } from './item-desk';

const EIGHTH = Math.PI / 4;

/** The thing's model on a table of its own: it is turned, and photographed for bags, lists and flat rooms. */
@Component({
  selector: 'item-preview',
  imports: [IconComponent, TranslateModule],
  template: `
    <iframe #frame id="itemIframe" [src]="address | safe" [title]="'ITEM_PHOTO' | translate"></iframe>
    <div>
      <button type="button" class="button" (click)="turn()">
        <kit-icon name="rotate" />{{ 'ITEM_TURN' | translate }}
      </button>
      <button type="button" class="button" [attr.aria-busy]="saving()" (click)="photograph()">
        <kit-icon name="camera" />{{ 'ITEM_PHOTO' | translate }}
      </button>
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--gap-2);
    }

    iframe {
      width: 100%;
      height: 14rem;
      border: 0;
      border-radius: var(--radius);
      background: var(--surface-2);
    }

    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
    }
  `,
})
export class ItemPreviewComponent implements OnDestroy {
  protected readonly address = itemEditorAddress;
  protected readonly saving = signal(false);
  private readonly frame = viewChild.required<ElementRef<HTMLIFrameElement>>('frame');
  private readonly desk = inject(ItemDesk);
  private readonly state = inject(AppDataService);
  private readonly toasts = inject(Toasts);
  private readonly texts = inject(TranslationService);
  private readonly isReady = signal(false);
  private shown = '';
  private angle = EIGHTH;
  private readonly end = hearEditor(
    () => this.frame().nativeElement,
    (message) => this.hear(message),
  );

  constructor() {
    effect(() => {
      const item = this.desk.item();
      if (item && this.isReady()) this.show(item);
    });
  }

  ngOnDestroy(): void {
    this.end();
  }

  protected turn(): void {
    this.angle += EIGHTH;
    tellEditor(this.frame().nativeElement, { kind: 'rotateItem', angle: this.angle });
  }

  protected photograph(): void {
    this.saving.set(true);
    tellEditor(this.frame().nativeElement, { kind: 'saveItem' });
  }

  private show({ model, size, colours = [] }: ItemDocument): void {
    const url = mediaAddress(this.state.room!, model, 'models') ?? '';
    const frame = this.frame().nativeElement;
    if (url !== this.shown) tellEditor(frame, { kind: 'loadItem', url, ...(size && { size }) });
    this.shown = url;
    tellEditor(frame, { kind: 'changeColour', colours });
  }

  private hear(message: EditorMessage): void {
    if (message.message === 'loaded') this.isReady.set(true);
    if (message.message === 'failed') this.saving.set(false);
    if (message.message === 'sendBlob' && message.kind === 'item')
      void this.keep(message.value, message.angle);
  }

  /** The picture stands for the thing where there is no room for its model. */
  private async keep(file: Blob, angle: number): Promise<void> {
    const item = this.desk.item();
    try {
      if (!item) return;
      const folder = folders.recolouredItems(this.state.room!.id);
      const thumbnail = await storeFile(file, folder, undefined, pictureName(item, angle));
      if (this.desk.item() === item) this.desk.change({ thumbnail });
      this.toasts.show(this.texts.instant('ITEM_PHOTO_TAKEN'), 'camera');
    } catch (error) {
      console.error('The picture was not stored.', error);
      this.toasts.show(this.texts.instant('ITEM_NOT_SAVED'), 'warning');
    } finally {
      this.saving.set(false);
    }
  }
}

/** Things of one recipe that look alike share a picture. */
export function pictureName({ recipeId = '', colours }: ItemDocument, angle: number): string {
  const thousandths = Math.sign(angle) * Math.round(Math.abs(angle) * 1000);
  const values = (Array.isArray(colours) ? colours : []).map(({ value }) => value || '').join('');
  return `${recipeId}_${thousandths}_${values}.png`;
}
