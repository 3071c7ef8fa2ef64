/** A company's colour for what is pressed, and the ink that can be read on it. Colours in other forms than `#rrggbb` give none. */
export function brandColour(colour: string | undefined): { accent: string; ink: string } | undefined {
  const parts = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(colour ?? '')?.slice(1);
  if (!parts) return undefined;
  const [red, green, blue] = parts.map((part) => {
    const share = parseInt(part, 16) / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  }) as [number, number, number];
  const light = 0.2126 * red + 0.7152 * green + 0.0722 * blue;
  // White and the darkest ink are equally far from this grey.
  return { accent: colour!, ink: light > 0.18 ? '#101014' : '#fff' };
}
