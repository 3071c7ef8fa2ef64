/** Shapes with a clear outline, on a ground of 64 units. White: particles bring their own colour. */
const INK = '#2b2b33';

/**
 * Corners of a polygon, by turns on the outer and the inner radius. Their middle is at 33
 * downwards, not 32, as a star of five points reaches less far down than up: with a radius of 27,
 * from 6 to about 54.8.
 */
const star = (points: number, outer: number, inner: number) =>
  Array.from({ length: points * 2 }, (_, i) => {
    // Corners are 36° apart for five points. Taking off 0.5 puts the first at the top, since y
    // grows downwards.
    const [radius, angle] = [i % 2 ? inner : outer, (i / points - 0.5) * Math.PI];
    return `${(32 + radius * Math.cos(angle)).toFixed(2)} ${(33 + radius * Math.sin(angle)).toFixed(2)}`;
  }).join(' ');

const white = (shape: string) => `<g fill="#fff">${shape}</g>`;
/** Drawn as in a comic: a dark line around it, and a shade on one side. */
export const toon = (shape: string) =>
  `<g fill="#fff" stroke="${INK}" stroke-width="4" stroke-linejoin="round" stroke-linecap="round">${shape}</g>`;
const line = (path: string, width: number) =>
  `<path d="${path}" fill="none" stroke="#fff" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * `body` is drawn once, for the arm that points up from the middle. With a count of 6, its copies
 * stand at 0°, 60° and so on to 300°.
 */
const around = (count: number, body: string) =>
  Array.from(
    { length: count },
    (_, i) => `<g transform="rotate(${(360 / count) * i} 32 32)">${body}</g>`,
  ).join('');

const STAR = `<polygon points="${star(5, 27, 12.5)}" stroke-linejoin="round"/>`;
const PLUS = '<path d="M25 8h14v17h17v14H39v17H25V39H8V25h17z"/>';
const HEART = '<path d="M32 56C12 42 6 31 8 21c2-11 17-14 24-3 7-11 22-8 24 3 2 10-4 21-24 35z"/>';

/**
 * With `evenodd`, what lies inside the outline a second time becomes a hole: eyes, nose and the
 * slots between the teeth. Each eye takes two half arcs, as one arc can't end where it starts.
 */
const skull = `<path fill-rule="evenodd" d="M32 6C17 6 8 16 8 29c0 8 4 13 9 16v8c0 3 2 5 5 5h20c3 0 5-2 5-5v-8c5-3 9-8 9-16C56 16 47 6 32 6z
  M22 24a6.5 7 0 1 1 0 14 6.5 7 0 1 1 0-14zM42 24a6.5 7 0 1 1 0 14 6.5 7 0 1 1 0-14zM32 38l4 8h-8z
  M26 51h2v7h-2zM31 51h2v7h-2zM36 51h2v7h-2z"/>`;

const feather = `<path d="M55 5C41 5 27 12 19 24l4 1-7 5c-2 4-3 8-3 12l5-2-5 7-6 12 3 1 7-12c6 1 12-1 17-4l-3-3 8-1c4-4 7-8 9-13l-5-1 7-3c3-7 4-13 4-18z"/>
  <path d="M12 52C20 37 32 23 47 12" fill="none" stroke="#000" stroke-opacity="0.3" stroke-width="1.8" stroke-linecap="round"/>`;

/**
 * The highlight grows with `r`, while the rim stays 1.8 wide. For a radius of 10 it runs from 6
 * left and 1.5 above the middle to 1 left and 6.5 above.
 */
const bubble = (x: number, y: number, r: number) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="#fff" fill-opacity="0.14" stroke="#fff" stroke-width="1.8"/>
  <path d="M${x - r * 0.6} ${y - r * 0.15}a${r * 0.62} ${r * 0.62} 0 0 1 ${r * 0.5}-${r * 0.5}" fill="none" stroke="#fff" stroke-width="${r * 0.17}" stroke-linecap="round"/>`;

/**
 * Each key becomes a file name in the build. Outlines keep some distance from the sides, as the
 * toon line adds 2 units outwards.
 */
export const shapes: Record<string, string> = {
  star: white(STAR),
  'star-toon': toon(STAR),
  plus: white(PLUS),
  'plus-toon': toon(PLUS),
  moon: white('<path d="M41 7a26 26 0 1 0 14 38A23 23 0 0 1 41 7z"/>'),
  raindrop:
    white('<path d="M32 5c10 15 17 24 17 35a17 17 0 0 1-34 0C15 29 22 20 32 5z"/>') +
    '<path d="M22 41a10 10 0 0 0 7 9" fill="none" stroke="#000" stroke-opacity="0.2" stroke-width="3" stroke-linecap="round"/>',
  'leaf-toon': toon(
    '<path d="M54 9C26 8 9 20 11 40c0 5 2 9 4 11 22 6 41-11 39-42z"/><path d="M8 57 40 24M21 44V31M21 44l14 1" fill="none"/>',
  ),
  snowflake: around(6, line('M32 32V8M25 13l7 7 7-7', 4)),
  'snowflake-detailed':
    around(6, line('M32 32V5M27 7l5 5 5-5M24 13l8 8 8-8M27 23l5 5 5-5', 2.2)) +
    '<circle cx="32" cy="32" r="4" fill="#fff"/>',
  feather: white(feather),
  skull: white(skull),
  heart: white(HEART),
  square: white('<rect x="8" y="8" width="48" height="48"/>'),
  bubbles: bubble(24, 38, 17) + bubble(48, 22, 10.5) + bubble(47, 49, 6.5) + bubble(26, 11, 5),
};
