import artoolkit from '@ar-js-org/artoolkit5-js';
import type { Lens } from './lens';

/** Less alike than this it is another marker, or none. */
const ALIKE = 0.6;
/** Markers are one unit wide. */
const WIDTH = 1;

/** What is used of the library's controller. */
interface Controller {
  loadMarker(pattern: string): Promise<number>;
  detectMarker(picture: { data: Uint8ClampedArray }): number;
  getMarkerNum(): number;
  getMarker(place: number): { idPatt: number; cfPatt: number; dirPatt: number };
  setMarkerInfoDir(place: number, direction: number): void;
  getTransMatSquare(place: number, width: number, out: Float64Array): Float64Array;
  getTransMatSquareCont(place: number, width: number, last: Float64Array, out: Float64Array): Float64Array;
}

/** Three rows of four numbers: from a place on the marker to the camera's right, down and ahead. */
export type Sight = Float64Array;

/** Finds printed markers in a camera's pictures. */
export class Recogniser {
  private readonly names = new Map<number, string>();
  private seen = new Map<string, Sight>();

  private constructor(private readonly controller: Controller) {}

  static async create(lens: Lens): Promise<Recogniser> {
    const { ARController } = artoolkit;
    // Typed for pages only; it takes the lens itself as well as its address.
    const create = ARController.initWithDimensions as unknown as (
      width: number,
      height: number,
      lens: Uint8Array,
    ) => Promise<Controller>;
    return new Recogniser(await create.call(ARController, lens.width, lens.height, describe(lens)));
  }

  async learn(name: string, pattern: string): Promise<void> {
    const number = await this.controller.loadMarker(`${pattern.trim()}\n`);
    if (number < 0) throw new Error('This is no pattern of a marker.');
    this.names.set(number, name);
  }

  /** All known markers in a picture, by name. */
  look(picture: { data: Uint8ClampedArray }): ReadonlyMap<string, Sight> {
    const { controller, names } = this;
    const seen = new Map<string, Sight>();
    controller.detectMarker(picture);
    for (let place = 0; place < controller.getMarkerNum(); place += 1) {
      const { idPatt, cfPatt, dirPatt } = controller.getMarker(place);
      const name = names.get(idPatt);
      if (name === undefined || cfPatt < ALIKE) continue;
      controller.setMarkerInfoDir(place, dirPatt);
      const last = this.seen.get(name);
      const sight = new Float64Array(12);
      // What is known from the last picture keeps the marker from trembling.
      if (last) controller.getTransMatSquareCont(place, WIDTH, last, sight);
      else controller.getTransMatSquare(place, WIDTH, sight);
      seen.set(name, sight);
    }
    this.seen = seen;
    return seen;
  }
}

/** The lens in the library's file format: sizes, three rows that project, and no distortion around the middle. */
function describe({ width, height, focal }: Lens): Uint8Array {
  const [x, y] = [width / 2, height / 2];
  const file = new DataView(new ArrayBuffer(136));
  file.setInt32(0, width);
  file.setInt32(4, height);
  [focal, 0, x, 0, 0, focal, y, 0, 0, 0, 1, 0, x, y, 0, 1].forEach((value, i) =>
    file.setFloat64(8 + i * 8, value),
  );
  return new Uint8Array(file.buffer);
}
