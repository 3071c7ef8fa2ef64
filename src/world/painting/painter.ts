import type { GridTool } from '../../bridge/to-world';
import {
  boxAround,
  boxBetween,
  GridCells,
  stroke,
  type Box,
  type GridName,
  type GridRectangle,
  type GridTile,
  type Stroke,
} from '../../model/room';
import type { FloorMarks } from './floor';

const newStroke = (): Stroke => ({ places: [], before: [], after: [] });

/** Somebody paints one of the room's grids: with a brush, or a rectangle from corner to corner. */
export class Painter {
  tool: GridTool = 'brush';
  size = 1;
  /** What is laid on tiles; 0 wipes them clean. */
  value = 0;
  private readonly cells: GridCells;
  private readonly strokes: Stroke[] = [];
  private current: Stroke | undefined;
  private last: GridTile | undefined;
  private corner: GridTile | undefined;
  private drawn: Box | undefined;

  constructor(
    readonly grid: GridName,
    /** The grid as it is stored: what the painting began with, and what others have made of it since. */
    public before: readonly GridRectangle[],
    private readonly marks: FloorMarks,
  ) {
    this.cells = new GridCells(before);
    marks.show(this.cells);
  }

  get rectangles(): GridRectangle[] {
    return this.cells.rectangles();
  }

  /** What a press on a tile would paint. */
  under(tile: GridTile): Box {
    return boxAround(tile, this.tool === 'box' ? 1 : this.size);
  }

  press(tile: GridTile, asBox: boolean): void {
    this.strokes.push((this.current = newStroke()));
    this.last = tile;
    this.corner = asBox || this.tool === 'box' ? tile : undefined;
    if (this.corner) this.stretch(tile);
    else this.dab(tile);
  }

  drag(tile: GridTile): void {
    if (!this.current || !this.last) return;
    if (this.corner) this.stretch(tile);
    else for (const next of stroke(this.last, tile)) this.dab(next);
    this.last = tile;
  }

  release(): void {
    if (this.current?.places.length === 0) this.strokes.pop();
    this.current = this.last = this.corner = this.drawn = undefined;
  }

  undo(): void {
    this.release();
    const stroke = this.strokes.pop();
    if (!stroke) return;
    this.cells.takeBack(stroke);
    this.marks.show(this.cells);
  }

  /** Somebody else has painted the same grid: both keep what they did. */
  take(theirs: readonly GridRectangle[]): void {
    this.cells.merge(this.before, theirs);
    this.before = theirs;
    this.marks.show(this.cells);
  }

  private dab(tile: GridTile): void {
    this.lay(boxAround(tile, this.size));
  }

  private stretch(tile: GridTile): void {
    this.cells.takeBack(this.current!);
    if (this.drawn) this.marks.change(this.drawn);
    this.strokes[this.strokes.length - 1] = this.current = newStroke();
    this.drawn = boxBetween(this.corner!, tile);
    this.lay(this.drawn);
  }

  private lay(box: Box): void {
    this.cells.paint(box, this.value, this.current!);
    this.marks.change(box);
  }
}
