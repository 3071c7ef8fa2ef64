/**
 * Colours as 16-bit numbers in steps that a screen can just show: fine ones in the dark, where eight bits would leave
 * stripes, and coarse ones in the light, which take less than a byte in the file.
 * Where neighbouring corners blend into each other, they may be two such steps apart.
 */
export function packedColor(color: ArrayLike<number>, steps: 1 | 2 = 1): Uint16Array {
  return Uint16Array.from(color, (value) => {
    const light = Math.min(1, Math.max(0, value));
    const visible = (Math.max(1 / 12.92, 2.2 * light ** (1.2 / 2.2)) * steps) / 255;
    const step = 2 ** Math.round(Math.log2(visible * 65535));
    return Math.min(65535, Math.round((light * 65535) / step) * step);
  });
}
