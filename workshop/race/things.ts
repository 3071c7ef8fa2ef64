import { INK } from '../kit/draw';

/** A car from behind, as wide as its place. `turn` −1 or 1 shows it steering; a high place shows more of its roof. */
export function car(height: number, colour: string, turn: -1 | 0 | 1 = 0): string {
  const lift = height - 36;
  const lean = turn * 9;
  const y = (value: number) => value + lift;
  return `
  <rect x="6" y="${y(23)}" width="14" height="13" rx="3" fill="#1b1b22"/><rect x="60" y="${y(23)}" width="14" height="13" rx="3" fill="#1b1b22"/>
  <path d="M${20 + lean} ${y(14)}l${5 + lean * 0.2}-${11 + lift}q1-2.5 4-2.5h${22}q3 0 4 2.5l5 ${11 + lift}z" fill="${colour}"/>
  <path d="M${24 + lean} ${y(13)}l3.5-${8 + lift * 0.5}h25l3.5 ${8 + lift * 0.5}z" fill="#26324f"/>
  <path d="M${27 + lean} ${y(12)}l3-${6 + lift * 0.5}h8l-3 ${6 + lift * 0.5}z" fill="#fff" opacity="0.25"/>
  <rect x="4" y="${y(13)}" width="72" height="18" rx="6" fill="${colour}"/>
  <rect x="4" y="${y(25)}" width="72" height="7" rx="3.5" fill="#000" opacity="0.28"/>
  <rect x="8" y="${y(17)}" width="13" height="6" rx="2.5" fill="#ff5a4d"/><rect x="59" y="${y(17)}" width="13" height="6" rx="2.5" fill="#ff5a4d"/>
  <rect x="32" y="${y(18)}" width="16" height="6" rx="1" fill="#fff"/>
  <rect x="10" y="${y(9.5)}" width="60" height="3.5" rx="1.5" fill="#000" opacity="0.7"/>`;
}

export const truck = `
  <rect x="12" y="27" width="12" height="9" rx="2" fill="#1b1b22"/><rect x="56" y="27" width="12" height="9" rx="2" fill="#1b1b22"/>
  <rect x="10" y="0" width="60" height="29" rx="2.5" fill="#eef1f6"/><rect x="13" y="3" width="54" height="22" fill="#f5a524"/>
  <path d="M40 3v22" stroke="#b87510" stroke-width="1.5"/>
  <rect x="10" y="26" width="60" height="4" fill="#4a5568"/><rect x="13" y="26.5" width="7" height="3" fill="#ff5a4d"/><rect x="60" y="26.5" width="7" height="3" fill="#ff5a4d"/>`;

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
export const flags = flag(8, INK.manga) + flag(66, INK.azul) + flag(124, INK.mata) + flag(180, INK.caju);

const squares = (x: number, y: number, columns: number, rows: number, size: number) =>
  Array.from({ length: columns * rows }, (_, i) => {
    const [column, row] = [i % columns, Math.floor(i / columns)];
    const colour = (column + row) % 2 ? '#fff' : '#1b1b22';
    return `<rect x="${x + column * size}" y="${y + row * size}" width="${size}" height="${size}" fill="${colour}"/>`;
  }).join('');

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
