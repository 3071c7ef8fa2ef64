/*
 * Builds the meshes of clothes, hair and heads and writes them out as models. Garments are lists
 * of pieces; makeParts shapes them, shades them against what is worn with them, sorts them by
 * colour slot and makes one mesh for each slot and level of detail. bodyParts does this for one
 * body, while forEveryHead supplies what both bodies share. The shoulder distance used for the
 * weights has to match the one given to the skeleton at writing.
 */
import { linear } from '../../src/model/wardrobe/colour';
import { BLANK, meshName, type Detail, type Slot } from '../../src/model/wardrobe/compose';
import { HAIRS } from '../../src/model/wardrobe/recipe';
import { Build, Body, makeBody, MAN, WOMAN } from './look/body';
import { withSkirt } from './look/clothes/outfit';
import { sneakers } from './look/clothes/shoes';
import { hoodie, jacket, shirt, sweater, tee, Worn } from './look/clothes/tops';
import { trousers } from './look/clothes/trousers';
import { glasses } from './look/extras';
import { curly } from './look/hair/curly';
import { beard } from './look/hair/beard';
import { longHair } from './look/hair/long';
import { scarf } from './look/hair/scarf';
import { sidePart } from './look/hair/short';
import { bun } from './look/hair/up';
import { handField } from './look/hand';
import { faceLight, headField } from './look/head';
import { faceChart } from './look/paint';
import { sceneOf } from './look/person';
import { livelyBody } from './look/talking';
import { Part, writeModel } from './rig/model';
import { makeSkeleton } from './rig/skeleton';
import { Field } from './solid/field';
import { addPiece, emptyMesh, Piece, shape, Shaped } from './solid/piece';

/**
 * Clothes, hair and heads for people to choose from. Every part is whole in itself and coloured later, so any of them go
 * together. What fits every head lies in one file, the rest in one for each body.
 */

/** Shares of the triangles that a ready figure keeps. */
const DETAILS: Record<Detail, number> = { near: 0.63, far: 0.08 };

/**
 * Stands in for colours chosen later. addVertex still multiplies it by the shading, so the meshes
 * carry their shadows in the vertex colours.
 */
const blank = linear(BLANK);
const FACE_LOOK = { skin: BLANK, iris: '#5b3a20', brows: '#3f2a1e', lashes: 0.6, lips: '#c2544f' };

interface Garment {
  name: string;
  pieces: Piece[];
  /** What gives the pieces their colour; a function where they differ. */
  slot: Slot | ((piece: Piece) => Slot);
}

const skinOf = (body: Body, hand: Field, cover: Field): Piece => ({
  name: 'skin',
  // The smaller distance joins hand and arm into one solid. Where all three corners of a triangle
  // lie more than 3 mm inside `cover`, it is dropped, so the sleeve decides how much arm is left.
  field: (x, y, z) => Math.min(hand(x, y, z), body.arm(x, y, z)),
  box: { min: [0.14, 0.85, -0.12], max: [0.62, 1.45, 0.1] },
  cell: 0.0034,
  triangles: 1400,
  region: 'hand',
  colour: blank,
  under: cover,
  underBy: 0.003,
  pair: true,
});

function tops(body: Body): Garment[] {
  const look = { colour: BLANK };
  const under = tee(body, { colour: '#f7f3ea' });
  const worn: [string, Worn][] = [
    ['tee', tee(body, { ...look, printed: true })],
    ['sweater', sweater(body, { ...look, striped: true })],
    ['hoodie', hoodie(body, look)],
    ['shirt', shirt(body, look)],
    ['jacket', jacket(body, under, look)],
  ];
  const hand = handField(body.build);
  return worn.map(([name, { pieces, cover }]) => ({
    name,
    pieces: [...pieces, skinOf(body, hand, cover)],
    slot: (piece) => {
      if (piece.name === 'skin') return 'skin';
      // The jacket is made with the tee that has a fixed colour, so its `top` and `collar` pieces
      // must not take the colour chosen for the jacket.
      const beneath = name === 'jacket' && ['top', 'collar'].includes(piece.name);
      return piece.name === 'strings' || beneath ? 'own' : 'top';
    },
  }));
}

function bottoms(body: Body): Garment[] {
  const cut = { thigh: 0.014, knee: 0.026, hem: 0.026, length: 0.535 };
  const shorts = trousers(body, blank, cut);
  // A distance of 1 everywhere means outside everywhere, so this cover hides nothing.
  const none: Worn = { pieces: [], cover: () => 1 };
  const skirt = withSkirt(body, none, { colour: BLANK, length: 0.52, flare: 0.185, skin: BLANK }).pieces;
  // The shorts borrow the skirt's legs and replace their `under` with the shorts' own field.
  // Without a piece of this name they would get one with no field or box, and shape would throw.
  const legs = skirt.find(({ name }) => name === 'legs')!;
  const slot = ({ name }: Piece): Slot => (name === 'legs' ? 'skin' : 'bottom');
  return [
    { name: 'jeans', pieces: [trousers(body, blank)], slot },
    { name: 'shorts', pieces: [shorts, { ...legs, under: shorts.field, underBy: 0.012 }], slot },
    { name: 'skirt', pieces: skirt, slot },
  ];
}

/** Head, neck and what a neckline leaves free. */
function headPiece(head: Field): Piece {
  // Just the sign counts here, as `underBy` is 0: negative places are cut. Below 1.36 everything
  // goes. Up to 1.42 the neck is kept to 0.105 on either side; at 1.44 the limit is already 0.285,
  // wider than the box, so the head itself stays whole.
  const kept: Field = (x, y) => Math.min(y - 1.36, 0.105 - Math.abs(x) + Math.max(0, y - 1.42) * 9);
  return {
    name: 'head',
    field: head,
    box: { min: [-0.2, 1.34, -0.18], max: [0.2, 1.81, 0.16] },
    cell: 0.0036,
    triangles: 3500,
    region: 'body',
    colour: blank,
    chart: faceChart,
    softer: 0.6,
    lit: faceLight,
    under: kept,
    underBy: 0,
  };
}

/**
 * The type demands a maker for every other name in HAIRS. The scarf is absent because it is fitted
 * to a body, in bodyParts.
 */
const hairs: Record<Exclude<(typeof HAIRS)[number], 'none' | 'scarf'>, () => Piece[]> = {
  short: () => sidePart(blank),
  crop: () => curly({ colour: blank, height: 0.012, sides: 0.006, size: 0.014, triangles: 1900 }),
  curls: () => curly({ colour: blank, height: 0.032, sides: 0.012, size: 0.019 }),
  afro: () => curly({ colour: blank, height: 0.05, sides: 0.036 }),
  long: () => longHair({ colour: blank, end: 1.47, volume: 1.1 }),
  waves: () => longHair({ colour: blank, end: 1.36, waves: 0.0055 }),
  fringe: () => longHair({ colour: blank, end: 1.475, volume: 1.25, bangs: true }),
  bun: () => bun(blank),
};

const forEveryHead = (): Garment[] => [
  ...Object.entries(hairs).map(([name, make]): Garment => ({ name, pieces: make(), slot: 'hair' })),
  { name: 'round', pieces: [glasses(BLANK, 0.9)], slot: 'glasses' },
  { name: 'square', pieces: [glasses(BLANK, 0.1)], slot: 'glasses' },
  {
    name: 'shoes',
    pieces: sneakers({ upper: blank, sole: linear('#ffffff'), accent: linear('#f7f4ee') }),
    slot: ({ name }) => (name === 'upper' ? 'shoes' : 'own'),
  },
];

function makeParts(garments: Garment[], worn: readonly Shaped[], shoulder: number): Part[] {
  return garments.flatMap(({ name, pieces, slot }) => {
    // Shaping is done once; both levels of detail are thinned from the same surface.
    const shaped = pieces.map(shape);
    // What is worn with it shades it, too; things of one kind never meet.
    const scene = sceneOf([...shaped, ...worn]);
    // The shorts, for example, fall into `bottom` and `skin`, which at two levels of detail gives
    // four parts. The scene above still holds all pieces, so cloth shades skin across slots.
    const slots = new Map<Slot, Shaped[]>();
    for (const each of shaped) {
      const key = typeof slot === 'function' ? slot(each.piece) : slot;
      slots.set(key, [...(slots.get(key) ?? []), each]);
    }
    return [...slots].flatMap(([key, own]) =>
      (Object.keys(DETAILS) as Detail[]).map((detail) => {
        const mesh = emptyMesh();
        for (const each of own) addPiece(mesh, each, { scene, shoulder, detail: DETAILS[detail] });
        return { name: meshName(name, key, detail), mesh };
      }),
    );
  });
}

function bodyParts(build: Build): Part[] {
  // `size` comes after the spread so that it overrides the build's own; writeParts passes 1 as
  // well.
  const body = makeBody({ ...build, size: 1 });
  const soft = build.sex === 'F';
  const faceShape = soft
    ? { jaw: 0.93, cheeks: 1.02, nose: 0.88, chin: 0.6 }
    : { jaw: 1, cheeks: 1, nose: 1, chin: 1 };
  const head = headField(faceShape, body.skin);
  const shapedHead = shape(headPiece(head));
  const { shoulder } = build;
  // The tee is here for its shade on the neck and is not added to the mesh.
  const headScene = sceneOf([shapedHead, ...tee(body, { colour: BLANK }).pieces.map(shape)]);
  const headParts = (Object.keys(DETAILS) as Detail[]).map((detail): Part => {
    const mesh = emptyMesh();
    addPiece(mesh, shapedHead, { scene: headScene, shoulder, detail: DETAILS[detail] });
    const name = meshName('head', 'skin', detail);
    // The near head takes the first part that livelyBody returns, and `name` follows the spread so
    // that both levels keep matching names. The far head stays a plain mesh.
    return detail === 'near' ? { ...livelyBody(mesh, head, FACE_LOOK)[0]!, name } : { name, mesh };
  });
  return [
    ...headParts,
    ...makeParts(
      [
        ...tops(body),
        { name: 'beard', pieces: [beard(head, { colour: blank, thick: 0.0052 })], slot: 'hair' },
        { name: 'scarf', pieces: scarf(body, BLANK), slot: 'hair' },
      ],
      [shapedHead],
      shoulder,
    ),
    ...makeParts(bottoms(body), tee(body, { colour: BLANK }).pieces.map(shape), shoulder),
  ];
}

export interface Wardrobe {
  M: Part[];
  F: Part[];
  all: Part[];
}

export function makeWardrobe(): Wardrobe {
  const body = makeBody(MAN);
  // This head just shades the shared hair, glasses and shoes; it does not become a part of `all`.
  const head = shape(headPiece(headField({ jaw: 1, cheeks: 1, nose: 1, chin: 1 }, body.skin)));
  return { M: bodyParts(MAN), F: bodyParts(WOMAN), all: makeParts(forEveryHead(), [head], MAN.shoulder) };
}

/**
 * These must equal the distances passed to makeParts and addPiece: the weights locate the arm by
 * them, and makeSkeleton places the arm joints by them.
 */
const SHOULDERS = { M: MAN.shoulder, F: WOMAN.shoulder, all: MAN.shoulder };

export const writeParts = (wardrobe: Wardrobe, file: keyof Wardrobe): Uint8Array =>
  writeModel({ parts: wardrobe[file], skeleton: makeSkeleton(SHOULDERS[file]), size: 1 });
