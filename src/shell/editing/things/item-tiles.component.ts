/*
 * Form for the fields that a thing has only in a room of tiles: seat, blocked tiles, silent area
 * and frame of its sheet. The template reads everything from record(), a view of the desk's item,
 * and keeps no copy. Each input goes through a small method that builds the fields to write, and
 * change() passes them to the desk. Nested values are handed over whole, while the silent area
 * lies in separate fields of the record.
 */
import { Component, computed, inject } from '@angular/core';
import type { ItemDocument } from '../../../model/item';
import type { FlatRecord } from '../../../model/room';
import { NumberComponent } from '../../kit/forms/number.component';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { TranslateModule } from '../../texts/translate.module';
import { ItemDesk } from './item-desk';
import './item-tiles.texts';

type Side = 'x' | 'y' | 'width' | 'height';

/** Tiles: nothing is larger. */
const MOST = 100;

/** What only things on tiles have: the tiles that they block, and which cell of their sheet they show. */
@Component({
  selector: 'item-tiles',
  imports: [NumberComponent, SwitchComponent, TranslateModule],
  template: `
    @if (record(); as thing) {
      <details>
        <summary>{{ 'TILES' | translate }}</summary>
        <kit-switch
          [label]="'TILES_SEAT' | translate"
          [hint]="'TILES_SEAT_HINT' | translate"
          [value]="thing.kind === 'sittable'"
          (valueChange)="seat($event === true)"
        />
        @if (thing.kind === 'sittable') {
          <fieldset>
            <legend>{{ 'TILES_SITS' | translate }}</legend>
            @for (axis of axes; track axis) {
              <kit-number
                [label]="axis.toUpperCase()"
                [value]="thing.deltas?.[axis] ?? 0"
                (valueChange)="shift(axis, $event)"
              />
            }
          </fieldset>
        }
        @if (thing.collision) {
          <fieldset>
            <legend>{{ 'TILES_BLOCKED' | translate }}</legend>
            @for (side of sides; track side.name) {
              <kit-number
                [label]="side.text | translate"
                [min]="side.least"
                [max]="most"
                [value]="thing.collisionData?.[side.name] ?? side.usual"
                (valueChange)="block(side.name, $event)"
              />
            }
          </fieldset>
        }
        <kit-switch
          [label]="'TILES_QUIET' | translate"
          [hint]="'TILES_QUIET_HINT' | translate"
          [value]="thing.effectMute === true"
          (valueChange)="silence($event === true)"
        />
        @if (thing.effectMute) {
          <fieldset>
            <legend>{{ 'TILES_QUIET_AREA' | translate }}</legend>
            @for (side of quietSides; track side.name) {
              <kit-number
                [label]="side.text | translate"
                [min]="side.least"
                [max]="most"
                [value]="thing[side.name] ?? side.usual"
                (valueChange)="widen(side.name, $event)"
              />
            }
          </fieldset>
        }
        <fieldset>
          <legend>{{ 'TILES_SHEET' | translate }}</legend>
          <kit-number
            [label]="'TILES_CELL' | translate"
            [min]="0"
            [value]="thing.cellIndex ?? 0"
            (valueChange)="change({ cellIndex: $event || undefined })"
          />
        </fieldset>
        <kit-switch
          [label]="'TILES_PLAY' | translate"
          [hint]="'TILES_PLAY_HINT' | translate"
          [value]="thing.animate === true"
          (valueChange)="change({ animate: $event === true })"
        />
      </details>
    }
  `,
  styles: `
    summary {
      cursor: pointer;
    }

    kit-switch {
      display: block;
      padding-top: var(--gap-3);
    }

    fieldset {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--gap-2);
      /* A legend stands over the padding. */
      margin: var(--gap-4) 0 0;
      padding: 0;
      border: 0;
    }

    legend {
      padding-bottom: var(--gap-1);
      font-weight: 600;
    }
  `,
})
export class ItemTilesComponent {
  /**
   * Templates reach only members of the class, not constants of the module.
   */
  protected readonly most = MOST;
  /**
   * The names are the keys of collisionData, and `usual` is what the form shows while nothing is
   * stored. Offsets may be negative, but a width or height is at least 1. `as const` keeps the
   * names literal, so that block() accepts them.
   */
  protected readonly sides = [
    { name: 'x', text: 'TILES_ASIDE', usual: 0, least: -MOST },
    { name: 'y', text: 'TILES_BELOW', usual: 0, least: -MOST },
    { name: 'width', text: 'TILES_WIDTH', usual: 1, least: 1 },
    { name: 'height', text: 'TILES_HEIGHT', usual: 1, least: 1 },
  ] as const;
  /**
   * Unlike the sides above, these names are fields of the record itself. The usual values make a
   * square of 3 by 3 that starts one tile before the thing: -1, 0 and 1 in both directions.
   */
  protected readonly quietSides = [
    { name: 'effectAreaX', text: 'TILES_ASIDE', usual: -1, least: -MOST },
    { name: 'effectAreaY', text: 'TILES_BELOW', usual: -1, least: -MOST },
    { name: 'effectAreaW', text: 'TILES_WIDTH', usual: 3, least: 1 },
    { name: 'effectAreaH', text: 'TILES_HEIGHT', usual: 3, least: 1 },
  ] as const;
  protected readonly axes = ['x', 'y', 'z'] as const;
  private readonly desk = inject(ItemDesk);
  /**
   * The desk's item can be changed in place and remain the same object. With the usual equality
   * the computed would then count as unchanged and the form would go on showing old values.
   */
  protected readonly record = computed(() => this.desk.item() as FlatRecord | undefined, {
    equal: () => false,
  });

  /** Nobody walks onto what blocks the way, and so nobody would sit there. */
  protected seat(on: boolean): void {
    // Switching off clears kind and orientation but leaves collision as it is, so the thing
    // doesn't block the way again by itself.
    this.change(
      on
        ? { kind: 'sittable', collision: false, orientation: 'NW' }
        : { kind: undefined, orientation: undefined },
    );
  }

  /** At first it is the tiles next to the thing. */
  protected silence(on: boolean): void {
    const record = this.record();
    // A stored width means that an area was chosen before, and it is kept. Otherwise all four
    // usual values are written, so that the record holds the same numbers as the form shows.
    const area = record?.effectAreaW
      ? {}
      : Object.fromEntries(this.quietSides.map(({ name, usual }) => [name, usual]));
    // Off is stored as undefined, not false. The area stays in the record and is there again when
    // silence is switched back on.
    this.change({ ...area, effectMute: on || undefined });
  }

  protected widen(side: (typeof this.quietSides)[number]['name'], tiles: number): void {
    this.change({ [side]: tiles });
  }

  protected shift(axis: 'x' | 'y' | 'z', dots: number): void {
    // The order of the spreads matters: zeros first, then what is stored, then the new number.
    // With nothing stored, 5 for x gives { x: 5, y: 0, z: 0 }.
    this.change({ deltas: { x: 0, y: 0, z: 0, ...this.record()?.deltas, [axis]: dots } });
  }

  protected block(side: Side, tiles: number): void {
    // Must agree with the `usual` values in `sides`, else the form would show one number and the
    // first edit of another side would store a different one. A width of 2 with nothing stored
    // gives { x: 0, y: 0, width: 2, height: 1 }.
    const usual = { x: 0, y: 0, width: 1, height: 1 };
    this.change({ collisionData: { ...usual, ...this.record()?.collisionData, [side]: tiles } });
  }

  /**
   * The template also calls this directly. Frame 0 goes out as undefined there, and the form reads
   * a missing cellIndex as 0 again.
   */
  protected change(fields: Partial<FlatRecord>): void {
    // The cast is for the compiler only; the fields reach the desk unchanged.
    this.desk.change(fields as Partial<ItemDocument>);
  }
}
