/*
 * Builds a figure from its description, as two model files of different detail. The body comes
 * first, since outfit and hair are made to fit it. Skin, clothes and hair are then all pieces of
 * one kind: each is shaped once, and added to both meshes. Skeleton and texture are shared by the
 * two files.
 */
import { Box, Field, union, boxed } from '../solid/field';
import { addPiece, emptyMesh, Mesh, Piece, shape, Shaped } from '../solid/piece';
import { makeSkeleton } from '../rig/skeleton';
import { writeModel } from '../rig/model';
import { Body, Build, makeBody } from './body';
import { linear } from './colour';
import { handField } from './hand';
import { FaceShape, headField } from './head';
import { FaceLook, faceChart, paint } from './paint';

export interface Person {
  readonly id: string;
  readonly name: string;
  readonly build: Build;
  readonly faceShape: FaceShape;
  readonly face: FaceLook;
  readonly outfit: (body: Body) => Outfit;
  readonly hair: (body: Body) => Piece[];
}

export interface Outfit {
  readonly pieces: Piece[];
  /** Cloth that hides skin lying under it. */
  readonly cover: Field;
  /**
   * Goes to `paint` along with the face, so both end up in one texture.
   */
  readonly print?: string;
}

/**
 * Lies at positive x only: the piece that uses it is a pair.
 */
const armBox: Box = { min: [0.14, 0.85, -0.12], max: [0.62, 1.45, 0.1] };

function skinPieces(person: Person, body: Body, cover: Field): Piece[] {
  const colour = linear(person.face.skin);
  const hand = handField(body.build);
  const arm = body.arm;
  return [
    {
      name: 'head',
      field: headField(person.faceShape, body.skin),
      box: { min: [-0.2, 1.36, -0.17], max: [0.2, 1.81, 0.16] },
      cell: 0.0036,
      triangles: 3000,
      region: 'body',
      colour,
      chart: faceChart,
      under: cover,
    },
    {
      name: 'hand',
      // The smaller of two fields joins their solids, so hand and arm become one surface without a
      // seam at the wrist.
      field: (x, y, z) => Math.min(hand(x, y, z), arm(x, y, z)),
      box: armBox,
      cell: 0.0034,
      triangles: 1700,
      region: 'hand',
      colour,
      under: cover,
      pair: true,
    },
  ];
}

/**
 * `triangles` counts those of `high` first, then those of `low`.
 */
export interface Built {
  readonly high: Uint8Array;
  readonly low: Uint8Array;
  readonly triangles: readonly [number, number];
}

/**
 * A pair is described on one side only. With the absolute value, a point at x = -0.3 gets the
 * answer for 0.3, so the scene has both arms.
 */
const around = (shaped: Shaped): Field => {
  const { box, field, pair } = shaped.piece;
  const near = boxed(field, box, 0.08);
  return pair ? (x, y, z) => near(Math.abs(x), y, z) : near;
};

export async function buildPerson(person: Person): Promise<Built> {
  const body = makeBody(person.build);
  const outfit = person.outfit(body);
  const pieces = [...skinPieces(person, body, outfit.cover), ...outfit.pieces, ...person.hair(body)];
  const shaped = pieces.map(shape);
  // Each piece is added with the whole figure at hand, so this union needs all pieces shaped
  // before the first mesh is made.
  const scene = union(...shaped.map(around));
  const texture = await paint(person.face, outfit.print);
  const skeleton = makeSkeleton(person.build.shoulder);
  const make = (detail: number): Mesh => {
    const mesh = emptyMesh();
    for (const each of shaped) addPiece(mesh, each, { scene, shoulder: person.build.shoulder, detail });
    return mesh;
  };
  const write = (mesh: Mesh) =>
    writeModel({ parts: [{ name: 'Body', mesh }], skeleton, size: person.build.size, texture });
  const [high, low] = [make(1), make(0.11)];
  return { high: write(high), low: write(low), triangles: [high.indices.length / 3, low.indices.length / 3] };
}
