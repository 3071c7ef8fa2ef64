/*
 * Draws a cup, a ball and a table as SVG and hands them over as pictures that are yet to be
 * encoded. Within a drawing later parts cover earlier ones, so their order matters. The table's
 * edges stand in `FAR` and `NEAR`; planks, knots, clipping and outline all take their places from
 * these and move together.
 */
import type { Sharp } from 'sharp';
import { drawn, INK } from '../kit/draw';

/** A cup as one sees it across a table, with something to drink in it. */
export function drawCup(): Sharp {
  // The last argument is the width in pixels, here twice the units; the height follows, at 192.
  return drawn(
    78,
    96,
    `<defs>
      <linearGradient id="side"><stop offset="0" stop-color="#8f1f0d"/><stop offset="0.3" stop-color="#ef5b3d"/>
        <stop offset="0.55" stop-color="#d63f22"/><stop offset="1" stop-color="#7d1708"/></linearGradient>
      <linearGradient id="drink" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#a85a06"/><stop offset="1" stop-color="#ffc43a"/></linearGradient>
    </defs>
    <ellipse cx="39" cy="88" rx="27" ry="7" fill="#0b1533" fill-opacity="0.45"/>
    <path d="M3 19 13 82c1 9 51 9 52 0L75 19z" fill="url(#side)"/>
    <path d="M8.500 48c10 8 51 8 61 0M11 63c10 7 46 7 56 0" fill="none" stroke="#fff" stroke-opacity="0.25" stroke-width="2"/>
    <ellipse cx="39" cy="19" rx="37" ry="17" fill="#fff"/>
    <ellipse cx="39" cy="20" rx="32" ry="13.500" fill="#b9321a"/>
    <path d="M8 23a32 13.500 0 0 0 62 0c-8-9-54-9-62 0z" fill="url(#drink)"/>
    <path d="M18 25c7-4 14-4 20-4" fill="none" stroke="#fff" stroke-opacity="0.7" stroke-width="2" stroke-linecap="round"/>`,
    156,
  );
}

export function drawBall(): Sharp {
  return drawn(
    64,
    64,
    `<defs><radialGradient id="ball" cx="0.36" cy="0.3" r="0.75">
      <stop offset="0" stop-color="#fff"/><stop offset="0.6" stop-color="#fff1d6"/><stop offset="1" stop-color="#e39b2d"/>
    </radialGradient></defs>
    <circle cx="32" cy="32" r="30" fill="url(#ball)"/>
    <path d="M9 44c14 7 32 7 46 0" fill="none" stroke="#c77a08" stroke-opacity="0.45" stroke-width="2"/>`,
  );
}

const [WIDTH, HEIGHT] = [400, 640];
/** The table's edges, from the far end to the near one. */
const [FAR, NEAR] = [
  { y: 34, x: 52 },
  { y: 636, x: 4 },
];

/** A long table of planks, seen from its end. */
export function drawTable(): Sharp {
  const planks = 7;
  // A place across the table at one of its ends, from 0 at the left edge to 1 at the right. The
  // middle is 200 at both ends, but a quarter is 126 at the far one and 102 at the near one.
  const at = (part: number, end: typeof FAR) => end.x + part * (WIDTH - 2 * end.x);
  const boards = Array.from({ length: planks }, (_, i) => {
    const [a, b] = [i / planks, (i + 1) / planks];
    // Four tones in turn, so no two neighbouring planks match.
    const tone = ['#a9683a', '#b57243', '#a06033', '#b06d3d'][i % 4];
    return `<path d="M${at(a, FAR)} ${FAR.y}L${at(b, FAR)} ${FAR.y} ${at(b, NEAR)} ${NEAR.y} ${at(a, NEAR)} ${NEAR.y}z" fill="${tone}" stroke="#6f3f1d" stroke-width="1.500"/>`;
  });
  const knots = Array.from({ length: 9 }, (_, i) => {
    // Looks scattered, yet is the same each time: the remainders go 0, 18, 17 and on down to 11,
    // which gives parts from 0.035 to 0.935.
    const part = (((i * 37) % 19) + 0.7) / 20;
    const y = 80 + i * 62;
    // Follows the slant of the planks. Knot 1 has part 0.935 and `y` 142, about 0.18 of the way
    // down, which moves it from 328.8 to 336.3.
    const x = at(part, FAR) + ((at(part, NEAR) - at(part, FAR)) * (y - FAR.y)) / (NEAR.y - FAR.y);
    return `<ellipse cx="${x}" cy="${y}" rx="4" ry="9" fill="#7d4a26" fill-opacity="0.5"/>`;
  });
  // The lamp's light fills the whole ground, so it is clipped to the table. The outline comes
  // after the clipped group, or it would lose its outer half.
  return drawn(
    WIDTH,
    HEIGHT,
    `<defs>
      <radialGradient id="lamp" cx="0.5" cy="0.22" r="0.75"><stop offset="0" stop-color="#ffe7b0" stop-opacity="0.55"/><stop offset="0.6" stop-color="#ffb61e" stop-opacity="0.08"/><stop offset="1" stop-color="${INK.noite}" stop-opacity="0.5"/></radialGradient>
      <clipPath id="top"><path d="M${FAR.x} ${FAR.y}H${WIDTH - FAR.x}L${WIDTH - NEAR.x} ${NEAR.y}H${NEAR.x}z"/></clipPath>
    </defs>
    <g clip-path="url(#top)">${boards.join('')}${knots.join('')}
      <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#lamp)"/></g>
    <path d="M${FAR.x} ${FAR.y}H${WIDTH - FAR.x}L${WIDTH - NEAR.x} ${NEAR.y}H${NEAR.x}z" fill="none" stroke="#5a3216" stroke-width="5" stroke-linejoin="round"/>
    <path d="M${FAR.x + 3} ${FAR.y + 3}H${WIDTH - FAR.x - 3}" stroke="#ffe0a8" stroke-opacity="0.7" stroke-width="2"/>`,
    800,
  );
}
