/*
 * Tints the picture of one thing on a canvas and stores that canvas as its new thumbnail. The
 * paintModalClick opener brings the thing in, resets the preview and takes over its present
 * colour; each move of the controls then draws again. Saving uploads the canvas first and then
 * tells the server. The drawn flag joins the two halves: until the picture of the present thing is
 * on the canvas, nothing can be saved.
 */
import { folders } from '../../catalogue';
import { Component, type ElementRef, inject, type OnDestroy, signal, viewChild } from '@angular/core';
import type { ItemDocument } from '../../model/item';
import { CurrentWorld } from '../host/core/current-world';
import { ColourComponent } from '../kit/forms/colour.component';
import { SliderComponent } from '../kit/forms/slider.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { Openers } from '../kit/openers/openers.service';
import { TranslateModule } from '../texts/translate.module';
import { storeFile } from '../services/files/store-file';
import { askServer } from '../services/ask-server';
import { refusalText } from '../services/refusals.texts';
import './bag.texts';
import { BagContents } from './contents';
import { pictureAt, pngOf, tinted } from './pictures';
import { colourOf, strengthOf, tintOf } from './tint';

const SWATCHES = ['#1f3fd1', '#ffb61e', '#c9341c', '#0b7a53', '#7c3aed', '#ec4899', '#101b40', '#ffffff'];

/** Lays a colour over a thing of the bag, with a preview. Opened with it in `selectedItem`; the bag comes back after. */
@Component({
  selector: 'paint-container',
  imports: [ColourComponent, ModalComponent, SliderComponent, TranslateModule],
  template: `
    <kit-modal id="paintModal" [heading]="thing()?.name" (closed)="reopen()">
      <div class="sheet-body">
        <canvas
          #preview
          id="drawspritesheetView"
          role="img"
          [attr.aria-label]="'PAINT_PREVIEW' | translate"
        ></canvas>
        <kit-colour
          [label]="'PAINT_COLOUR' | translate"
          [swatches]="swatches"
          [value]="colour()"
          (valueChange)="colour.set($event); draw()"
        />
        <kit-slider
          unit="%"
          [label]="'PAINT_STRENGTH' | translate"
          [min]="0"
          [max]="100"
          [value]="strength()"
          (valueChange)="strength.set($event); draw()"
        />
        <div class="actions">
          <button
            type="button"
            class="button main"
            [disabled]="!drawn()"
            [attr.aria-busy]="saving() || null"
            (click)="save()"
          >
            {{ 'PAINT_SAVE' | translate }}
          </button>
        </div>
      </div>
    </kit-modal>
  `,
  styles: `
    canvas {
      justify-self: center;
      width: min(12rem, 30dvh);
      border-radius: var(--radius-large);
      background: var(--surface-2);
    }
  `,
})
export class PaintModalComponent implements OnDestroy {
  protected readonly swatches = SWATCHES;
  protected readonly thing = signal<ItemDocument | undefined>(undefined);
  protected readonly colour = signal(SWATCHES[0]!);
  /**
   * In percent, from 0 to 100 as the slider allows.
   */
  protected readonly strength = signal(0);
  protected readonly saving = signal(false);
  /** The preview shows this thing: it is what gets stored. */
  protected readonly drawn = signal(false);
  /**
   * Reading it before the view exists throws, so a thing may only be handed in once the template
   * is rendered.
   */
  private readonly preview = viewChild.required<ElementRef<HTMLCanvasElement>>('preview');
  private readonly bag = inject(BagContents);
  private readonly openers = inject(Openers);
  private readonly current = inject(CurrentWorld);
  private readonly unregister = this.openers.register('paintModalClick', () => this.change());

  ngOnDestroy(): void {
    this.unregister();
  }

  protected async draw(): Promise<void> {
    const thing = this.thing();
    if (!thing) return;
    // The source picture goes first; thumbnail stands in when that is missing or empty.
    const { thumbnail = '', thumbnailSrc } = thing;
    // A failed load is logged and gives undefined, which ends the drawing below.
    const picture = await pictureAt(thumbnailSrc || thumbnail, this.bag.state.images).catch(
      (error: unknown) => console.warn('There is no picture to paint.', error),
    );
    // Another thing may lie here by now.
    if (!picture || thing !== this.thing()) return;
    const canvas = this.preview().nativeElement;
    // Setting the size also empties a canvas. Each drawing therefore starts from the plain
    // picture, and moving the slider from 20 to 40 gives 40, not one coat over another. The size
    // is the picture's own, so the stored file keeps its full resolution.
    Object.assign(canvas, { width: picture.naturalWidth, height: picture.naturalHeight });
    canvas.getContext('2d')!.drawImage(tinted(picture, tintOf(this.colour(), this.strength())), 0, 0);
    this.drawn.set(true);
  }

  protected async save(): Promise<void> {
    const [thing, { host }] = [this.thing(), this.current];
    // The button is only marked busy while saving, not disabled, so a second click has to be
    // stopped here.
    if (!thing || !host || !this.drawn() || this.saving()) return;
    this.saving.set(true);
    // Taken before the first wait, and called only when the server has agreed; otherwise the
    // dialog stays open with the colour as chosen.
    const close = this.openers.closeLater('paintModal');
    try {
      // The upload comes first because the server is told the address of the finished file.
      const thumbnail = await this.upload(thing.objectId!);
      const colour = tintOf(this.colour(), this.strength());
      if (await askServer(host, 'paintItem', { item: thing.objectId!, colour, thumbnail })) close();
    } catch (error) {
      console.warn('The colour was not saved.', error);
      await host.dialogs.fail(refusalText(error, host, 'PAINT_FAILED'));
    } finally {
      // Runs after a failure as well, once its message has been waited for, so the user can try
      // again.
      this.saving.set(false);
    }
  }

  protected reopen(): void {
    // A drawing that still waits for its picture finds another thing than its own now, and stops.
    this.thing.set(undefined);
    this.bag.state.selectedItem = null;
    // No object means the user's own bag.
    void this.openers.open('containerModal', { object: null });
  }

  private async upload(id: string): Promise<string> {
    const file = await pngOf(this.preview().nativeElement);
    // Each coat has a file of its own: other pieces of the stack, and the history, show those before.
    return storeFile(file, folders.paintedItem(this.bag.state.instagramUser!.uid, id));
  }

  /**
   * Takes over the thing that was handed in; without one the dialog keeps what it has.
   */
  private change(): void {
    const thing = this.openers.handed('paintModalClick').selectedItem;
    if (!thing) return;
    this.thing.set(thing);
    // Stays false until the new picture is drawn. Otherwise the canvas of the former thing could
    // be stored for this one.
    this.drawn.set(false);
    // A width of 0 wipes the former picture at once, while the new one is still loading.
    this.preview().nativeElement.width = 0;
    this.colour.set(colourOf(thing.color) ?? SWATCHES[0]!);
    // A thing without a colour starts at half strength, so that the first swatch shows. A strength
    // of 0 is kept, since only null and undefined are replaced.
    this.strength.set(strengthOf(thing.color) ?? 50);
    void this.draw();
  }
}
