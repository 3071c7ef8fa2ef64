/*
 * Turns a look into SVG markup, built up as plain strings. Places on the head are given in metres
 * and converted to texture units by `face`; `path` does the same for whole outlines in
 * millimetres, mirrored for the other side. The functions for single features each return a
 * fragment, `drawFace` stacks these in paint order, and `drawTexture` puts the result beside the
 * garment's print and the hair strands. Fragments name filters by id, so a drawing made from
 * `drawFace` alone needs `FILTERS` in its own defs.
 */
import { mixHex } from './colour';

/** Where the eyes are on a head of natural size, in metres. */
export const EYE = { x: 0.0345, y: 1.604 } as const;

/** The painted texture: the face on the left half, the front of the upper garment on the right one. */
export const SIDE = 512;

/** The square of the face that is painted, in metres. */
export const FACE = { left: -0.095, top: 1.695, size: 0.19 } as const;
/**
 * Only the three colours are required. Each drawing function fills in its own default for the
 * rest, so a field left out isn't the same as 0: no `blush` means 0.6, no `smile` means 1.3.
 */
export interface FaceLook {
  readonly skin: string;
  readonly iris: string;
  readonly brows: string;
  readonly lips?: string;
  /** 0 none, 1 clearly seen. */
  readonly lashes?: number;
  readonly blush?: number;
  readonly freckles?: boolean;
  readonly browWeight?: number;
  /** Ends of the brows: above 0 raised outward, below 0 lowered. */
  readonly browTilt?: number;
  /**
   * Scales how high the corners of the mouth sit; 0 leaves them level with its centre, below 0
   * they drop.
   */
  readonly smile?: number;
  /** Shows the lines of a long life: 0 none, 1 clearly seen. */
  readonly age?: number;
  readonly eyelid?: string;
}

/**
 * Metres to texture units. Height is turned round, since metres count upward and the image
 * downward: (0, 1.6) lands on (256, 256), the middle of the square. Nothing is clamped, so a place
 * outside `FACE` gives units outside 0 to 512.
 */
export const face = (x: number, y: number): [number, number] => [
  ((x - FACE.left) / FACE.size) * SIDE,
  ((FACE.top - y) / FACE.size) * SIDE,
];

/** The open mouth is drawn over the forehead, which needs no paint of its own. */
export const MOUTH = { left: 172, top: 2, scale: 0.52 } as const;

/** Lips around teeth and tongue, 320 by 170 units. */
function openMouth(look: FaceLook): string {
  const lip = look.lips ?? mixHex(look.skin, '#a8322e', 0.36);
  // Transforms work from right to left: shift by (40, 10), shrink to 0.52, then move to the place
  // in `MOUTH`. The 320 by 170 units thus cover about 172 to 338 across and 2 to 90 down, which
  // ends above the brows.
  return `<g transform="translate(${MOUTH.left} ${MOUTH.top}) scale(${MOUTH.scale}) translate(40 10)">
  <path d="M10 54 C50 26 92 8 108 14 C116 17 124 17 132 14 C148 8 190 26 230 54 C206 116 168 146 120 146 C72 146 34 116 10 54 Z" fill="${lip}"/>
  <clipPath id="inside"><path d="M26 56 C70 38 96 32 120 34 C144 32 170 38 214 56 C192 104 160 124 120 124 C80 124 48 104 26 56 Z"/></clipPath>
  <g clip-path="url(#inside)"><rect width="240" height="154" fill="#4a1218"/>
  <ellipse cx="120" cy="126" rx="56" ry="34" fill="#d9646a"/>
  <path d="M30 20 H210 V60 C180 72 60 72 30 60 Z" fill="#fffdf8"/></g></g>`;
}

/**
 * Texture units per metre, about 2695; for lengths such as a radius, which have no place to
 * convert.
 */
const PX = SIDE / FACE.size;
const EYE_SIZE = 1.24;
/**
 * Besides keeping the markup short, this avoids exponents: a tiny number printed as 1e-7 would not
 * be read whole by the pattern in `path`.
 */
const f = (v: number) => v.toFixed(2);

/** A path of points given in millimetres around (cx, cy) of the face; `s` mirrors it. */
const path = (cx: number, cy: number, s: number, steps: string, size = 1): string =>
  steps.replace(/(-?[\d.]+),(-?[\d.]+)/g, (_, x: string, y: string) => {
    // `s` multiplies after `cx` is added, so the whole feature moves to the other side of the
    // nose, not just its outline. For the eye's 'M-15,-3' at size 1.24 this gives 298.85,255.25,
    // and 213.15,255.25 when mirrored. Every pair is taken as an absolute place, so the steps need
    // capital commands and pairs written with a comma and no space; single numbers, as after H or
    // V, would pass unconverted.
    const [u, v] = face(s * (cx + (Number(x) * size) / 1000), cy + (Number(y) * size) / 1000);
    return `${f(u)},${f(v)}`;
  });

function eye(look: FaceLook, s: number): string {
  // Ids hold for the whole SVG document. Without a suffix for each side both eyes would refer to
  // the same clip and gradient.
  const id = s > 0 ? 'l' : 'r';
  const at = (steps: string) => path(EYE.x, EYE.y, s, steps, EYE_SIZE);
  // The iris sits 0.6 mm nearer the nose and 0.6 mm higher than the eye's centre; multiplying by
  // `s` last keeps the shift inward on both sides.
  const [cx, cy] = face(s * (EYE.x - 0.0006), EYE.y + 0.0006);
  const r = 0.0088 * EYE_SIZE * PX;
  const dark = mixHex(look.iris, '#0a0604', 0.72);
  const light = mixHex(look.iris, '#ffe9c8', 0.32);
  const line = mixHex(look.brows, '#150c0a', 0.75);
  const lashes = look.lashes ?? 0;
  const opening = at(
    'M-15,-3 C-11,5.5 -5,9.6 1.5,9.4 C8,9.2 13.2,5.2 16,0.6 C12,-5.4 7,-8.6 0.5,-8.7 C-6,-8.8 -11.5,-6.6 -15,-3 Z',
  );
  // Runs along the upper edge of `opening` with the same curve points, so a change to one needs
  // the other. It is drawn twice: wide and blurred inside the clip as the lid's shadow, then
  // narrow on top as the lash line.
  const upper = at('M-15.4,-3.4 C-11,5.5 -5,9.6 1.5,9.4 C8,9.2 13.2,5.2 16.6,0.2');
  const lid = at('M-13.6,2.6 C-9,10.4 -3,13.4 3,13 C9,12.6 13.6,9.4 16.8,5.2');
  const lower = at('M-12,-5.2 C-7,-8.4 -3,-9.2 1,-9.1 C7,-9 12,-5.6 15.6,0');
  // The tip moves out and up with the lashes: from 16.5,0.5 at 0 to 20.1,4.9 at 1.
  const flick = at(
    `M10,6.8 C14,4.4 16,2 ${16.5 + lashes * 3.6},${0.5 + lashes * 4.4} C17,0.2 16.4,-0.8 15.6,-0.4 Z`,
  );
  // Later shapes cover earlier ones: the lid's soft colour, the white, the clipped iris, then the
  // lines that hide the clip's hard edge. The two white glints are offset without `s`, so the
  // light falls from the same side in both eyes.
  return `
  <defs>
    <clipPath id="open${id}"><path d="${opening}"/></clipPath>
    <radialGradient id="iris${id}" cx="50%" cy="68%" r="62%">
      <stop offset="0" stop-color="${light}"/><stop offset="0.6" stop-color="${look.iris}"/><stop offset="1" stop-color="${dark}"/>
    </radialGradient>
  </defs>
  <path d="${at('M-18,-3 C-12,9 -5,14 2,14 C10,14 16,8 20,1 C14,-10 6,-13 0,-13 C-8,-13 -14,-9 -18,-3 Z')}" fill="${look.eyelid ?? mixHex(look.skin, '#7a2f22', 0.3)}" opacity="0.34" filter="url(#soft)"/>
  <path d="${opening}" fill="#fbf8f4"/>
  <g clip-path="url(#open${id})">
    <circle cx="${f(cx)}" cy="${f(cy)}" r="${f(r)}" fill="url(#iris${id})" stroke="${dark}" stroke-width="2.6"/>
    <circle cx="${f(cx)}" cy="${f(cy)}" r="${f(r * 0.47)}" fill="#0d0808"/>
    <path d="${upper}" fill="none" stroke="#2a1a22" stroke-opacity="0.26" stroke-width="12" filter="url(#softer)"/>
    <circle cx="${f(cx + r * 0.36)}" cy="${f(cy - r * 0.42)}" r="${f(r * 0.27)}" fill="#fff"/>
    <circle cx="${f(cx - r * 0.38)}" cy="${f(cy + r * 0.42)}" r="${f(r * 0.13)}" fill="#fff" opacity="0.75"/>
  </g>
  <path d="${lower}" fill="none" stroke="${mixHex(look.skin, '#3a140c', 0.5)}" stroke-width="1.6" opacity="0.6"/>
  <path d="${lid}" fill="none" stroke="${mixHex(look.skin, '#3a140c', 0.55)}" stroke-width="2" stroke-linecap="round" opacity="0.55"/>
  <path d="${upper}" fill="none" stroke="${line}" stroke-width="${f(4 + lashes * 1.9)}" stroke-linecap="round"/>
  <path d="${flick}" fill="${line}"/>`;
}

function brow(look: FaceLook, s: number): string {
  const w = look.browWeight ?? 1;
  const t = look.browTilt ?? 0;
  const at = (steps: string) => path(EYE.x, EYE.y + 0.0255, s, steps, 1.12);
  // The weight scales the heights, while the tilt is added only from the middle outward and counts
  // double at the outer end: a tilt of 0.8 moves that end from -2 to -0.4, and the inner end stays
  // put.
  const shape = at(
    `M-14,${f(-1.2 * w)} C-13.5,${f(2 * w)} -10,${f(2.8 * w)} -6,${f(3.6 * w)} C2,${f(5.2 * w + t)} 11,${f(4.6 * w + t)} 18.5,${f(-2 + t * 2)} C11,${f(1.8 + t)} 3,${f(1.2 + t)} -5,${f(-0.6 * w)} C-9,${f(-1.6 * w)} -12,${f(-2 * w)} -14,${f(-1.2 * w)} Z`,
  );
  return `<path d="${shape}" fill="${look.brows}" opacity="0.94"/>`;
}

function mouth(look: FaceLook): string {
  const s = look.smile ?? 1.3;
  const lip = look.lips ?? mixHex(look.skin, '#a3352f', 0.46);
  const dark = mixHex(lip, '#3a0d0c', 0.62);
  const y = 1.5475;
  const at = (steps: string) => path(0, y, 1, steps, 1.28);
  // Height of the corners in millimetres before the 1.28 enlargement: 3.38 for the default smile.
  const c = f(2.6 * s);
  const upper = at(
    `M-21,${c} C-13,3 -6,6.2 -2.6,5.4 C-1,5 1,5 2.6,5.4 C6,6.2 13,3 21,${c} C12,-0.6 6,-1.2 0,-1.2 C-6,-1.2 -12,-0.6 -21,${c} Z`,
  );
  // Meets the upper lip at the same -1.2 in the middle; different heights there would open a gap
  // or an overlap. The dark line drawn later covers the seam and reaches a little past both
  // corners.
  const lower = at(
    `M-19,${f(2 * s)} C-12,-0.8 -6,-1.2 0,-1.2 C6,-1.2 12,-0.8 19,${f(2 * s)} C13,-6.6 7,-9.2 0,-9.2 C-7,-9.2 -13,-6.6 -19,${f(2 * s)} Z`,
  );
  const line = at(`M-22.5,${f(3.6 * s)} C-14,-0.6 -7,-1.3 0,-1.3 C7,-1.3 14,-0.6 22.5,${f(3.6 * s)}`);
  const [gx, gy] = face(0.002, y - 0.0048);
  return `
  <path d="${lower}" fill="${mixHex(lip, '#ffd9c8', 0.1)}"/>
  <path d="${upper}" fill="${mixHex(lip, '#4a1512', 0.12)}"/>
  <ellipse cx="${f(gx)}" cy="${f(gy)}" rx="17" ry="4" fill="#fff" opacity="0.2" filter="url(#soft)"/>
  <path d="${line}" fill="none" stroke="${dark}" stroke-width="3" stroke-linecap="round"/>
  <path d="${at('M-9,-13.4 C-4,-15 4,-15 9,-13.4')}" fill="none" stroke="${mixHex(look.skin, '#5a1c10', 0.4)}" stroke-width="5" opacity="0.3" filter="url(#soft)"/>`;
}

function freckles(look: FaceLook): string {
  const colour = mixHex(look.skin, '#8a3c12', 0.5);
  // A fixed seed puts the freckles in the same places at every drawing. Each freckle takes five
  // numbers in a set order, so one more or one fewer call to `next` shifts all that follow.
  let seed = 7;
  const next = () => (seed = (seed * 16807) % 2147483647) / 2147483647;
  return Array.from({ length: 34 }, () => {
    // The sum of two draws less 1 lies between -1 and 1 and is mostly near 0, so freckles gather
    // around the nose and thin out towards 56 mm on either side.
    const x = (next() + next() - 1) * 0.056;
    const [u, v] = face(x, 1.586 + (next() - 0.5) * 0.02 + Math.abs(x) * 0.1);
    return `<circle cx="${f(u)}" cy="${f(v)}" r="${f(1 + next() * 1.5)}" fill="${colour}" opacity="${f(0.35 + next() * 0.35)}"/>`;
  }).join('');
}

function cheeks(look: FaceLook): string {
  const [x, y] = face(0.049, 1.578);
  const [x2] = face(-0.049, 1.578);
  const colour = mixHex(look.skin, '#e0362e', 0.5);
  // The default blush gives an opacity of 0.25, and 0 makes all three patches invisible.
  const opacity = f(0.42 * (look.blush ?? 0.6));
  const [nx, ny] = face(0, 1.5845);
  return `
  <ellipse cx="${f(x)}" cy="${f(y)}" rx="46" ry="34" fill="${colour}" opacity="${opacity}" filter="url(#wide)"/>
  <ellipse cx="${f(x2)}" cy="${f(y)}" rx="46" ry="34" fill="${colour}" opacity="${opacity}" filter="url(#wide)"/>
  <ellipse cx="${f(nx)}" cy="${f(ny)}" rx="24" ry="17" fill="${colour}" opacity="${opacity}" filter="url(#wide)"/>`;
}

/** Lines beside mouth and eyes. */
function years(look: FaceLook): string {
  const colour = mixHex(look.skin, '#5a1c10', 0.42);
  const side = (s: number) =>
    [
      path(0.0225, 1.567, s, 'M0,3 C5,-1 7.5,-6 8,-12'),
      path(EYE.x, EYE.y, s, 'M-10,-15 C-4,-18 5,-18 12,-13'),
      path(EYE.x + 0.024, EYE.y, s, 'M0,3 L6,6 M0.5,-1 L7,-1.5'),
    ].map(
      (d) =>
        `<path d="${d}" fill="none" stroke="${colour}" stroke-width="3.4" stroke-linecap="round" opacity="${f(0.4 * (look.age ?? 0))}" filter="url(#fold)"/>`,
    );
  return [...side(1), ...side(-1)].join('');
}

/** The face as a drawing, one unit a pixel; a bare one has no skin behind its features. */
export function drawFace(look: FaceLook, bare = false): string {
  const nostril = (s: number) => {
    const [u, v] = face(s * 0.0068, 1.5755);
    return `<ellipse cx="${f(u)}" cy="${f(v)}" rx="6" ry="3" fill="${mixHex(look.skin, '#3a0f08', 0.62)}" opacity="0.55" filter="url(#soft)"/>`;
  };
  // Order is depth: skin first, then blush, lines and freckles, with the features over them. A
  // bare face leaves out the open mouth as well as the skin.
  return `
  ${bare ? '' : `<rect width="${SIDE}" height="${SIDE}" fill="${look.skin}"/>`}
  ${cheeks(look)}${look.age ? years(look) : ''}${look.freckles ? freckles(look) : ''}
  <ellipse cx="${f(face(0, 0)[0])}" cy="${f(face(0, 1.5865)[1])}" rx="10" ry="8" fill="#fff" opacity="0.22" filter="url(#softer)"/>
  <path d="${path(0, 1.5785, 1, 'M-12.5,7 C-12,0 -8,-2.5 -5,-2 C-3,-4.4 3,-4.4 5,-2 C8,-2.5 12,0 12.5,7')}" fill="none" stroke="${mixHex(look.skin, '#5a1c10', 0.45)}" stroke-width="5" opacity="0.5" filter="url(#soft)"/>
  ${nostril(1)}${nostril(-1)}${eye(look, 1)}${eye(look, -1)}${brow(look, 1)}${brow(look, -1)}${mouth(look)}${bare ? '' : openMouth(look)}`;
}

/** Fine light and dark lines side by side: what makes smooth hair look combed. */
function strands(): string {
  let seed = 20;
  const next = () => (seed = (seed * 16807) % 2147483647) / 2147483647;
  let x = 0;
  let out = '';
  // Each strand is at least 1.5 wide, so the loop ends; the last may reach past 448, where the
  // clip in `drawTexture` cuts it off.
  while (x < 448) {
    const width = 1.5 + next() * 6;
    // The power favours light strands: a draw of 0.5 gives 229, not the 216 of an even spread, and
    // none is darker than 177.
    const value = Math.round(255 - next() ** 1.6 * 78);
    // Drawn 0.6 wider than the step to the next one, so that no white gap shows between
    // neighbours.
    out += `<rect x="${f(x)}" y="0" width="${f(width + 0.6)}" height="64" fill="rgb(${value},${value},${value})"/>`;
    x += width;
  }
  return out;
}

/**
 * The wide blur needs a larger region than the default margin of a tenth on each side, or the
 * blush would end in straight edges.
 */
export const FILTERS = `
    <filter id="soft"><feGaussianBlur stdDeviation="2"/></filter>
    <filter id="fold"><feGaussianBlur stdDeviation="1.3"/></filter>
    <filter id="softer"><feGaussianBlur stdDeviation="4"/></filter>
    <filter id="wide" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="14"/></filter>
    <clipPath id="face"><rect width="${SIDE}" height="${SIDE}"/></clipPath>`;

/**
 * The whole texture of a figure. `print` is drawn in the garment's square, 512 by 432 units; below it lie the strands of
 * smooth hair and a white corner for everything that has its own colour.
 */
export function drawTexture(look: FaceLook, print = ''): string {
  // In the right half the print ends at 432 and the strands begin at 448, 448 wide, which leaves
  // 64 by 64 units of white in the lower corner. The strands are blurred sideways only, and
  // clipped outside the blur so that no grey runs into that corner.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIDE * 2}" height="${SIDE}">
  <defs>${FILTERS}
    <clipPath id="print"><rect width="${SIDE}" height="432"/></clipPath>
    <clipPath id="strands"><rect width="448" height="64"/></clipPath>
    <filter id="fine"><feGaussianBlur stdDeviation="0.8 0"/></filter>
  </defs>
  <rect width="${SIDE * 2}" height="${SIDE}" fill="#fff"/>
  <g clip-path="url(#face)">${drawFace(look)}</g>
  <g transform="translate(${SIDE} 0)" clip-path="url(#print)">${print}</g>
  <g transform="translate(${SIDE} 448)" clip-path="url(#strands)"><g filter="url(#fine)">${strands()}</g></g>
  </svg>`;
}
