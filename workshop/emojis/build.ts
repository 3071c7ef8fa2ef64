import sharp from 'sharp';
import { drawn, INK, palettePng } from '../kit/draw';
import { emojiDrawing, publicFile, save } from '../kit/files';

const SIZE = 96;

/**
 * What people show over their heads, by the name that travels with them. The numbers are the picker's; 0, 15 and 21
 * also stand for present, away and muted, and 32 lies over things in flat rooms that can be clicked but have no picture.
 */
const emojis: Record<string, string> = {
  0: '1f642',
  1: '1f600',
  2: '1f602',
  3: '1f60d',
  4: '1f60e',
  5: '1f914',
  6: '1f62e',
  7: '1f622',
  8: '1f621',
  9: '1f44d',
  10: '1f44e',
  11: '1f44f',
  12: '1f64c',
  13: '1f44b',
  14: '1f64f',
  15: '1f4a4',
  16: '2764-fe0f',
  17: '1f389',
  18: '1f525',
  19: '1f4a1',
  20: '2753',
  21: '1f507',
  23: '270b',
  24: '2615',
  25: '1f355',
  26: '1f3b8',
  27: '1f483',
  28: '1f3c6',
  29: '2b50',
  30: '1f680',
  31: '1f4f8',
  32: '2728',
  laughclosed: '1f606',
  sleep: '1f634',
  smiling: '1f60a',
  spook: '1f47b',
};

const disc = (colour: string, sign: string) => `
  <circle cx="32" cy="32" r="28" fill="${colour}" stroke="#fff" stroke-width="4"/>
  <g fill="#fff" stroke="#fff" stroke-width="3.6" stroke-linecap="round" stroke-linejoin="round">${sign}</g>`;

const bubble = (x: number, y: number, scale: number) =>
  `<path transform="translate(${x} ${y}) scale(${scale})" stroke="none"
    d="M5 0h16a5 5 0 0 1 5 5v8a5 5 0 0 1-5 5H12l-7 6v-6a5 5 0 0 1-5-5V5a5 5 0 0 1 5-5z"/>`;

/** Signs that say how somebody can be reached. */
const signs: Record<string, string> = {
  noword: disc(
    INK.caju,
    `<rect x="26.5" y="15" width="11" height="20" rx="5.5" stroke="none"/>
    <path d="M21 29v1a11 11 0 0 0 22 0v-1M32 41v7M26 48h12" fill="none"/>
    <path d="M18 16 46 46" stroke="${INK.caju}" stroke-width="10"/><path d="M18 16 46 46"/>`,
  ),
  video: disc(
    INK.mata,
    `<rect x="15" y="22" width="23" height="20" rx="5" stroke="none"/><path d="m42 30 7-5v14l-7-5z"/>`,
  ),
  localChat: disc(INK.azul, bubble(19, 21, 1)),
  localConference: disc(
    INK.azul,
    `${bubble(14.5, 17, 0.82)}<g stroke="${INK.azul}" stroke-width="3.4">
    <path d="M33 28.5h13a4.5 4.5 0 0 1 4.5 4.5v6a4.5 4.5 0 0 1-4.5 4.5v5.5l-6-5.5h-7a4.5 4.5 0 0 1-4.5-4.5v-6a4.5 4.5 0 0 1 4.5-4.5z"/></g>`,
  ),
  empty: '',
};

/** Bubbles over people's heads, and the signs beside their names. */
export async function buildEmojis(): Promise<void> {
  for (const [name, letters] of Object.entries(emojis)) {
    const picture = sharp(emojiDrawing(letters))
      .trim()
      .resize(SIZE, SIZE, { fit: 'contain', background: '#0000' });
    await save(publicFile(`game-ui/emojis/${name}.png`), await palettePng(picture));
  }
  for (const [name, sign] of Object.entries(signs)) {
    await save(publicFile(`game-ui/emojis/${name}.png`), await palettePng(drawn(64, 64, sign, SIZE)));
  }
  const actions = {
    talk: disc(INK.mata, bubble(19, 21, 1)),
    ignore: signs['noword']!,
    localChat: signs['localChat']!,
  };
  for (const [name, sign] of Object.entries(actions)) {
    await save(publicFile(`game/actions/${name}.png`), await palettePng(drawn(64, 64, sign, SIZE)));
  }
}
