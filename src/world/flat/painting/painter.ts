/*
 * Turns presses, drags and releases on the floor into changes of one grid in the room's record.
 * Single tiles are stored as the pointer passes; a rectangle is only previewed until its release.
 */
import type { Tile } from '../../../engine/core';
import type { DeliveredRoom, GridName } from '../../../model/room';
import type { Overlay } from '../overlay';
import { boxBetween, erased, painted, stroke, type Box } from './brush';
import type { FloorTool } from './floor-pointer';

/**
 * A mode and not a value to store: with() takes tiles out instead of laying -1.
 */
const ERASE = -1;

/**
 * Paints one of the room's grids: tile by tile, or a rectangle with Shift. What the overlay shows is what the record
 * holds.
 */
export class Painter implements FloorTool {
  private value = ERASE;
  /** What was painted with before erasing. */
  private parked = 0;
  private last: Tile | undefined;
  private corner: Tile | undefined;

  constructor(
    private readonly room: DeliveredRoom,
    readonly grid: GridName,
    private readonly overlay: Pick<Overlay, 'show'>,
  ) {
    this.overlay.show(this.cells);
  }

  get cells() {
    // A room without this grid gets an empty one, kept in the record.
    return (this.room[this.grid] ??= []);
  }

  paintWith(value: number): void {
    this.value = value;
  }

  erase(): void {
    // A second call would otherwise park ERASE itself and lose the value to return to.
    if (this.value === ERASE) return;
    this.parked = this.value;
    this.value = ERASE;
  }

  paintAgain(): void {
    // With 0 nothing has been parked, and the present value stays.
    if (this.parked) this.value = this.parked;
  }

  press(tile: Tile, { shiftKey }: { shiftKey: boolean }): void {
    this.corner = shiftKey ? tile : undefined;
    this.last = tile;
    if (shiftKey) this.preview(tile);
    else this.put(boxBetween(tile, tile));
  }

  drag(tile: Tile): void {
    if (this.corner) this.preview(tile);
    else if (this.last) for (const next of stroke(this.last, tile)) this.put(boxBetween(next, next));
    // The next stroke starts here, and stroke() leaves its first tile out because it is painted
    // already.
    this.last = tile;
  }

  /** Whoever lets go of Shift first drops the rectangle. */
  release(tile: Tile, { shiftKey }: { shiftKey: boolean }): void {
    const { corner } = this;
    this.corner = this.last = undefined;
    // Otherwise the stored cells are shown again, which wipes a dropped preview.
    if (corner && shiftKey) this.put(boxBetween(corner, tile));
    else this.overlay.show(this.cells);
  }

  private put(box: Box): void {
    this.room[this.grid] = this.with(box);
    this.overlay.show(this.cells);
  }

  private preview(tile: Tile): void {
    this.overlay.show(this.with(boxBetween(this.corner!, tile)));
  }

  private with(box: Box) {
    return this.value === ERASE ? erased(this.cells, box) : painted(this.cells, box, this.value);
  }
}
