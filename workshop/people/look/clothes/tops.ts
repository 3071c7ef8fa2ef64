/*
 * Makes the garments for the upper body, each as a list of pieces to be meshed and a cover field
 * for whatever lies beneath. Every garment merges its default cut with the one in its look, lets
 * makeTop shape the cloth, and adds collar, ribs or other details that follow the same surface. A
 * jacket goes around a finished Worn and rewrites its pieces, so the inner garment has to be made
 * first.
 */
import { blend, Box, Field, grow, limb, mirrored, ramp, smoothMax, strand, within } from '../../solid/field';
import { Chart, Piece } from '../../solid/piece';
import { Body, onArm } from '../body';
import { Colour, linear, shade } from '../../../../src/model/wardrobe/colour';
import { printChart } from '../paint';
import { makeTop, seam, Top, TopCut, WRIST } from './cloth';

const boxOf = (cut: TopCut): Box => {
  // Sleeves longer than 0.3 need room out to the wrist; shorter ones get a narrower box.
  const out = cut.sleeve > 0.3 ? 0.52 : 0.36;
  return { min: [-out, cut.hem - 0.03, -0.21], max: [out, 1.52, 0.23] };
};
const NECK_BOX: Box = { min: [-0.13, 1.33, -0.15], max: [0.13, 1.53, 0.14] };

/** What is worn on the upper body, and what it hides. */
export interface Worn {
  readonly pieces: Piece[];
  /**
   * Negative inside the garment, as with the other fields; garments are united by taking the
   * minimum.
   */
  readonly cover: Field;
}

const TEE: TopCut = { ease: 0.011, hem: 0.9, sleeve: 0.15, cuff: 0.013, neck: [0.064, 0.006], drape: 0.4 };
const LONG: TopCut = {
  ease: 0.014,
  hem: 0.9,
  sleeve: WRIST - 0.004,
  cuff: 0.01,
  neck: [0.063, 0.004],
  drape: 0.5,
};

/**
 * The extra settings are spread last and so override the defaults. A hem below 0.8 moves the piece
 * to the skirt region.
 */
const clothPiece = (
  top: Top,
  cut: TopCut,
  colour: Piece['colour'],
  triangles: number,
  extra: Partial<Piece> = {},
): Piece => ({
  name: 'top',
  field: top.field,
  box: boxOf(cut),
  cell: 0.0056,
  triangles,
  region: cut.hem < 0.8 ? 'skirt' : 'body',
  colour,
  ...extra,
});

const collarPiece = (field: Field, colour: Colour): Piece => ({
  name: 'collar',
  field,
  box: NECK_BOX,
  cell: 0.003,
  triangles: 420,
  region: 'body',
  colour,
});

/** Knitted ends of long sleeves and of the hem. */
function ribs(body: Body, top: Top, cut: TopCut, colour: Colour): Piece[] {
  // Each rib is a tube around the line where two fields are both zero. The cuff runs 6 mm before
  // the end of the sleeve. The hem's rib runs 12 mm above the hem, and its factor of 0.6 stretches
  // it to about 14 mm up and down.
  const sleeveEnd: Field = (x, y, z) => onArm(body.build, Math.abs(x), y, z)[0] - cut.sleeve + 0.006;
  return [
    {
      name: 'cuffs',
      field: seam(top.field, sleeveEnd, 0.0068),
      box: { min: [0.36, 0.9, -0.09], max: [0.52, 1.08, 0.06] },
      cell: 0.0042,
      triangles: 300,
      region: 'hand',
      colour,
      pair: true,
    },
    {
      name: 'hem',
      field: seam(top.field, (_x, y) => (y - cut.hem - 0.012) * 0.6, 0.0082),
      box: { min: [-0.25, cut.hem - 0.04, -0.22], max: [0.25, cut.hem + 0.05, 0.23] },
      cell: 0.0055,
      triangles: 420,
      region: cut.hem < 0.8 ? 'skirt' : 'body',
      colour,
    },
  ];
}

export interface TopLook {
  readonly colour: string;
  readonly trim?: string;
  /** The front carries the print of the texture. */
  readonly printed?: boolean;
  /** Or the texture's print runs all around as stripes. */
  readonly striped?: boolean;
  /**
   * Only the values given here replace those of the garment's own cut.
   */
  readonly cut?: Partial<TopCut>;
}

/** Stripes are read by height on the trunk and by length on the sleeves, so that they close around both. */
const stripes =
  (body: Body): Chart =>
  (x, y, z) => {
    const [along, , away] = onArm(body.build, Math.abs(x), y, z);
    // Beyond 45 mm along the arm, and not too far beneath its axis, a point counts as sleeve. On
    // the trunk y = 0.9 gives 0.6 and so a texture height of 0.48; on the sleeve a length of 0.15
    // gives 0.27 and so about 0.229. The other coordinate stays at 0.75, so the colour can't
    // change around the body.
    const at = along > 0.045 && away > -0.062 ? 0.12 + along : 1.5 - y;
    return [0.75, (0.03 + at * 0.95) * 0.8];
  };

const skinOf = (look: TopLook, body: Body): Partial<Piece> => {
  // The print wins if a look is both printed and striped.
  if (look.printed) return { chart: printChart };
  return look.striped ? { chart: stripes(body) } : {};
};

export function tee(body: Body, look: TopLook): Worn {
  const cut = { ...TEE, ...look.cut };
  const top = makeTop(body, cut);
  const colour = linear(look.colour);
  const trim = look.trim ? linear(look.trim) : shade(colour, 0.88);
  return {
    cover: top.field,
    pieces: [clothPiece(top, cut, colour, 1900, skinOf(look, body)), collarPiece(top.collar, trim)],
  };
}

export function sweater(body: Body, look: TopLook): Worn {
  const cut = { ...LONG, ...look.cut };
  const top = makeTop(body, cut);
  const colour = linear(look.colour);
  const trim = look.trim ? linear(look.trim) : shade(colour, 0.86);
  return {
    cover: top.field,
    pieces: [
      clothPiece(top, cut, colour, 2300, skinOf(look, body)),
      collarPiece(top.collar, trim),
      ...ribs(body, top, cut, trim),
    ],
  };
}

/** A sweater with a hood on the back, a pocket and two strings. */
export function hoodie(body: Body, look: TopLook): Worn {
  const cut: TopCut = {
    ...LONG,
    ease: 0.02,
    cuff: 0.014,
    drape: 0.7,
    neck: [0.066, 0.012],
    folds: 1.2,
    ...look.cut,
  };
  const top = makeTop(body, cut);
  const colour = linear(look.colour);
  const trim = look.trim ? linear(look.trim) : shade(colour, 0.86);
  // The strand climbs from the chest around the neck to the back, and the limb adds the part that
  // hangs lower behind. Both are mirrored and then blended into one body. The hood takes the place
  // of a collar piece.
  const hood = blend(
    0.03,
    mirrored(
      strand(
        [
          [0.024, 1.402, 0.078, 0.015],
          [0.062, 1.438, 0.036, 0.021],
          [0.086, 1.458, -0.026, 0.027],
          [0.062, 1.455, -0.086, 0.034],
          [0, 1.437, -0.118, 0.038],
        ],
        0.02,
      ),
    ),
    mirrored(limb([0.05, 1.4, -0.112], [0, 1.372, -0.128], 0.03, 0.034)),
  );
  // The pocket reaches from 0.945 to 1.085. Its half width is 118 mm up to y = 1.0 and narrows to
  // 76 mm at the top. Depth is ignored here; the piece below limits it to the front and lays it
  // 5.2 mm outside the cloth.
  const pocketShape: Field = (x, y) =>
    Math.max(0.945 - y, y - 1.085, Math.abs(x) - 0.118 + ramp(1.0, 1.085, y) * 0.042);
  const strings = mirrored(
    strand([
      [0.03, 1.408, 0.105, 0.0036],
      [0.034, 1.36, 0.1235, 0.0036],
      [0.033, 1.305, 0.1315, 0.0036],
      [0.033, 1.29, 0.133, 0.0056],
    ]),
  );
  return {
    cover: (x, y, z) => Math.min(top.field(x, y, z), hood(x, y, z)),
    pieces: [
      clothPiece(top, cut, colour, 2200, skinOf(look, body)),
      ...ribs(body, top, cut, trim),
      {
        name: 'hood',
        field: hood,
        box: { min: [-0.14, 1.32, -0.18], max: [0.14, 1.52, 0.11] },
        cell: 0.0055,
        triangles: 620,
        region: 'body',
        colour: shade(colour, 0.95),
      },
      {
        name: 'pocket',
        field: within(grow(top.field, 0.0052), (x, y, z) => Math.max(pocketShape(x, y, z), 0.03 - z), 0.006),
        box: { min: [-0.15, 0.92, 0.02], max: [0.15, 1.11, 0.2] },
        cell: 0.0055,
        triangles: 260,
        region: 'body',
        colour: shade(colour, 0.93),
      },
      {
        name: 'strings',
        field: strings,
        box: { min: [-0.06, 1.27, 0.06], max: [0.06, 1.42, 0.16] },
        cell: 0.0028,
        triangles: 160,
        region: 'body',
        colour: linear('#fdfaf4'),
      },
    ],
  };
}

/** Two collar leaves folded down around the neck. */
function shirtCollar(): Field {
  return (x, y, z) => {
    const front = z + 0.022;
    const r = Math.hypot(x, front * 0.95);
    // Runs from 0 at the back to 1 at the front, by direction and not by distance. The fallback
    // avoids a division by zero on the axis.
    const forward = ramp(-0.2, 0.9, front / (r || 1));
    // The leaf is 38 mm tall at the back, from 1.478 to 1.44, and 60 mm at the front, from 1.448
    // to 1.388.
    const top = 1.478 - forward * 0.03;
    const tip = 1.44 - forward * 0.052;
    const t = (top - y) / (top - tip);
    // The wall is a cone around the neck that widens downward: at the back its radius grows from
    // 60 mm at the fold to 79 mm at the tip.
    const wall = Math.abs(r - (0.06 + t * 0.019 + forward * 0.004)) * 0.92 - 0.0036;
    // Parts the two leaves in front, by 6 mm to each side at the fold and 24 mm at the tip. Behind
    // the neck -1 is used instead, which never wins the maximum, so the collar stays closed there.
    const gap = 0.006 + Math.max(0, t) * 0.018 - Math.abs(x);
    return smoothMax(smoothMax(wall, Math.max(y - top, tip - y) * 0.9, 0.003), front > 0 ? gap : -1, 0.003);
  };
}

/** A shirt with a folded collar; its buttons are part of the print. */
export function shirt(body: Body, look: TopLook): Worn {
  const cut = { ...LONG, ease: 0.012, neck: [0.06, 0.008] as const, ...look.cut };
  const top = makeTop(body, cut);
  const colour = linear(look.colour);
  const trim = look.trim ? linear(look.trim) : shade(colour, 0.95);
  // Takes the first entry of ribs, so the cuffs must stay first in that list. Their box is fixed
  // near the wrist, hence the test for long sleeves.
  const cuffs = cut.sleeve > 0.3 ? ribs(body, top, cut, trim).slice(0, 1) : [];
  return {
    cover: top.field,
    pieces: [
      clothPiece(top, cut, colour, 2200, skinOf(look, body)),
      collarPiece(shirtCollar(), trim),
      ...cuffs,
    ],
  };
}

/** A jacket worn open over another top. */
export function jacket(body: Body, under: Worn, look: TopLook & { lapels?: boolean }): Worn {
  const cut: TopCut = {
    ...LONG,
    ease: 0.024,
    hem: 0.86,
    cuff: 0.014,
    drape: 0.55,
    neck: [0.074, 0.02],
    ...look.cut,
  };
  const top = makeTop(body, cut);
  const colour = linear(look.colour);
  // Half the width of the opening: 16 mm between 1.08 and 1.14, widening to 66 mm at 1.44 and to
  // 56 mm at 0.86.
  const half = (y: number) => 0.016 + ramp(1.14, 1.44, y) * 0.05 + ramp(1.08, 0.86, y) * 0.04;
  // Limited to z above 0.02, otherwise the cut would also go through the back.
  const opening: Field = (x, y, z) => Math.max((Math.abs(x) - half(y)) * 0.95, 0.02 - z);
  const open: Field = (x, y, z) => smoothMax(top.field(x, y, z), -opening(x, y, z), 0.008);
  const lapel: Field = (x, y, z) => {
    // The lapel has no width below 1.12, reaches 40 mm at 1.2 and narrows to 30 mm from 1.42 up.
    const wide = 0.04 * ramp(1.12, 1.2, y) * (1 - ramp(1.36, 1.42, y) * 0.25);
    // A groove 8 mm high that slopes down outward, starting 20 mm from the edge of the opening. It
    // lowers the lapel from 5.8 mm above the cloth to 1.8 mm.
    const notch =
      Math.abs(y - 1.366 + Math.abs(x) * 0.25) < 0.004 && Math.abs(x) > half(y) + 0.02 ? 0.004 : 0;
    // Starts 4 mm inside the edge of the opening, so that the lapel wraps over it.
    const band = Math.max(half(y) - 0.004 - Math.abs(x), Math.abs(x) - half(y) - wide, 1.13 - y, 0.0 - z);
    return smoothMax(top.field(x, y, z) - 0.0058 + notch, band, 0.004);
  };
  const pieces: Piece[] = [{ ...clothPiece(top, cut, colour, 2300), name: 'jacket', field: open }];
  // Lapels are the default; only an explicit false leaves them out.
  if (look.lapels !== false)
    pieces.push({
      name: 'lapels',
      field: lapel,
      box: { min: [-0.14, 1.1, -0.01], max: [0.14, 1.5, 0.2] },
      cell: 0.0045,
      triangles: 420,
      region: 'body',
      colour: look.trim ? linear(look.trim) : shade(colour, 0.9),
    });
  // The inner pieces get fewer triangles, since much of them is hidden: a tee goes from 1900 to
  // 950, its collar from 420 to 378. Their `under` is the opened jacket and not the whole top,
  // because what lies in the opening has to remain visible.
  return {
    // The inner cover is needed too, as the jacket alone leaves the front open.
    cover: (x, y, z) => Math.min(open(x, y, z), under.cover(x, y, z)),
    pieces: [
      ...under.pieces.map((piece) => ({
        ...piece,
        triangles: Math.round(piece.triangles * (piece.name === 'collar' ? 0.9 : 0.5)),
        under: open,
        underBy: 0.003,
      })),
      ...pieces,
    ],
  };
}
