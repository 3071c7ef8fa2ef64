/*
 * Edits where and how the thing on ItemDesk stands: position, turn, size and spin. Which fields
 * appear depends on whether the room is flat and, there, on whether the thing has a
 * sizeDistortion. Numbers pass through vector(), which fills in missing scales, on the way to the
 * screen in read() and on the way back in write(). Changes go out by desk.move() or desk.change(),
 * and the typing flag decides between the two while a number is being typed.
 */
import { Component, inject } from '@angular/core';
import type { HandleMode } from '../../../bridge/to-world';
import type { ItemDocument } from '../../../model/item';
import { turnedOnTiles } from '../../../model/orientation';
import { viewOf, type FlatRecord } from '../../../model/room';
import { pointOf } from '../../../model/spacial';
import { spinOf, spinning } from '../../../model/spin';
import { placeIn } from '../../host/core/places';
import { NumberComponent } from '../../kit/forms/number.component';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { AppDataService } from '../../services/app-data.service';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import './items.texts';
import '../rooms/room-editor.texts';
import { undoingLook } from '../rooms/edits';
import { DEGREES } from '../rooms/spaces/pictures/degrees';
import { freeSpot, heightOf, widthOf } from './free-spot';
import { ItemDesk } from './item-desk';
import { ItemLooseComponent } from './item-loose.component';

/**
 * Rotation and scale are offered in rooms that aren't flat; dimension and sizeDistortion take
 * their place in flat ones, one at a time.
 */
type Vector = 'position' | 'rotation' | 'scale' | 'dimension' | 'sizeDistortion';
const AXES = ['x', 'y', 'z'] as const;

interface VectorField {
  name: Vector;
  text: TextKey;
  unit?: string;
  step: number;
}

const DEEP: readonly VectorField[] = [
  { name: 'rotation', text: 'ITEM_ROTATION', unit: '°', step: 5 },
  { name: 'scale', text: 'ITEM_SCALE', unit: '×', step: 0.1 },
];

/** Where the thing stands, by numbers. The handles in the world say the same. */
@Component({
  selector: 'item-place',
  imports: [IconComponent, ItemLooseComponent, NumberComponent, SwitchComponent, TranslateModule],
  template: `
    <div class="sheet-body">
      @if (!isFlat()) {
        <div class="handles">
          @for (one of handles; track one.mode) {
            <button type="button" class="button" (click)="use(one.mode)">{{ one.text | translate }}</button>
          }
        </div>
        <p class="hint">{{ 'ITEM_HANDLES' | translate }}</p>
      }
      <div class="handles">
        <button type="button" class="button" (click)="bring()">{{ 'ITEM_BRING' | translate }}</button>
        <button
          type="button"
          class="button"
          title="Ctrl+Z"
          [disabled]="!undoing.can()"
          data-quick
          (click)="undoing.undo()"
        >
          <kit-icon name="undo" />{{ 'ROOM_EDITOR_UNDO' | translate }}
        </button>
      </div>
      @if (isFlat()) {
        <button type="button" class="button" data-quick (click)="turn()">
          {{ 'ITEM_TURN' | translate }}
        </button>
      }
      @for (vector of vectors; track vector.name) {
        <fieldset (focusout)="typing = false">
          <legend>{{ vector.text | translate }}</legend>
          @for (axis of axes; track axis) {
            <kit-number
              [label]="axis.toUpperCase()"
              [step]="vector.step"
              [unit]="vector.unit"
              [value]="read(vector.name, axis)"
              (valueChange)="write(vector.name, axis, $event)"
            />
          }
        </fieldset>
      }
      @if (!isFlat()) {
        <fieldset>
          <legend>{{ 'ITEM_SPINS' | translate }}</legend>
          @for (axis of axes; track axis) {
            <kit-switch
              [label]="axis.toUpperCase()"
              [value]="spins().includes(axis)"
              (valueChange)="spin(axis, $event)"
            />
          }
        </fieldset>
      }
      <item-loose />
    </div>
  `,
  styles: `
    .hint {
      color: var(--muted);
    }

    .handles {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
    }

    fieldset {
      display: grid;
      grid-template-columns: repeat(3, 1fr);
      gap: var(--gap-2);
      margin: 0;
      padding: 0;
      border: 0;
    }

    legend {
      padding-bottom: var(--gap-1);
      font-weight: 600;
    }
  `,
})
export class ItemPlaceComponent {
  protected readonly desk = inject(ItemDesk);
  protected readonly axes = AXES;
  /**
   * Injects the service for itself, because state is set further down. The desk has to be there
   * already, for its host.
   */
  protected readonly undoing = undoingLook({ room: inject(AppDataService).room!, host: this.desk.host });
  /** All that is typed into a field is one step. */
  protected typing = false;
  private readonly state = inject(AppDataService);
  /**
   * Has to stand below state and desk, as isFlat() and flatVectors() read them at once.
   */
  protected readonly vectors: readonly VectorField[] = [
    { name: 'position', text: 'ITEM_POSITION', unit: 'm', step: 0.1 },
    ...(this.isFlat() ? this.flatVectors() : DEEP),
  ];

  protected readonly handles: readonly { mode: HandleMode; text: TextKey }[] = [
    { mode: 'translate', text: 'ITEM_HANDLES_MOVE' },
    { mode: 'rotate', text: 'ITEM_TURN' },
    { mode: 'scale', text: 'ITEM_SCALE' },
  ];

  protected use(mode: HandleMode): void {
    this.desk.host.world.send('handles', { mode });
  }

  /**
   * Rotations are stored in another unit than they are shown in: read() multiplies by DEGREES and
   * write() divides by it. The result is rounded to three decimals, so a position of 1.23456
   * becomes 1234.56, then 1235, and shows as 1.235.
   */
  protected read(name: Vector, axis: (typeof AXES)[number]): number {
    const value = this.vector(name)[axis];
    return Math.round(value * (name === 'rotation' ? DEGREES : 1) * 1000) / 1000;
  }

  /**
   * Writes the whole vector, not one axis, since the patch replaces the field. With a scale of
   * just x 2, typing 3 for y gives x 2, y 3 and z 1.
   */
  protected write(name: Vector, axis: (typeof AXES)[number], value: number): void {
    const vector = { ...this.vector(name), [axis]: name === 'rotation' ? value / DEGREES : value };
    const patch = { [name]: vector } as Partial<ItemDocument>;
    // The first value goes through move(), those after it through change(), until the focus leaves
    // a field and the template lowers the flag. Focusout bubbles up to the fieldset, so going from
    // x to y starts a new step too.
    if (this.typing) this.desk.change(patch);
    else this.desk.move(patch);
    this.typing = true;
  }

  /** Before the user, in their space: what is large stands further away. */
  protected bring(): void {
    const { position, space = 0 } = this.state.instagramUser ?? {};
    const item = this.desk.item()!;
    // The thing itself is left out, or the spot where it stands now would count as taken.
    const others = this.desk.things().filter(({ objectId }) => objectId !== item.objectId);
    const { facing } = placeIn(this.state.room!.id) ?? {};
    // The space is written together with the position, so that a thing from another space comes
    // over to the user's; without a known user it is 0.
    this.desk.move({ position: freeSpot(position, others, facing, widthOf(item), heightOf(item)), space });
  }

  /** To the next corner, in rooms seen from above. */
  protected turn(): void {
    // A picture of more than one column or row has sides: 4 columns and 1 row do, 1 and 1 don't.
    // Missing counts are taken as 1. What that means for the next orientation is up to
    // turnedOnTiles().
    const { orientation, thumbnailColumn = 1, thumbnailRow = 1 } = this.desk.item()!;
    const hasSides = thumbnailColumn > 1 || thumbnailRow > 1;
    this.desk.move({ orientation: turnedOnTiles(orientation, hasSides) as number });
  }

  protected spins() {
    return spinOf(this.desk.item() ?? {});
  }

  /**
   * Spin is kept within the thing's animation, so the present one is handed to spinning() along
   * with the axis, and what comes back replaces it.
   */
  protected spin(axis: (typeof AXES)[number], on: boolean): void {
    const { animation } = this.desk.item() ?? {};
    this.desk.change({ animation: spinning(animation, axis, on) });
  }

  /**
   * Position, rotation and dimension pass through as pointOf() gives them. For the two scales a 0
   * is read as 1, just like a missing axis.
   */
  private vector(name: Vector) {
    const value = pointOf((this.desk.item() as FlatRecord | undefined)?.[name]);
    // An axis without a scale isn't scaled.
    return name === 'scale' || name === 'sizeDistortion'
      ? { x: value.x || 1, y: value.y || 1, z: value.z || 1 }
      : value;
  }

  /** Pictures on tiles are turned by the button, and as large as they measure. */
  private flatVectors(): readonly VectorField[] {
    return this.isStretched()
      ? [{ name: 'sizeDistortion', text: 'ITEM_SCALE', unit: '×', step: 0.1 }]
      : [{ name: 'dimension', text: 'ITEM_DIMENSION', step: 1 }];
  }

  /** Older things are as big as their picture, times this. */
  private isStretched(): boolean {
    // Tests for undefined, which is what choosing a model or picture in ItemLookComponent sets;
    // from then on the size is given by dimension.
    return this.isFlat() && (this.desk.item() as FlatRecord | undefined)?.sizeDistortion !== undefined;
  }

  protected isFlat(): boolean {
    return viewOf(this.state.room!) === 'flat';
  }
}
