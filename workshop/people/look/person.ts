/*
 * Turns the description of a person into finished model files. `assemble` makes the body first,
 * since outfit, head and hair are all built on it, and the outfit before the skin, whose pieces
 * take its `cover`. Every piece is then shaped once. `meshOf` gathers the shaped pieces into one
 * mesh within a triangle budget, shading each against the scene of them all, and the two builders
 * add skeleton, texture and the moving parts of the face.
 */
import { Box, Field, union, boxed } from '../solid/field';
import { addPiece, emptyMesh, Mesh, Piece, shape, Shaped } from '../solid/piece';
import { makeSkeleton } from '../rig/skeleton';
import { Part, writeModel } from '../rig/model';
import { Body, Build, makeBody } from './body';
import { Worn } from './clothes/tops';
import { linear } from '../../../src/model/wardrobe/colour';
import { handField } from './hand';
import { FaceShape, faceLight, headField } from './head';
import { FaceLook, faceChart, paint } from './paint';
import { livelyBody, talkingBody } from './talking';

export interface Person {
  readonly id: string;
  readonly name: string;
  /** Colour behind the portrait. */
  readonly backdrop: string;
  readonly build: Build;
  readonly faceShape: FaceShape;
  readonly face: FaceLook;
  readonly outfit: (body: Body) => Worn;
  /** Hair, beard, and what is worn on the head. */
  readonly hair: (body: Body, head: Field) => Piece[];
  /** The drawing on the front of the upper garment. */
  readonly print?: string;
}

/**
 * Reaches over positive x only; the second arm comes from `pair`.
 */
const armBox: Box = { min: [0.14, 0.85, -0.12], max: [0.62, 1.45, 0.1] };

/**
 * Only the head and the arm with its hand are made here. Whatever else shows of the body has to
 * come with the pieces of the outfit.
 */
function skinPieces(person: Person, body: Body, head: Field, cover: Field): Piece[] {
  const colour = linear(person.face.skin);
  const hand = handField(body.build);
  const arm = body.arm;
  return [
    {
      name: 'head',
      field: head,
      box: { min: [-0.2, 1.36, -0.17], max: [0.2, 1.81, 0.16] },
      cell: 0.0036,
      triangles: 2700,
      region: 'body',
      colour,
      chart: faceChart,
      softer: 0.6,
      lit: faceLight,
      under: cover,
      underBy: 0.003,
    },
    {
      name: 'hand',
      // Fields are negative inside, so the smaller value joins hand and arm into one solid without
      // a seam at the wrist.
      field: (x, y, z) => Math.min(hand(x, y, z), arm(x, y, z)),
      box: armBox,
      cell: 0.0034,
      triangles: 1400,
      region: 'hand',
      colour,
      under: cover,
      underBy: 0.003,
      pair: true,
    },
  ];
}

export interface Built {
  readonly high: Uint8Array;
  readonly low: Uint8Array;
  readonly triangles: readonly [number, number];
}

/** What a near figure may have, and what is enough for one in a crowd. */
const BUDGETS = [11500, 1300] as const;

/**
 * Pieces are modelled on positive x. A pair answers for both sides through the absolute value, a
 * right-hand piece is asked at the mirrored point.
 */
const around = ({ piece }: Shaped): Field => {
  const near = boxed(piece.field, piece.box, 0.08);
  if (piece.pair) return (x, y, z) => near(Math.abs(x), y, z);
  return piece.right ? (x, y, z) => near(-x, y, z) : near;
};

/** Everything around, for the shading of each piece. */
export const sceneOf = (shaped: readonly Shaped[]): Field => union(...shaped.map(around));

/**
 * The head's field travels along because lids and mouth are later laid on its surface.
 */
export interface Assembled {
  readonly shaped: readonly Shaped[];
  readonly scene: Field;
  readonly head: Field;
}

export function assemble(person: Person): Assembled {
  const body = makeBody(person.build);
  const outfit = person.outfit(body);
  const head = headField(person.faceShape, body.skin);
  const pieces = [
    ...skinPieces(person, body, head, outfit.cover),
    ...outfit.pieces,
    ...person.hair(body, head),
  ];
  const shaped = pieces.map(shape);
  return { shaped, scene: sceneOf(shaped), head };
}

export function meshOf({ shaped, scene }: Assembled, shoulder: number, budget: number): Mesh {
  const mesh = emptyMesh();
  const wanted = shaped.reduce((sum, { piece }) => sum + piece.triangles, 0);
  // One factor thins all pieces alike: 23000 wanted triangles and a budget of 11500 give 0.5. The
  // cap at 1 keeps a small figure from being given more than its pieces ask for.
  for (const each of shaped) addPiece(mesh, each, { scene, shoulder, detail: Math.min(1, budget / wanted) });
  return mesh;
}

/** A person whose eyes are a node of their own. */
export async function buildTalking(person: Person): Promise<Uint8Array> {
  const { shoulder, size } = person.build;
  const assembled = assemble(person);
  return writeModel({
    parts: talkingBody(meshOf(assembled, shoulder, BUDGETS[0]), assembled.head, person.face),
    skeleton: makeSkeleton(shoulder),
    size,
    texture: await paint(person.face, person.print),
  });
}

export async function buildPerson(person: Person): Promise<Built> {
  const { shoulder, size } = person.build;
  const assembled = assemble(person);
  const texture = await paint(person.face, person.print);
  const skeleton = makeSkeleton(shoulder);
  const [high, low] = BUDGETS.map((budget) => meshOf(assembled, shoulder, budget)) as [Mesh, Mesh];
  const write = (parts: Part[]) => writeModel({ parts, skeleton, size, texture });
  // The order of the fields matters: `livelyBody` adds lids and mouth to `high` itself, 320
  // triangles in all, and `triangles` is counted after that.
  return {
    high: write(livelyBody(high, assembled.head, person.face)),
    low: write([{ name: 'Body', mesh: low }]),
    triangles: [high.indices.length / 3, low.indices.length / 3],
  };
}
