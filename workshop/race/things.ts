/*
 * Holds the drawings that stand beside the track, as SVG text built once when the module loads.
 * Small helpers draw one tyre, flag, step or chequered field, and the exported pieces repeat them
 * at fixed distances. Their measures fit the boxes of the sprite sheet, which cuts off what goes
 * beyond.
 */
import { INK } from '../kit/draw';

/**
 * As tall as the distance between tyres in a stack, 25, so they touch. The sixth one up starts at
 * 130 − 125 = 5.
 */
const tyre = (x: number, y: number, colour: string) => `
  <rect x="${x}" y="${y}" width="56" height="25" rx="11" fill="${colour}"/>
  <path d="M${x + 9} ${y + 8}h38M${x + 9} ${y + 16}h38" stroke="#000" stroke-opacity="0.25" stroke-width="2.5"/>`;

/** Stacks of painted tyres. */
export const tyres = [0, 1, 2, 3]
  .flatMap((stack) =>
    Array.from({ length: stack % 2 ? 6 : 5 }, (_, i) =>
      tyre(4 + stack * 58, 130 - i * 25, (stack + i) % 2 ? '#f4f4f4' : INK.caju),
    ),
  )
  .join('');

const flag = (x: number, colour: string) => `
  <path d="M${x} 118V4" stroke="#d8dee9" stroke-width="5" stroke-linecap="round"/>
  <path d="M${x + 2} 6q14-7 28 0t26 0v34q-13 7-26 0t-28 0z" fill="${colour}"/>`;
/**
 * Cloth ends 56 to the right of its pole's middle, so a distance of 57 keeps the flags from
 * overlapping. The last ends at 232 in a box 235 wide.
 */
export const flags = flag(5, INK.manga) + flag(62, INK.azul) + flag(119, INK.mata) + flag(176, INK.caju);

const squares = (x: number, y: number, columns: number, rows: number, size: number) =>
  Array.from({ length: columns * rows }, (_, i) => {
    // Counts row by row: with 23 columns, 23 is the first square of the second row.
    const [column, row] = [i % columns, Math.floor(i / columns)];
    // Neighbours differ by one in column or row, so their colours always differ.
    const colour = (column + row) % 2 ? '#fff' : '#1b1b22';
    return `<rect x="${x + column * size}" y="${y + row * size}" width="${size}" height="${size}" fill="${colour}"/>`;
  }).join('');

/**
 * Steps share the ground at 309 and grow upwards. `place` is shown as that many dots around the
 * middle: two lie at −10 and 10, three at −20, 0 and 20.
 */
const step = (x: number, height: number, colour: string, place: number) => `
  <rect x="${x}" y="${309 - height}" width="88" height="${height}" fill="${colour}"/>
  <rect x="${x}" y="${309 - height}" width="88" height="9" fill="#fff" opacity="0.5"/>
  ${Array.from({ length: place }, (_, i) => `<circle cx="${x + 44 + (i - (place - 1) / 2) * 20}" cy="${309 - height / 2 + 4}" r="7" fill="#fff"/>`).join('')}`;

/** Three steps under a chequered arch. */
export const podium = `
  <rect x="2" y="24" width="10" height="285" fill="#4a5568"/><rect x="270" y="24" width="10" height="285" fill="#4a5568"/>
  ${squares(2, 2, 23, 3, 12.1)}
  <path d="M125 84h32v14a16 16 0 0 1-32 0zM141 112v16M128 132h26" fill="${INK.manga}" stroke="${INK.manga}" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>
  ${step(9, 92, '#7c93c4', 2)}${step(185, 66, '#c98a55', 3)}${step(97, 134, INK.azul, 1)}`;

/** The starting lights. */
export const signal = `
  <rect x="93" y="120" width="14" height="180" fill="#4a5568"/><rect x="64" y="288" width="72" height="12" rx="4" fill="#4a5568"/>
  <rect x="6" y="6" width="188" height="122" rx="16" fill="${INK.noite}"/>
  ${[0, 1, 2].map((i) => `<circle cx="${42 + i * 58}" cy="40" r="20" fill="#ff5a4d"/><circle cx="${42 + i * 58}" cy="94" r="20" fill="#2fd07a"/><circle cx="${36 + i * 58}" cy="33" r="6" fill="#fff" opacity="0.5"/>`).join('')}`;
