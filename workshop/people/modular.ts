/*
 * Builds a male and a female figure out of separately named skin parts, garments and hairdos.
 * `buildModular` makes body and head, has `bodyParts` cut them up, adds what the given wardrobe
 * function returns, and writes it all with one skeleton. Skin parts are shaded against the whole
 * body, so that their seams match, while clothes and hair are shaded piece by piece against
 * themselves. The pieces lose their charts on the way, so the painted face reaches the model only
 * through the film of `faceFilm`.
 */
import { Box, Field } from './solid/field';
import { addPiece, emptyMesh, Mesh, normalAt, Piece, shape } from './solid/piece';
import { BoneName, LENGTHS, makeSkeleton } from './rig/skeleton';
import { Part, writeModel } from './rig/model';
import { armField, armZone, Body, Build, legField, makeBody, MAN, onArm, WOMAN } from './look/body';
import { withSkirt } from './look/clothes/outfit';
import { shirt, tee, Worn } from './look/clothes/tops';
import { JEANS, trousers } from './look/clothes/trousers';
import { Colour, linear } from '../../src/model/wardrobe/colour';
import { footField } from './look/foot';
import { curly } from './look/hair/curly';
import { longHair } from './look/hair/long';
import { sidePart } from './look/hair/short';
import { bun } from './look/hair/up';
import { handField } from './look/hand';
import { faceLight, headField } from './look/head';
import { faceChart, FaceLook, paintFeatures } from './look/paint';
import { sceneOf } from './look/person';

/**
 * Bodies to be dressed part by part: every part is a mesh of its own under the root, named as the avatar maker
 * calls it. Parts are solid and overlap a little, so that any of them can be taken away. The face is drawn on a
 * see-through film that the head carries, since assembly recolours the parts.
 */

const { ankle, shin, upperArm, foreArm } = LENGTHS;
/**
 * Height of the knee over the ground, so that thigh and leg can be cut by y alone.
 */
const KNEE = ankle + shin;
/**
 * How far a part runs past its joint, in metres. The upper arm ends this much beyond the elbow and
 * the forearm starts as much before it, so they share 0.024.
 */
const OVERLAP = 0.012;

type Named = readonly [name: string, pieces: Piece[]];

/**
 * Both sides use the same piece, modelled on positive x; the right one is a copy marked for
 * mirroring. `arm` gives `armL` and `armR`.
 */
const sided = (name: string, piece: Piece): Named[] => [
  [`${name}L`, [piece]],
  [`${name}R`, [{ ...piece, right: true }]],
];

/** A stretch of a surface: what lies outside `from` and `to` is left out, so that shading runs on over the cut. */
const stretch = (of: Field, from: number, to: number): Field => {
  // Positive within the stretch, zero at the cuts, negative beyond. From 1 to 2, a point at 1.2
  // gives 0.2 and one at 2.3 gives -0.3.
  return (x, y, z) => {
    const at = of(x, y, z);
    return Math.min(at - from, to - at);
  };
};

function bodyParts(body: Body, head: Field, colour: Colour): Named[] {
  const { build, skin } = body;
  // `field` may be the skin of the whole body; `kept` is positive where this part stays. It goes
  // in as `under` with no margin, so the cut lies where `kept` is zero.
  const make = (
    field: Field,
    kept: Field,
    box: Box,
    triangles: number,
    region: Piece['region'],
    cell = 0.0055,
  ): Piece => ({
    name: 'skin',
    field,
    box,
    cell,
    triangles,
    region,
    colour,
    under: kept,
    underBy: 0,
  });
  // The distance down the arm, measured like the bone lengths, so that elbow and wrist are plain
  // sums of them.
  const along: Field = (x, y, z) => onArm(build, x, y, z)[0];
  const height: Field = (_x, y) => y;
  const arm = armField(build);
  const hand = handField(build);
  const armBox: Box = { min: [0.08, 0.85, -0.1], max: [0.62, 1.46, 0.1] };
  const legBox: Box = { min: [-0.02, -0.01, -0.13], max: [0.2, 0.95, 0.2] };
  const trunkBox: Box = { min: [-0.24, 0.78, -0.17], max: [0.24, 1.47, 0.17] };
  const headBox: Box = { min: [-0.2, 1.34, -0.18], max: [0.2, 1.81, 0.16] };
  const wrist = upperArm + foreArm;
  // Trunk and upper arm divide the skin by the same `armZone`, one taking it as it is and the
  // other negated; a change to one border needs a look at the other. The absolute x serves both
  // shoulders.
  const trunk = (from: number, to: number): Field => {
    const part = stretch(height, from, to);
    return (x, y, z) => Math.min(part(x, y, z), armZone(build, Math.abs(x), y, z, 0.02, 0.08));
  };
  const upper: Field = (x, y, z) =>
    Math.min(stretch(along, -0.045, upperArm + OVERLAP)(x, y, z), -armZone(build, x, y, z, -0.05, 0.084));
  // The skin holds both legs. Keeping x above -0.004 leaves out the other one and still reaches a
  // little over the middle.
  const thigh: Field = (x, y, z) => Math.min(stretch(height, KNEE - OVERLAP, 0.9)(x, y, z), x + 0.004);
  // Neighbouring ranges have to overlap, or a gap opens at the joint: the pelvis ends at 1.09
  // where the chest has begun at 1.075, and the thigh runs up to 0.9 while the pelvis starts at
  // 0.815. The head keeps a neck of 0.105 to either side up to y 1.42; above that the limit widens
  // ninefold with height, to 0.195 at 1.43, so that it cuts nothing off the head.
  return [
    [
      'head',
      [
        make(
          head,
          (x, y) => Math.min(y - 1.36, 0.105 - Math.abs(x) + Math.max(0, y - 1.42) * 9),
          headBox,
          2500,
          'body',
          0.0038,
        ),
      ].map((piece) => ({ ...piece, softer: 0.6, lit: faceLight })),
    ],
    ['chest', [make(skin, trunk(1.075, 1.45), trunkBox, 900, 'body')]],
    ['pelvis', [make(skin, trunk(0.815, 1.09), trunkBox, 560, 'body')]],
    ...sided('arm', make(skin, upper, armBox, 330, 'body')),
    ...sided('elbow', make(arm, stretch(along, upperArm - OVERLAP, wrist), armBox, 260, 'hand')),
    ...sided(
      'hand',
      make(
        (x, y, z) => Math.min(hand(x, y, z), arm(x, y, z)),
        stretch(along, wrist - OVERLAP, 2),
        armBox,
        680,
        'hand',
        0.0034,
      ),
    ),
    ...sided('thigh', make(skin, thigh, legBox, 380, 'body')),
    ...sided('leg', make(legField(build), stretch(height, ankle, KNEE + OVERLAP * 3), legBox, 300, 'foot')),
    ...sided('foot', make(footField, stretch(height, -1, 1), legBox, 460, 'foot', 0.0036)),
  ];
}

/**
 * The garment's `cover` is dropped on purpose of the parts: the skin below stays whole and can be
 * shown without the garment.
 */
const named = (name: string, worn: Worn): Named => [name, worn.pieces];

function menswear(body: Body): Named[] {
  const below = (colour: string, cut = JEANS) => [trousers(body, linear(colour), cut)];
  return [
    ['pants', below('#48648c')],
    ['shorts', below('#8a6d4f', { thigh: 0.014, knee: 0.026, hem: 0.026, length: 0.535 })],
    ['box', below('#3f4658', { thigh: 0.006, knee: 0.006, hem: 0.006, length: 0.75 })],
    named('shirt', shirt(body, { colour: '#a9c6df', cut: { ease: 0.016 } })),
    named('tank_top', tee(body, { colour: '#fdfaf3', cut: { sleeve: 0, neck: [0.074, 0.024] } })),
    named('t_shirt', tee(body, { colour: '#ef7f6b' })),
    ['hair1', sidePart(linear('#6b432c'))],
    ['hair2', curly({ colour: linear('#5d4334'), height: 0.03, sides: 0.01 })],
    [
      'hair3',
      curly({ colour: linear('#463732'), height: 0.012, sides: 0.006, size: 0.014, triangles: 1700 }),
    ],
  ];
}

function womenswear(body: Body): Named[] {
  const below = (colour: string, cut = JEANS) => [trousers(body, linear(colour), cut)];
  // An outfit of nothing, for `withSkirt` to build on; its cover of 1 hides no skin.
  const none: Worn = { pieces: [], cover: () => 1 };
  const tube = tee(body, {
    colour: '#c8506a',
    cut: { sleeve: 0, hem: 1.0, neck: [0.105, 0.03], folds: 0.4 },
  });
  // The waist at 1.08 lies above the tube's hem at 1.0, and both have one colour, so the two
  // pieces pass for a single dress.
  const skirt = withSkirt(body, none, {
    colour: '#c8506a',
    length: 0.1,
    flare: 0.165,
    skin: '#ffffff',
    waist: 1.08,
  });
  // Of what `withSkirt` returns only the pieces named `skirt` are used, since the body parts bring
  // their own skin. Under another name the skirt would silently go missing from `tube_dress`.
  return [
    ['trousers', below('#5b5468', { thigh: 0.014, knee: 0.024, hem: 0.034, length: 0.05 })],
    ['tight_jeans', below('#5b7ba6', { thigh: 0.006, knee: 0.006, hem: 0.008, length: 0.085 })],
    ['tube_dress', [...tube.pieces, ...skirt.pieces.filter((piece) => piece.name === 'skirt')]],
    named(
      'sportsuit',
      tee(body, {
        colour: '#3fa79a',
        trim: '#2b7f75',
        cut: { ease: 0.008, sleeve: 0.48, cuff: 0.006, drape: 0.1, folds: 0.5 },
      }),
    ),
    named(
      'strap_tank_top',
      tee(body, { colour: '#f2b84b', cut: { ease: 0.008, sleeve: 0, neck: [0.09, 0.03], drape: 0.15 } }),
    ),
    named(
      'tank_top',
      tee(body, { colour: '#fdfaf3', cut: { ease: 0.009, sleeve: 0, neck: [0.072, 0.02], drape: 0.2 } }),
    ),
    ['hair1', longHair({ colour: linear('#633a27'), end: 1.47, volume: 1.1 })],
    ['hair2', bun(linear('#8a5a34'))],
    ['hair3', longHair({ colour: linear('#5a4036'), end: 1.36, waves: 0.0055 })],
  ];
}

/** The painted front of the head, lifted a little off the skin. */
function faceFilm(head: Field, shoulder: number): Mesh {
  const mesh = emptyMesh();
  const piece: Piece = {
    name: 'face',
    // Taking 0.0009 off the field moves its surface outwards by about a millimetre, which keeps
    // the film from lying in the same place as the skin.
    field: (x, y, z) => head(x, y, z) - 0.0009,
    box: { min: [-0.12, 1.48, 0.0], max: [0.12, 1.75, 0.16] },
    cell: 0.0038,
    triangles: 1500,
    region: 'head',
    colour: [1, 1, 1],
    chart: faceChart,
    lit: faceLight,
  };
  const shaped = shape(piece);
  const { positions: p, indices } = shaped.surface;
  const painted = (i: number) => {
    const at = [p[i * 3]!, p[i * 3 + 1]!, p[i * 3 + 2]!] as const;
    return faceChart(...at, normalAt(piece.field, ...at)) !== null;
  };
  const kept: number[] = [];
  // A triangle stays only if all three corners have a place in the texture; one corner off the
  // chart drops it. The rim of the film therefore lies just inside the painted area.
  for (let t = 0; t < indices.length; t += 3) {
    const corners = [indices[t]!, indices[t + 1]!, indices[t + 2]!];
    if (corners.every(painted)) kept.push(...corners);
  }
  // Only the indices are replaced. The positions keep their numbering, so the kept triangles still
  // point at the right corners.
  shaped.surface.indices = Uint32Array.from(kept);
  // A scene of 1 everywhere has no surface near, so the film is not darkened by the head right
  // beneath it.
  addPiece(mesh, shaped, { scene: () => 1, shoulder, detail: 1 });
  return mesh;
}

async function buildModular(
  build: Build,
  look: FaceLook,
  clothes: (body: Body) => Named[],
): Promise<Uint8Array> {
  const body = makeBody(build);
  const soft = build.sex === 'F';
  const head = headField(
    { jaw: soft ? 0.93 : 1, cheeks: 1, nose: soft ? 0.88 : 1, chin: soft ? 0.6 : 1 },
    body.skin,
  );
  const skin = bodyParts(body, head, linear(look.skin));
  // Shaped from all skin parts before the first mesh is made, because every part needs the whole
  // body around it.
  const shaded = sceneOf(skin.flatMap(([, pieces]) => pieces.map(shape)));
  const parts: Part[] = [...skin, ...clothes(body)].map(([name, pieces]) => {
    const mesh = emptyMesh();
    for (const piece of pieces) {
      // Charts for hair strands point into the right half of the texture, which `paintFeatures`
      // leaves empty, so no piece may keep its chart here.
      const { chart: _chart, ...bare } = piece;
      const shaped = shape(bare);
      // The name decides the shading: a garment called like a skin part, such as `chest`, would be
      // shaded against the bare body instead of itself.
      const own = skin.some(([each]) => each === name) ? shaded : sceneOf([shaped]);
      addPiece(mesh, shaped, { scene: own, shoulder: build.shoulder, detail: 0.8 });
    }
    return { name, mesh };
  });
  return writeModel({
    parts,
    skeleton: makeSkeleton(build.shoulder),
    size: build.size,
    texture: await paintFeatures(look),
    decal: { name: 'face', mesh: faceFilm(head, build.shoulder), bone: 'Head' satisfies BoneName },
  });
}

export const buildMale = () =>
  buildModular(
    MAN,
    { skin: '#e0a983', iris: '#5b3a20', brows: '#3f2a1e', browWeight: 1.25, blush: 0.5 },
    menswear,
  );
export const buildFemale = () =>
  buildModular(
    WOMAN,
    { skin: '#e6b391', iris: '#5b3a20', brows: '#3f2a1e', lashes: 1, lips: '#c2544f', blush: 0.6 },
    womenswear,
  );
