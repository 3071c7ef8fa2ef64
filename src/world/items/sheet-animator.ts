import { RepeatWrapping, type Texture } from 'three';

/** Milliseconds that a cell is shown. */
const PACE = 100;

/** Plays a picture sheet, cell by cell, line by line from the top. All that show the texture move with it. */
export class SheetAnimator {
  currentFrame = 0;
  private shownFor = 0;

  constructor(
    private readonly texture: Texture,
    private readonly columns: number,
    private readonly rows: number,
  ) {
    texture.wrapS = texture.wrapT = RepeatWrapping;
    texture.repeat.set(1 / columns, 1 / rows);
    this.updateFrame();
  }

  /** A long step skips cells, so that the sheet keeps its pace. */
  animate(milliseconds: number): void {
    this.shownFor += milliseconds;
    if (this.shownFor <= PACE) return;
    const cells = Math.ceil(this.shownFor / PACE) - 1;
    this.shownFor -= cells * PACE;
    this.currentFrame = (this.currentFrame + cells) % (this.columns * this.rows);
    this.updateFrame();
  }

  private updateFrame(): void {
    const { columns, rows, currentFrame } = this;
    this.texture.offset.set(
      (currentFrame % columns) / columns,
      1 - (Math.floor(currentFrame / columns) + 1) / rows,
    );
  }
}
