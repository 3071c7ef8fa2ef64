import type { ColourOverlay } from '../../../engine/core';

/** How a room colours the layers of its tile map, by their names. */
export type LayerColours = Readonly<Record<string, { color?: string; transparency?: number } | undefined>>;

/** Beside its layers a room may colour whoever and whatever stands on them. */
export const STANDING = 'standing';
const USUAL = 0.5;
/** Layers called "d" and another's name show the same colour darker, and denser. */
const DARKER = 100;
const DENSER = 0.2;

/** The colour a layer is tinted with: the room's, or else the map's own. White leaves it as it is drawn. */
export function layerTint(
  { name, tintcolor }: { name: string; tintcolor?: string },
  colours: LayerColours = {},
): ColourOverlay | null {
  const own = colours[name];
  const base = own ?? colours[name.slice(1)];
  const isDark = !own && base !== undefined && name.startsWith('d');
  const colour = base ? base.color : tintcolor;
  const rgb = colour === '#ffffff' ? undefined : colourOf(colour);
  if (!rgb) return null;
  const opacity = (Number(base?.transparency) || USUAL) + (isDark ? DENSER : 0);
  const [red, green, blue] = rgb.map((part) => Math.max(0, part - (isDark ? DARKER : 0)));
  return { colour: [red!, green!, blue!], opacity: Math.min(1, opacity) };
}

function colourOf(text: unknown): number[] | undefined {
  const digits = typeof text === 'string' && /^#([\da-f]{3}|[\da-f]{6})$/i.exec(text)?.[1];
  if (!digits) return undefined;
  const full = digits.length === 3 ? [...digits].map((digit) => digit + digit).join('') : digits;
  return [0, 2, 4].map((at) => parseInt(full.slice(at, at + 2), 16));
}
