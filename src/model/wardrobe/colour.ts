export type Colour = readonly [number, number, number];

/** A written colour ("#rrggbb") as linear light, the form vertex colours take. */
export function linear(hex: string): Colour {
  const part = (i: number) => {
    const c = parseInt(hex.slice(1 + i * 2, 3 + i * 2), 16) / 255;
    return c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4;
  };
  return [part(0), part(1), part(2)];
}

export function toHex(colour: Colour): string {
  const part = (c: number) => {
    const s = c <= 0.0031308 ? c * 12.92 : 1.055 * c ** (1 / 2.4) - 0.055;
    return Math.round(Math.min(1, Math.max(0, s)) * 255)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${part(colour[0])}${part(colour[1])}${part(colour[2])}`;
}

export const blendColour = (a: Colour, b: Colour, t: number): Colour => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];

export const shade = (c: Colour, by: number): Colour => [c[0] * by, c[1] * by, c[2] * by];

/** Mixes two written colours as a painter would see them. */
export const mixHex = (a: string, b: string, t: number) => toHex(blendColour(linear(a), linear(b), t));
