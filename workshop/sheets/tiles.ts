import { drawn, INK, palettePng, sheet } from '../kit/draw';
import { DEFAULT_WORLD, save, storedFile } from '../kit/files';

/** One tile of a flat room, seen at two to one. */
const [WIDTH, HEIGHT] = [128, 64];

/** Colours of the talk zones 1 to 16. The last two are no conversations: who stands there is on stage, or silent. */
const ZONES = [
  '#3b82f6', '#f59e0b', '#10b981', '#ec4899', '#8b5cf6', '#84cc16', '#06b6d4', '#f97316',
  '#6366f1', '#eab308', '#14b8a6', '#d946ef', '#0ea5e9', '#22c55e', '#ef4444', '#64748b',
]; // prettier-ignore

const diamond = (inset: number) => `M64 ${inset / 2}L${128 - inset} 32 64 ${64 - inset / 2} ${inset} 32z`;

/** A tile as one paints it while editing: its edges are seen. */
const painted = (colour: string, sign = '') =>
  `<path d="${diamond(5)}" fill="${colour}" fill-opacity="0.5" stroke="${colour}" stroke-width="3" stroke-linejoin="round"/>${sign}`;

/** A tile of the ground that is lit up under people: many make one even floor. */
const lit = (colour: string) => `<path d="${diamond(0)}" fill="${colour}" fill-opacity="0.3"/>`;

/** Lines that lie flat on the tile. */
const flat = (path: string) =>
  `<path transform="translate(64 32) scale(1 0.5) rotate(45)" d="${path}" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round"/>`;
const CROSS = 'M-19 0H19M0-19V19';
const LINE = 'M-18 0H18';
const RING = 'M0-15a15 15 0 1 1-.1 0z';

const tiles: Record<string, string[]> = {
  collision: [painted(INK.caju, flat(CROSS))],
  transparency: [painted('#0891b2', flat(RING)), painted('#7c3aed', flat(LINE))],
  colors: ZONES.map((colour, i) => painted(colour, i === 14 ? flat(RING) : i === 15 ? flat(CROSS) : '')),
  colorstransp: ZONES.map(lit),
};

/** What the editor of flat rooms paints on the floor, and the floor under a conversation. */
export async function buildTiles(): Promise<void> {
  for (const [name, cells] of Object.entries(tiles)) {
    const pictures = await Promise.all(cells.map((body) => drawn(WIDTH, HEIGHT, body).png().toBuffer()));
    const file = storedFile(`${DEFAULT_WORLD}/tilesets/${name}.png`);
    await save(file, await palettePng(await sheet(pictures, cells.length, WIDTH, HEIGHT)));
  }
}
