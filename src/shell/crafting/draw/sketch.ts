/**
 * Keeps freehand strokes as data and paints them on a canvas, so taking one back means wiping the
 * canvas and painting the rest again in order. A stroke opens with begin, grows with follow and
 * closes with end; a follow outside of that does nothing. A stroke without a colour erases what
 * lies beneath it.
 */
export interface Brush {
  /** Nothing rubs out. */
  colour: string | undefined;
  /** In the canvas's pixels. */
  width: number;
}

type Point = [x: number, y: number];
interface Stroke extends Brush {
  points: Point[];
}

/** What is drawn by hand on a canvas: strokes, the last of which can be taken back. */
export class Sketch {
  private strokes: Stroke[] = [];
  private present: Stroke | undefined;

  constructor(private readonly context: CanvasRenderingContext2D) {
    context.lineCap = context.lineJoin = 'round';
  }

  get isEmpty(): boolean {
    return !this.strokes.some(({ colour }) => colour);
  }

  begin(brush: Brush, at: Point): void {
    this.present = { ...brush, points: [at] };
    this.strokes.push(this.present);
    this.paint(this.present);
  }

  follow(at: Point): void {
    if (!this.present) return;
    this.present.points.push(at);
    // Paints just the newest segment: after points A, B and C it draws B to C, as A to B is there
    // already.
    this.paint({ ...this.present, points: this.present.points.slice(-2) });
  }

  end(): void {
    this.present = undefined;
  }

  takeBack(): void {
    this.strokes.pop();
    this.redraw();
  }

  clear(): void {
    this.strokes = [];
    this.redraw();
  }

  private redraw(): void {
    const { canvas } = this.context;
    this.context.clearRect(0, 0, canvas.width, canvas.height);
    for (const stroke of this.strokes) this.paint(stroke);
  }

  private paint({ colour, width, points }: Stroke): void {
    const { context } = this;
    // destination-out takes pixels away wherever the stroke is opaque, so the black set below
    // never shows.
    context.globalCompositeOperation = colour ? 'source-over' : 'destination-out';
    context.strokeStyle = colour ?? '#000';
    context.lineWidth = width;
    context.beginPath();
    const [[x, y]] = points as [Point];
    context.moveTo(x, y);
    // A touch without a move leaves a dot.
    for (const [toX, toY] of points.length > 1 ? points.slice(1) : points) context.lineTo(toX, toY);
    context.stroke();
  }
}
