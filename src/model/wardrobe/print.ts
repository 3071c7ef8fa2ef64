/*
 * Each function returns SVG markup for a garment's front: a ground of cloth 512 by 432 units, then
 * the motif on top. Motifs in the middle are centred on 256, and colours go into the markup as
 * they are given.
 */
import { mixHex } from './colour';

/** Drawings for the front of a garment, in a square of 512 units: 1 unit is about a millimetre. */

const cloth = (colour: string) => `<rect width="512" height="432" fill="${colour}"/>`;

/** Even stripes, read by height alone. */
export function stripesPrint(base: string, stripe: string, count = 15, share = 0.42): string {
  // With the defaults a step is 28.8 units, of which the stripe takes the upper 12.1 and the cloth
  // the rest.
  const step = 432 / count;
  return (
    cloth(base) +
    Array.from(
      { length: count },
      (_, i) => `<rect y="${i * step}" width="512" height="${step * share}" fill="${stripe}"/>`,
    ).join('')
  );
}

/** A button strip with a chest pocket. */
export function buttonsPrint(colour: string, button = '#fffdf8', pocket = true): string {
  const line = mixHex(colour, '#1a1420', 0.3);
  const buttons = [104, 156, 208, 260, 312, 364, 416].map(
    (y) =>
      `<circle cx="256" cy="${y}" r="5.4" fill="${button}" stroke="${line}" stroke-width="1.6"/><circle cx="256" cy="${y}" r="1.5" fill="${line}"/>`,
  );
  const patch = pocket
    ? `<path d="M306 168 h62 v56 l-31 14 l-31 -14 z" fill="none" stroke="${line}" stroke-width="2.4"/><path d="M306 180 h62" stroke="${line}" stroke-width="1.6"/>`
    : '';
  return `${cloth(colour)}<path d="M242 0 V432 M270 0 V432" stroke="${line}" stroke-width="2"/>${buttons.join('')}${patch}`;
}

/** A sun over waves. */
export function sunPrint(base: string, warm: string, cool: string): string {
  // Each `t` mirrors the curve before it, so one `q` is enough for crests and troughs by turns.
  // Four pieces of 30 run from 196 to 316, evenly around 256.
  const waves = [0, 1, 2]
    .map(
      (i) =>
        `<path d="M196 ${262 + i * 17} q15 -13 30 0 t30 0 t30 0 t30 0" fill="none" stroke="${cool}" stroke-width="7" stroke-linecap="round"/>`,
    )
    .join('');
  return `${cloth(base)}<path d="M206 244 a50 50 0 0 1 100 0 z" fill="${warm}"/>${waves}`;
}

/** A simple leaf on the chest. */
export function leafPrint(base: string, leaf: string): string {
  // The veins are drawn in the cloth's colour, so they look cut out of the leaf.
  return `${cloth(base)}<g transform="translate(256 222) rotate(38)"><path d="M0 -58 C44 -26 40 30 0 58 C-40 30 -44 -26 0 -58 Z" fill="${leaf}"/><path d="M0 -40 V70 M0 -14 L19 -28 M0 -14 L-19 -28 M0 12 L23 -6 M0 12 L-23 -6 M0 36 L17 22 M0 36 L-17 22" stroke="${base}" stroke-width="4.5" stroke-linecap="round" fill="none"/></g>`;
}

/** Three angled blocks across the chest. */
export function blocksPrint(base: string, a: string, b: string): string {
  // The second band starts on the lower edge of the first, at 226 on the left and 176 on the
  // right; move both together.
  return `${cloth(base)}<path d="M0 170 L512 120 V176 L0 226 Z" fill="${a}"/><path d="M0 226 L512 176 V206 L0 256 Z" fill="${b}"/>`;
}

export const plainPrint = cloth;

export const heartPrint = (base: string, heart: string): string =>
  `${cloth(base)}<path d="M256 272 C196 226 204 168 236 168 C248 168 254 178 256 186 C258 178 264 168 276 168 C308 168 316 226 256 272 Z" fill="${heart}"/>`;

export function starPrint(base: string, star: string): string {
  // Ten corners, 36 degrees apart, alternate between radius 58 and 26. The first is a tip straight
  // up, at 256.0,160.0; the cosine is subtracted because height counts downward.
  const points = Array.from({ length: 10 }, (_, i) => {
    const [r, a] = [i % 2 ? 26 : 58, (i * Math.PI) / 5];
    return `${(256 + r * Math.sin(a)).toFixed(1)},${(218 - r * Math.cos(a)).toFixed(1)}`;
  });
  // The outline in the star's own colour rounds its tips and adds 5 units all around.
  return `${cloth(base)}<polygon points="${points.join(' ')}" fill="${star}" stroke="${star}" stroke-width="10" stroke-linejoin="round"/>`;
}
