/*
 * Shows the desk's current thing in an iframe and stores a picture of it. Page and frame work
 * together by messages: once the frame reports 'loaded', an effect hands each new state of the
 * thing to show(), which tells the frame what to load, turn and colour. A picture takes a round
 * trip: photograph() remembers the thing and asks, the frame answers with a blob, and keep()
 * stores that and writes the result into the thing as its thumbnail.
 */
import { Component, effect, type ElementRef, inject, type OnDestroy, signal, viewChild } from '@angular/core';
import { hearEditor, itemEditorAddress, tellEditor, type EditorMessage } from '../../../bridge/editor';
import { folders } from '../../../catalogue';
import type { ItemDocument } from '../../../model/item';
import { mediaAddress } from '../../../model/media-reference';
import { turnedOn } from '../../../model/orientation';
import { IconComponent } from '../../kit/icon/icon.component';
import { storeFile } from '../../services/files/store-file';
import { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { TranslateModule } from '../../texts/translate.module';
import './items.texts';
import { ItemDesk } from './item-desk';

/**
 * 45 degrees in radians, about 0.785: the angle shown for a thing whose orientation is no usable
 * number.
 */
const EIGHTH = Math.PI / 4;

/** The thing's model on a table of its own: it is turned, and photographed for bags, lists and flat rooms. */
@Component({
  selector: 'item-preview',
  imports: [IconComponent, TranslateModule],
  template: `
    <iframe #frame id="itemIframe" [src]="address | safe" [title]="'ITEM_PHOTO' | translate"></iframe>
    <div>
      <button type="button" class="button" data-quick (click)="turn()">
        <kit-icon name="rotate" />{{ 'ITEM_TURN' | translate }}
      </button>
      <button
        type="button"
        class="button"
        [disabled]="!isReady()"
        [attr.aria-busy]="saving()"
        (click)="photograph()"
      >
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
      height: min(14rem, 45dvh);
      border: 0;
      border-radius: var(--radius);
      background: var(--surface-2);
      /* As the page inside has it: else the browser lays white behind it. */
      color-scheme: light;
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
  private readonly page = inject(Page);
  /** The page in the frame hears nothing before. */
  protected readonly isReady = signal(false);
  private shown = '';
  private taken?: ItemDocument;
  /**
   * show() never arrives at 0, so the first angle always counts as changed.
   */
  private angle = 0;
  /**
   * The frame is passed as a function because this initialiser runs before the view exists, when
   * reading the required query would throw.
   */
  private readonly end = hearEditor(
    () => this.frame().nativeElement,
    (message) => this.hear(message),
  );

  constructor() {
    effect(() => {
      const item = this.desk.item();
      // Waiting for isReady also means that the iframe has been rendered by the time show() reads
      // it.
      if (item && this.isReady()) this.show(item);
    });
  }

  ngOnDestroy(): void {
    this.end();
  }

  /** The thing is turned, not only its view: whoever has it in a flat room sees this side. */
  protected turn(): void {
    this.desk.move({ orientation: turnedOn(this.desk.item()?.orientation) });
  }

  protected photograph(): void {
    // The blob comes back later, when another thing may be open; keep() compares against this one.
    this.taken = this.desk.item();
    this.saving.set(true);
    tellEditor(this.frame().nativeElement, { kind: 'saveItem' });
  }

  private show({ model, size, colours = [], orientation }: ItemDocument): void {
    const url = mediaAddress(this.page.state.room!, model, 'models') ?? '';
    const frame = this.frame().nativeElement;
    // A side of older things is none of the model's.
    const angle = Number(orientation) || EIGHTH;
    // The model is loaded only when its address changes, so a turn or a new colour doesn't load it
    // again. A newly loaded model is told its angle even if the number is the same as before.
    const isOther = url !== this.shown;
    if (isOther) tellEditor(frame, { kind: 'loadItem', url, ...(size && { size }) });
    if (isOther || angle !== this.angle) tellEditor(frame, { kind: 'rotateItem', angle });
    this.shown = url;
    this.angle = angle;
    // Sent on every run, since no earlier colours are kept to compare with.
    tellEditor(frame, { kind: 'changeColour', colours });
  }

  private hear(message: EditorMessage): void {
    if (message.message === 'loaded') this.isReady.set(true);
    if (message.message === 'failed') this.fail('The thing can’t be shown.');
    if (message.message === 'sendBlob' && message.kind === 'item')
      void this.keep(message.value, message.angle);
  }

  /** The picture stands for the thing where there is no room for its model. */
  private async keep(file: Blob, angle: number): Promise<void> {
    const item = this.taken;
    if (!item || this.desk.item() !== item) return this.fail('Another thing was opened meanwhile.');
    try {
      const folder = folders.recolouredItems(this.page.state.room!.id);
      const thumbnail = await storeFile(file, folder, undefined, pictureName(item, angle));
      // Checked a second time because the upload takes a while: the thumbnail must not land on a
      // thing opened in the meantime. The comparison is by object, not by id.
      if (this.desk.item() !== item) return this.fail('Another thing was opened meanwhile.');
      this.desk.change({ thumbnail });
      await this.desk.stored();
      this.saving.set(false);
      this.page.toasts.show(this.page.text('ITEM_PHOTO_TAKEN'), 'camera');
    } catch (error) {
      this.fail(error);
    }
  }

  private fail(cause: unknown): void {
    console.error('The picture was not stored.', cause);
    // saving() has to be read before it is reset below. A model that fails to load while no
    // picture was asked for is only logged, without a toast.
    if (this.saving()) this.page.toasts.show(refusalText(cause, this.page, 'ITEM_NO_PHOTO'), 'warning');
    this.saving.set(false);
  }
}

/** Things of one recipe that look alike share a picture; those without one have their own. */
export function pictureName({ recipeId, objectId, colours }: ItemDocument, angle: number): string {
  // Rounds the size and puts the sign back, so that left and right round alike: -2.5 thousandths
  // become -3, where Math.round alone gives -2. An eighth of a turn gives 785.
  const thousandths = Math.sign(angle) * Math.round(Math.abs(angle) * 1000);
  const values = (Array.isArray(colours) ? colours : []).map(({ value }) => value || '').join('');
  // Recipe "chair" at an eighth of a turn with the colour values "a" and "b" gives
  // chair_785_ab.png.
  return `${recipeId || objectId}_${thousandths}_${values}.png`;
}
