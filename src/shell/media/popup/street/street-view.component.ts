/*
 * Shows a street at the place an address names, and lets the user look around and walk along it.
 * Once the canvas exists, open finds a view near the place and gives its id to show, which loads
 * the picture together with the ways that lead on. A step picks one of these ways by the current
 * heading and goes through show again. Heading and pitch are kept from one view to the next.
 */
import {
  type AfterViewInit,
  Component,
  type ElementRef,
  inject,
  input,
  type OnDestroy,
  signal,
  viewChild,
} from '@angular/core';
import { call } from '../../../../backend/call';
import { openStreetViews, streetPictureOf, streetViewsNear } from '../../../../backend/records/street-views';
import { IconComponent } from '../../../kit/icon/icon.component';
import { AppDataService } from '../../../services/app-data.service';
import { TranslateModule } from '../../../texts/translate.module';
import { RoundPicture } from './round-picture';
import { placeIn, type Way, wayOf } from './ways';

/**
 * In degrees: the pitch stays between -80 and 80, short of straight up or down.
 */
const HIGHEST = 80;
/** Whoever comes from far away doesn't run down the whole street. */
const MOST_STEPS = 5;

/** A street somewhere in the world: one looks around by dragging, and goes on along it. */
@Component({
  selector: 'street-view',
  imports: [IconComponent, TranslateModule],
  template: `
    <canvas
      #canvas
      id="streetViewDesk"
      tabindex="0"
      role="img"
      [attr.aria-label]="'POPUP_STREET' | translate"
      (pointerdown)="canvas.setPointerCapture($event.pointerId)"
      (pointermove)="turn($event)"
      (keydown)="press($event)"
    ></canvas>
    @if (fault()) {
      <p>{{ 'POPUP_NO_STREET' | translate }}</p>
    } @else if (ways().length) {
      <div>
        <button
          type="button"
          class="button icon"
          [attr.aria-label]="'POPUP_FORWARD' | translate"
          data-quick
          (click)="moveForward()"
        >
          <kit-icon name="up" />
        </button>
        <button
          type="button"
          class="button icon"
          [attr.aria-label]="'POPUP_BACKWARD' | translate"
          data-quick
          (click)="moveBackward()"
        >
          <kit-icon name="down" />
        </button>
      </div>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      aspect-ratio: 16 / 9;
      background: #000;
    }

    canvas {
      display: block;
      width: 100%;
      height: 100%;
      cursor: grab;
      touch-action: none;
    }

    p {
      position: absolute;
      inset: 0;
      display: grid;
      place-items: center;
      padding: var(--gap-4);
      color: #fff;
      text-align: center;
    }

    div {
      position: absolute;
      right: var(--gap-2);
      bottom: var(--gap-2);
      display: flex;
      gap: var(--gap-2);
    }

    .button {
      background: rgb(0 0 0 / 60%);
      color: #fff;
    }
  `,
})
export class StreetViewComponent implements AfterViewInit, OnDestroy {
  readonly address = input.required<string>();
  protected readonly ways = signal<readonly Way[]>([]);
  protected readonly fault = signal(false);
  private readonly state = inject(AppDataService);
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');
  /**
   * Missing until open has made it; turning before then changes only heading and pitch.
   */
  private picture?: RoundPicture;
  private heading = 0;
  private pitch = 0;
  /** The view that was asked for last. */
  private pano = '';

  ngAfterViewInit(): void {
    // Whatever fails on the way to the first view ends in the notice. A later step that fails is
    // only logged in go, and the view before it stays.
    void this.open().catch((error: unknown) => {
      console.warn('The street view cannot be shown.', error);
      this.fault.set(true);
    });
  }

  ngOnDestroy(): void {
    // A show that is still loading finds the id changed and stops before it touches the ended
    // picture.
    this.pano = '';
    this.picture?.end();
  }

  async moveForward(steps = 1): Promise<void> {
    // Each step waits for the one before, because it chooses among the ways which that one loaded.
    // Of 8 steps 5 are taken; 0 steps do nothing.
    for (let step = 0; step < Math.min(steps, MOST_STEPS); step++)
      await this.go(wayOf(this.ways(), this.heading));
  }

  moveBackward(): Promise<void> {
    return this.go(wayOf(this.ways(), this.heading, true));
  }

  protected turn({ buttons, movementX, movementY }: PointerEvent): void {
    // Moves without a pressed button are ignored. Dragging 40 pixels to the left turns the view 10
    // degrees to the right, so the picture follows the pointer.
    if (buttons) this.look(movementX / -4, movementY / 4);
  }

  protected press(event: KeyboardEvent): void {
    const turns: Record<string, [number, number]> = {
      ArrowLeft: [-10, 0],
      ArrowRight: [10, 0],
      ArrowUp: [0, 5],
      ArrowDown: [0, -5],
    };
    const by = turns[event.key];
    // Other keys leave here untouched; only the arrows are kept from the browser and from
    // listeners further out.
    if (!by) return;
    event.preventDefault();
    event.stopPropagation();
    this.look(...by);
  }

  private look(right: number, up: number): void {
    // Adding 360 keeps the remainder from going below zero: 10 degrees to the left of 5 is 355,
    // not -5.
    this.heading = (this.heading + right + 360) % 360;
    this.pitch = Math.max(-HIGHEST, Math.min(HIGHEST, this.pitch + up));
    this.picture?.draw(this.heading, this.pitch);
  }

  private async open(): Promise<void> {
    const place = placeIn(this.address());
    if (!place) throw new Error('The address names no place.');
    // A browser without WebGL fails here, before any street view is asked for.
    this.picture = new RoundPicture(this.canvas().nativeElement);
    await openStreetViews(this.state);
    const [first] = await streetViewsNear(this.state, place);
    if (!first) throw new Error('No street view was taken near this place.');
    await this.show(first);
  }

  private async go(way: Way | undefined): Promise<void> {
    if (way) await this.show(way.pano).catch((error: unknown) => console.warn(error));
  }

  private async show(panoId: string): Promise<void> {
    // Set before the first wait, so that an earlier show still loading can tell it has been
    // overtaken.
    this.pano = panoId;
    const picture = new Image();
    // Has to come before src: WebGL refuses a picture from another origin that was loaded without
    // CORS.
    picture.crossOrigin = 'anonymous';
    picture.src = await streetPictureOf(this.state, panoId);
    // Waits for both, so that the picture and the ways on show belong to the same view.
    const [{ transitions }] = await Promise.all([call('getMetaDataPanoId', { panoId }), picture.decode()]);
    if (this.pano !== panoId) return;
    // The angle r comes in radians: about 1.571 becomes 90 degrees and -1.571 becomes 270. A
    // missing one counts as 0.
    this.ways.set(
      transitions.map(({ idx, r = 0 }) => ({
        pano: String(idx),
        heading: ((r * 180) / Math.PI + 360) % 360,
      })),
    );
    this.picture?.show(picture);
    // Turns by nothing, but draws: uploading the picture alone does not change what is seen.
    this.look(0, 0);
  }
}
