import { Color, Matrix4, Vector3 } from 'three';
import { shade, transformed, type Point, type Solid } from './solid';
import { layPicture } from './picture-layout';

/** What a surface is made of: one finish is one material in the model file. */
export interface Finish {
  name: string;
  /** Key of a tile picture, and how many metres one repeat covers. */
  picture?: string;
  metres?: number;
  /** The picture runs along the longer side of each piece, as wood does. */
  grain?: boolean;
  /** Below 1 the surface is see-through. */
  opacity?: number;
  /** The picture's alpha cuts holes (leaves, railings). */
  cutout?: boolean;
  doubleSided?: boolean;
}

export interface Look {
  finish?: Finish;
  /** Shines by itself: its colour is not shaded. */
  glow?: boolean;
  /** Longest edge in metres between two points that get their own light. */
  fine?: number;
  /** False for thin layers that must not darken what lies right under them. */
  casts?: boolean;
  /** True for shapes that only throw shadow and are not drawn. */
  ghost?: boolean;
  /** Thin and lit from both sides, as leaves and cloth are. */
  thin?: boolean;
  crease?: number;
  /** Colour change over the surface, by the point's place in the piece's own measure. */
  tone?: (point: Vector3) => string | number;
}

export interface Part extends Look {
  finish: Finish;
  solid: Required<Solid>;
  /** Linear red, green, blue of every vertex. */
  color: number[];
  /** Number of the space whose model file the piece goes into. */
  space: number;
  /** Pieces of one group end in one mesh; groups let the renderer leave out what is behind the viewer. */
  group: string;
}

export interface Lamp {
  at: Point;
  color: string;
  /** Light at one metre, where full sun is 1. */
  power: number;
  radius: number;
}

export const PAINT: Finish = { name: 'Paint' };

/** Collects the pieces of one room while the description walks through it. */
export class Place {
  readonly parts: Part[] = [];
  readonly lamps: Lamp[] = [];
  /** Outlines on the floor that nobody can walk through. */
  readonly blocked: (readonly [x: number, y: number])[][] = [];
  private group = 'Main';
  private space = 0;
  private readonly frames: Matrix4[] = [new Matrix4()];

  private get frame(): Matrix4 {
    return this.frames.at(-1) as Matrix4;
  }

  /** Runs `build` with its origin moved to a point and turned about the vertical. */
  at(x: number, y: number, z: number, yaw: number, build: () => void, scale = 1): void {
    const local = new Matrix4().makeTranslation(x, y, z).multiply(new Matrix4().makeRotationZ(yaw));
    this.frames.push(this.frame.clone().multiply(local.scale(new Vector3(scale, scale, scale))));
    build();
    this.frames.pop();
  }

  in(group: string, build: () => void): void {
    const outer = this.group;
    this.group = group;
    build();
    this.group = outer;
  }

  /** What is built here belongs to that space of the room; light passes freely between spaces. */
  inSpace(space: number, build: () => void): void {
    const outer = this.space;
    this.space = space;
    build();
    this.space = outer;
  }

  put(solid: Solid, color: string, look: Look = {}): void {
    const finish = look.finish ?? PAINT;
    const shaded = shade(solid, look.crease);
    const laid = {
      ...shaded,
      uv:
        shaded.uv ?? (finish.picture ? layPicture(shaded, finish.metres ?? 1, finish.grain) : zeros(shaded)),
    };
    this.parts.push({
      ...look,
      finish,
      solid: transformed(laid, this.frame) as Required<Solid>,
      color: colorsOf(shaded, color, look.tone),
      group: this.group,
      space: this.space,
    });
  }

  lamp(at: Point, color: string, power: number, radius = 0.08): void {
    this.lamps.push({ at: this.point(at), color, power, radius });
  }

  /** Keeps people out of a rectangle round the current origin. */
  block(width: number, depth: number): void {
    const corners = [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ] as const;
    this.blocked.push(
      corners.map(([u, v]) => {
        const [x, y] = this.point([(u * width) / 2, (v * depth) / 2, 0]);
        return [x, y] as const;
      }),
    );
  }

  /** Which way −y of the current frame looks: 0 is −y of the room, a quarter turn on is +x. */
  get yaw(): number {
    const turn = Math.atan2(this.frame.elements[1], this.frame.elements[0]);
    return Math.round(turn * 1e4) / 1e4;
  }

  /** A point of the current frame in the room's measure. */
  point(at: Point): Point {
    return new Vector3(...at).applyMatrix4(this.frame).toArray();
  }
}

const zeros = (solid: Solid): number[] => new Array<number>((solid.position.length / 3) * 2).fill(0);

function colorsOf(solid: Solid, base: string, tone: Look['tone']): number[] {
  const plain = new Color(base);
  const out: number[] = [];
  for (let i = 0; i < solid.position.length; i += 3) {
    const here = tone?.(new Vector3().fromArray(solid.position, i));
    if (typeof here === 'string') out.push(...new Color(here).toArray());
    else
      out.push(
        ...plain
          .clone()
          .multiplyScalar(here ?? 1)
          .toArray(),
      );
  }
  return out;
}
